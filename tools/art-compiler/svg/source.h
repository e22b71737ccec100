#pragma once
#include "art-compiler/svg/svg.h"

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace platform::svg {

// What is wrong with a value. Whoever knows the element adds file and line.
class BadValue : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct SvgFile;

// An element and the file in which it stands.
struct Element {
    const SvgFile* file = nullptr;
    pugi::xml_node node;

    explicit operator bool() const { return !node.empty(); }
    std::string_view kind() const { return node.name(); }
    bool is(std::string_view name) const { return kind() == name; }
    bool has(const char* name) const { return !node.attribute(name).empty(); }
    std::string_view text(const char* name) const { return node.attribute(name).value(); }
    double number(const char* name, double otherwise = 0) const;
    std::string_view link() const { return text(has("href") ? "href" : "xlink:href"); }
    std::vector<Element> children() const;

    [[noreturn]] void fail(const std::string& reason) const;
};

struct CssRule {
    std::string element, className, id; // empty: any
    std::vector<std::pair<std::string, std::string>> values;
    int weight() const { return (id.empty() ? 0 : 100) + (className.empty() ? 0 : 10) + !element.empty(); }
};

struct SvgFile {
    std::filesystem::path path;
    std::string text;
    pugi::xml_document xml;
    std::map<std::string, pugi::xml_node, std::less<>> ids;
    std::vector<CssRule> rules; // lighter ones first

    SvgFile(std::filesystem::path, std::string text);
    Element root() const { return {this, xml.document_element()}; }
};

// The sources that one clip is made of: its own and those that it takes parts from.
class SvgSources {
public:
    const SvgFile& add(std::filesystem::path, std::string text);
    Element linked(const Element& from, std::string_view link);         // "#id" or "file.svg#id"
    std::string linkedFile(const Element& from, std::string_view link); // the contents, also of a "data:" link
    const std::vector<std::filesystem::path>& linkedFiles() const { return linked_; }

private:
    std::string open(const Element& from, const std::filesystem::path&);
    static std::filesystem::path place(const Element& from, std::string_view link);

    std::vector<std::filesystem::path> linked_;
    std::map<std::filesystem::path, std::unique_ptr<SvgFile>> files_;
};

} // namespace platform::svg
