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

namespace art {

// Thrown for a malformed value. A caller that knows the element rethrows it with file and line.
class BadValue : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct SvgFile;

// An XML element and the file that contains it.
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
    std::string element, className, id; // An empty part matches every element.
    std::vector<std::pair<std::string, std::string>> values;
    int specificity() const { return (id.empty() ? 0 : 100) + (className.empty() ? 0 : 10) + !element.empty(); }
};

struct SvgFile {
    std::filesystem::path path;
    std::string text;
    pugi::xml_document xml;
    std::map<std::string, pugi::xml_node, std::less<>> ids;
    std::vector<CssRule> rules; // The rules are sorted by rising specificity.

    std::vector<std::string> imports; // The links to other style sheets.
    std::vector<CssRule> importedRules;

    SvgFile(std::filesystem::path, std::string text);
    Element root() const { return {this, xml.document_element()}; }
};

// Loads and caches the files that one clip is compiled from: its own and those that it links to.
class SvgSources {
public:
    const SvgFile& add(std::filesystem::path, std::string text);
    Element linked(const Element& from, std::string_view link); // Resolves "#id" or "file.svg#id".
    // Returns the contents of a linked file or "data:" URL.
    std::string linkedFile(const Element& from, std::string_view link);
    const std::vector<std::filesystem::path>& linkedFiles() const { return linked_; }

private:
    std::string open(const Element& from, const std::filesystem::path&);
    static std::filesystem::path place(const Element& from, std::string_view link);

    std::vector<std::filesystem::path> linked_;
    std::map<std::filesystem::path, std::unique_ptr<SvgFile>> files_;
};

} // namespace art
