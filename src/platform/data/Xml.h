#pragma once
// A handle to an element of an XML document. It keeps the document alive, and all handles see the same changes.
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
    Xml() = default; // A null element, without name, children or text.
    Xml(const Xml& other) : Xml(other.document_, other.node_) {}
    Xml(Xml&& other) noexcept
        : document_(std::exchange(other.document_, nullptr)), node_(std::exchange(other.node_, nullptr)) {}
    Xml& operator=(Xml other) noexcept {
        std::swap(document_, other.document_);
        std::swap(node_, other.node_);
        return *this;
    }
    ~Xml() {
        if (document_) release();
    }

    // Parses a document and returns its root. On failure it returns a null element and `error` gets the line and
    // reason. External entities are never fetched.
    static Xml read(std::string_view text, std::string* error = nullptr);
    static Xml make(std::string_view name); // Creates a new document with this root.

    explicit operator bool() const { return node_; }
    friend bool operator==(const Xml& a, const Xml& b) { return a.node_ == b.node_; } // Compares identity.

    std::string_view name() const; // Without the namespace prefix; valid until the document changes.
    std::string text() const;      // Returns the character data, joined and trimmed.
    std::string rawText() const;   // Returns the character data, untrimmed.
    std::string inner() const;     // Returns the markup of the content.
    std::string markup() const;    // Returns the markup of the element itself.

    std::optional<std::string> find(std::string_view attribute) const;
    std::string attribute(std::string_view name) const; // Returns "" if the attribute is absent.
    std::vector<std::pair<std::string, std::string>> attributes() const;

    Xml child(std::string_view name) const; // Returns the first child of that name.
    Xml parent() const;
    Xml next() const; // Returns the next sibling element.
    int count() const;

    class Children;
    Children children() const; // Returns the child elements in document order.
    Children children(std::string_view name) const;

    // These modify the document. A removed element stays readable through existing handles.
    void setText(std::string_view text); // Replaces the whole content.
    void setAttribute(std::string_view name, std::string_view value);
    Xml append(const Xml&); // Appends a copy as the last child and returns it.
    Xml append(std::string_view name);
    Xml insertBefore(const Xml& child, const Xml& copied);
    void remove(const Xml& child);
    [[nodiscard]] Xml clone() const; // Returns a deep copy in a new document.

private:
    struct Document;
    Xml(Document* document, pugi::xml_node_struct* node) : document_(document), node_(node) {
        if (document_) retain();
    }
    Xml at(const pugi::xml_node&) const; // Wraps another node of this document.
    void retain() const;
    void release() const;

    Document* document_ = nullptr; // Reference-counted by the handles.
    pugi::xml_node_struct* node_ = nullptr;
};

// A range of child elements. Do not add or remove children while iterating.
class Xml::Children {
public:
    class Iterator {
    public:
        Iterator(Xml at, std::string name) : at_(std::move(at)), name_(std::move(name)) {}
        const Xml& operator*() const { return at_; }
        Iterator& operator++();
        bool operator!=(const Iterator& other) const { return !(at_ == other.at_); }

    private:
        Xml at_;
        std::string name_; // Empty matches every name.
    };
    Children(Xml first, std::string name) : first_(std::move(first)), name_(std::move(name)) {}
    Iterator begin() const { return {first_, name_}; }
    Iterator end() const { return {{}, {}}; }
    bool empty() const { return !first_; }

private:
    Xml first_;
    std::string name_;
};

} // namespace platform
