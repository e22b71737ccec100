#pragma once
// An element of an XML document. It is a value that keeps its document alive, and every holder of a document
// sees its changes.
//
//     for (Xml door : scene.children("door")) add(door.attribute("id"));

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace pugi {
class xml_node;
struct xml_node_struct;
} // namespace pugi

namespace platform {

class Xml {
public:
    Xml() = default; // no element: it has no name, no children, no text

    // The document's element, or none; then `error` says line and reason. Nothing outside is fetched.
    static Xml read(std::string_view text, std::string* error = nullptr);
    static Xml make(std::string_view name); // a document of its own

    explicit operator bool() const { return node_; }
    friend bool operator==(const Xml&, const Xml&); // the same element

    std::string_view name() const;
    std::string text() const;    // character data joined, trimmed at the ends
    std::string rawText() const; // as written
    std::string inner() const;   // with the markup of its children
    std::string markup() const;  // itself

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

    // Changes in place.
    void setText(std::string_view);
    void setAttribute(std::string_view name, std::string_view value);
    Xml append(const Xml&); // a copy of that element as last child; gives the copy
    Xml append(std::string_view name);
    Xml insertBefore(const Xml& child, const Xml& copied);
    void remove(const Xml& child);
    Xml clone() const; // in a document of its own

private:
    struct Document;
    Xml(std::shared_ptr<Document>, pugi::xml_node_struct*);
    std::shared_ptr<Document> document_;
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
