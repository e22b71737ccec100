#pragma once
// An element of an XML document. It is a value that keeps its document alive, and every holder of a document
// sees its changes.
//
//     for (Xml door : scene.children("door")) add(door.attribute("id"));

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace pugi {
class xml_node;
struct xml_node_struct;
} // namespace pugi

namespace platform {

class Xml {
public:
    Xml() = default; // no element: it has no name, no children, no text
    Xml(const Xml& other) : Xml(other.document_, other.node_) {}
    Xml(Xml&& other) noexcept
        : document_(std::exchange(other.document_, nullptr)), node_(std::exchange(other.node_, nullptr)) {}
    Xml& operator=(Xml other) noexcept {
        std::swap(document_, other.document_);
        std::swap(node_, other.node_);
        return *this;
    }
    ~Xml() {
        if (document_) letGo();
    }

    // The document's element, or none; then `error` says line and reason. Nothing outside is fetched.
    static Xml read(std::string_view text, std::string* error = nullptr);
    static Xml make(std::string_view name); // a document of its own

    explicit operator bool() const { return node_; }
    friend bool operator==(const Xml& a, const Xml& b) { return a.node_ == b.node_; } // the same element

    std::string_view name() const; // without a namespace prefix; good until the document changes
    std::string text() const;      // character data joined, trimmed at the ends
    std::string rawText() const;   // as written
    std::string inner() const;     // with the markup of its children
    std::string markup() const;    // itself

    std::optional<std::string> find(std::string_view attribute) const;
    std::string attribute(std::string_view name) const; // "" when absent
    std::vector<std::pair<std::string, std::string>> attributes() const;

    Xml child(std::string_view name) const; // the first
    Xml parent() const;
    Xml next() const; // the next element beside it
    int count() const;

    class Children;
    Children children() const; // elements in document order; comments and blanks are none
    Children children(std::string_view name) const;

    // Changes in place. A removed element stays readable for those who hold it.
    void setText(std::string_view); // in place of all that was in it
    void setAttribute(std::string_view name, std::string_view value);
    Xml append(const Xml&); // a copy of that element as last child; gives the copy
    Xml append(std::string_view name);
    Xml insertBefore(const Xml& child, const Xml& copied);
    void remove(const Xml& child);
    Xml clone() const; // in a document of its own

private:
    struct Document;
    Xml(Document* document, pugi::xml_node_struct* node) : document_(document), node_(node) {
        if (document_) hold();
    }
    Xml at(const pugi::xml_node&) const; // another element of this document
    void hold() const;
    void letGo() const;

    Document* document_ = nullptr; // counted by its elements
    pugi::xml_node_struct* node_ = nullptr;
};

// What a loop over children walks. Changing the list meanwhile is not for this.
class Xml::Children {
public:
    class Step {
    public:
        Step(Xml at, std::string name) : at_(std::move(at)), name_(std::move(name)) {}
        const Xml& operator*() const { return at_; }
        Step& operator++();
        bool operator!=(const Step& other) const { return !(at_ == other.at_); }

    private:
        Xml at_;
        std::string name_; // empty: any
    };
    Children(Xml first, std::string name) : first_(std::move(first)), name_(std::move(name)) {}
    Step begin() const { return {first_, name_}; }
    Step end() const { return {{}, {}}; }
    bool empty() const { return !first_; }

private:
    Xml first_;
    std::string name_;
};

} // namespace platform
