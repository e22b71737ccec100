/*
 * Wraps pugixml trees in small handles, each made of a document and a node in it. Handles share
 * their document through a count of holders, and the last release deletes the tree. Navigation
 * builds new handles with at() and matches elements by name without the prefix. Elements that are
 * removed or replaced by text stay in the tree, so handles to them remain usable.
 */
#include "platform/data/Xml.h"

#include "platform/data/ascii.h"

#include <algorithm>
#include <fmt/format.h>
#include <pugixml.hpp>

namespace platform {

using pugi::xml_node;

// The root is the tree's first child. Removed elements follow it, because handles to them may still exist.
struct Xml::Document {
    int holders = 0;
    pugi::xml_document tree;
};

namespace {
constexpr int maxDepth = 256;
// Text of white space alone is kept if it is an element's only child, and dropped between other
// nodes.
constexpr unsigned reading = pugi::parse_default | pugi::parse_ws_pcdata_single;

bool isElement(const xml_node& node) { return node.type() == pugi::node_element; }
bool isText(const xml_node& node) { return node.type() == pugi::node_pcdata || node.type() == pugi::node_cdata; }

std::string_view localName(const xml_node& node) {
    const std::string_view name = node.name();
    // Without a colon, find gives npos and npos + 1 wraps to 0, so "b" stays whole while "a:b"
    // gives "b".
    return name.substr(name.find(':') + 1);
}

// Returns the first element of that name among `node` and its following siblings.
xml_node seek(xml_node node, std::string_view name) {
    while (node && !(isElement(node) && (name.empty() || localName(node) == name))) node = node.next_sibling();
    return node;
}

xml_node following(const xml_node& node, std::string_view name) {
    const bool inside = isElement(node.parent()); // False for the root and for removed elements.
    return inside ? seek(node.next_sibling(), name) : xml_node();
}

struct Writer : pugi::xml_writer {
    std::string text;
    void write(const void* data, size_t size) override { text.append(static_cast<const char*>(data), size); }
};

void print(const xml_node& node, Writer& to) { node.print(to, "", pugi::format_raw, pugi::encoding_utf8); }

// Returns the first element nested too deeply, if any. The limit makes recursive traversal safe.
xml_node tooDeep(const xml_node& top) {
    // Counts the steps below `top` without recursion: 256 are allowed, and a node at that depth
    // with any child is returned.
    int depth = 0;
    for (xml_node node = top; node;) {
        if (node.first_child()) {
            if (++depth > maxDepth) return node;
            node = node.first_child();
            continue;
        }
        // Climbs back from a finished branch until a sibling follows. Stopping at `top` keeps the
        // walk out of its own siblings.
        while (node != top && !node.next_sibling()) {
            node = node.parent();
            --depth;
        }
        if (node == top) break;
        node = node.next_sibling();
    }
    return {};
}

std::string problem(std::string_view text, ptrdiff_t offset, std::string_view reason) {
    const std::string_view before = text.substr(0, std::max<ptrdiff_t>(offset, 0));
    return fmt::format("line {}: {}", std::count(before.begin(), before.end(), '\n') + 1, reason);
}
} // namespace

void Xml::retain() const { ++document_->holders; }
void Xml::release() const {
    if (--document_->holders == 0) delete document_;
}
Xml Xml::at(const xml_node& node) const { return node ? Xml(document_, node.internal_object()) : Xml(); }

Xml Xml::read(std::string_view text, std::string* error) {
    auto* document = new Document;
    Xml root(document, nullptr);
    const auto result = document->tree.load_buffer(text.data(), text.size(), reading);
    const xml_node element = document->tree.document_element();
    std::string reason;
    // pugixml accepts several top elements and deep nesting, so both are checked here after a
    // successful parse.
    if (!result) reason = problem(text, result.offset, result.description());
    else if (const xml_node second = seek(element.next_sibling(), ""))
        reason = problem(text, second.offset_debug(), "Second document element");
    else if (const xml_node deep = tooDeep(element)) reason = problem(text, deep.offset_debug(), "Nested too deeply");
    if (error) *error = reason;
    if (!reason.empty()) return {};
    root.node_ = element.internal_object();
    return root;
}

Xml Xml::make(std::string_view name) {
    auto* document = new Document;
    return {document, document->tree.append_child(std::string(name).c_str()).internal_object()};
}

std::string_view Xml::name() const { return localName(xml_node(node_)); }

std::string Xml::text() const { return std::string(trimmed(rawText())); }

// Only direct text counts: an element holding "x", a child with "y", then "z" gives "xz".
std::string Xml::rawText() const {
    std::string text;
    for (const xml_node part : xml_node(node_))
        if (isText(part)) text += part.value();
    return text;
}

std::string Xml::inner() const {
    Writer writer;
    for (const xml_node part : xml_node(node_)) print(part, writer);
    return std::move(writer.text);
}

std::string Xml::markup() const {
    Writer writer;
    print(xml_node(node_), writer);
    return std::move(writer.text);
}

// Attribute names are compared with their prefix, unlike element names.
std::optional<std::string> Xml::find(std::string_view name) const {
    for (const auto attribute : xml_node(node_).attributes())
        if (attribute.name() == name) return attribute.value();
    return {};
}

std::string Xml::attribute(std::string_view name) const { return find(name).value_or(""); }

std::vector<std::pair<std::string, std::string>> Xml::attributes() const {
    std::vector<std::pair<std::string, std::string>> all;
    for (const auto attribute : xml_node(node_).attributes()) all.emplace_back(attribute.name(), attribute.value());
    return all;
}

Xml Xml::child(std::string_view name) const { return at(seek(xml_node(node_).first_child(), name)); }

// The root's parent node is the document, which isn't an element, so the root and removed elements
// give a null handle.
Xml Xml::parent() const {
    const xml_node parent = xml_node(node_).parent();
    return isElement(parent) ? at(parent) : Xml();
}

Xml Xml::next() const { return at(following(xml_node(node_), "")); }

int Xml::count() const {
    const auto parts = xml_node(node_).children();
    return static_cast<int>(std::count_if(parts.begin(), parts.end(), isElement));
}

Xml::Children Xml::children() const { return children(""); }
Xml::Children Xml::children(std::string_view name) const { return {child(name), std::string(name)}; }

// Looks up the next match only now, so removing the current element first ends the loop: its
// parent is then the document, and following() gives nothing.
Xml::Children::Iterator& Xml::Children::Iterator::operator++() {
    at_ = at_.at(following(xml_node(at_.node_), name_));
    return *this;
}

void Xml::setText(std::string_view text) {
    xml_node node(node_);
    // Child elements go through remove() to keep their handles valid, while text nodes are freed
    // at once.
    while (const xml_node part = node.last_child()) {
        if (isElement(part)) remove(at(part));
        else node.remove_child(part);
    }
    node.append_child(pugi::node_pcdata).set_value(std::string(text).c_str());
}

void Xml::setAttribute(std::string_view name, std::string_view value) {
    const std::string key(name);
    xml_node node(node_);
    pugi::xml_attribute attribute = node.attribute(key.c_str());
    if (!attribute) attribute = node.append_attribute(key.c_str());
    attribute.set_value(std::string(value).c_str());
}

Xml Xml::append(const Xml& element) { return at(xml_node(node_).append_copy(xml_node(element.node_))); }
Xml Xml::append(std::string_view name) { return at(xml_node(node_).append_child(std::string(name).c_str())); }

// `child` must be a direct child, otherwise pugixml inserts nothing and the result is null.
Xml Xml::insertBefore(const Xml& child, const Xml& copied) {
    return at(xml_node(node_).insert_copy_before(xml_node(copied.node_), xml_node(child.node_)));
}

// Does nothing unless `child` is directly below this element. The node is moved rather than freed,
// so its memory lasts until the document's last handle is gone.
void Xml::remove(const Xml& child) {
    if (node_ && child.parent() == *this) document_->tree.append_move(xml_node(child.node_));
}

// The copy is the root of its own document, so it has no parent and doesn't keep the original's
// document alive.
Xml Xml::clone() const {
    if (!node_) return {};
    auto* document = new Document;
    return {document, document->tree.append_copy(xml_node(node_)).internal_object()};
}

} // namespace platform
