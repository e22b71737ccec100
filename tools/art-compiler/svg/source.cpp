/*
 * Loads SVG files, indexes their ids and style rules, and resolves links between them. SvgSources
 * owns each SvgFile, and an Element pairs a node with a pointer to its file, so errors can name
 * the line and relative links start from the right folder. linked() finds an element by id and
 * loads its file on first use, while linkedFile() returns raw contents. Failures go through
 * Element::fail(), which always throws; the code after such calls relies on that.
 */
#include "art-compiler/svg/source.h"

#include "art-compiler/svg/Style.h"
#include "art-compiler/svg/values.h"

#include <algorithm>
#include <fmt/core.h>
#include <fstream>
#include <iterator>

namespace art {

namespace {

int lineAt(const std::string& text, ptrdiff_t offset) {
    return 1 + static_cast<int>(
                   std::count(text.begin(), text.begin() + std::clamp<ptrdiff_t>(offset, 0, text.size()), '\n'));
}

std::string decodedBase64(std::string_view text) {
    std::string result;
    uint32_t held = 0;
    int bits = 0;
    for (char c : text) {
        const int value = c >= 'A' && c <= 'Z'   ? c - 'A'
                          : c >= 'a' && c <= 'z' ? c - 'a' + 26
                          : c >= '0' && c <= '9' ? c - '0' + 52
                          : c == '+'             ? 62
                          : c == '/'             ? 63
                                                 : -1;
        if (value < 0) continue; // blanks, and the "=" at the end
        held = held << 6 | value;
        bits += 6;
        // Every full 8 bits leave as a byte. "QQ" holds 16 and 16, so held is 1040 with 12 bits;
        // shifting by 4 gives 65, "A", and the last 4 bits are dropped.
        if (bits >= 8) result += static_cast<char>(held >> (bits -= 8));
    }
    return result;
}

} // namespace

// Only a missing attribute gives `otherwise`; one that is present must go through readNumber().
double Element::number(const char* name, double otherwise) const {
    return has(name) ? readNumber(text(name)) : otherwise;
}

std::vector<Element> Element::children() const {
    std::vector<Element> result;
    // The parser keeps blank text between elements, so nodes of other kinds must be filtered out.
    for (pugi::xml_node child : node.children())
        if (child.type() == pugi::node_element) result.push_back({file, child});
    return result;
}

void Element::fail(const std::string& reason) const {
    throw SvgError(fmt::format("{}:{}: {}", file->path.string(), lineAt(file->text, node.offset_debug()), reason));
}

SvgFile::SvgFile(std::filesystem::path place, std::string source) : path(std::move(place)), text(std::move(source)) {
    // load_buffer() parses a copy, which leaves `text` intact for counting lines in errors.
    const pugi::xml_parse_result result =
        xml.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata);
    if (!result)
        throw SvgError(fmt::format("{}:{}: {}", path.string(), lineAt(text, result.offset), result.description()));
    if (std::string_view(xml.document_element().name()) != "svg") root().fail("the first element must be <svg>");

    struct Walker : pugi::xml_tree_walker {
        SvgFile& file;
        std::string css;
        explicit Walker(SvgFile& f) : file(f) {}
        bool for_each(pugi::xml_node& node) override {
            // If an id occurs twice, the first element in document order keeps it.
            if (const auto id = node.attribute("id")) file.ids.try_emplace(id.value(), node);
            // All style elements are joined in document order and parsed together.
            if (std::string_view(node.name()) == "style") css += node.child_value();
            return true;
        }
    } walker(*this);
    xml.traverse(walker);
    try {
        rules = readRules(walker.css, imports);
    } catch (const BadValue& bad) { Element{this, xml.document_element().child("style")}.fail(bad.what()); }
}

const SvgFile& SvgSources::add(std::filesystem::path path, std::string text) {
    path = path.lexically_normal();
    // Replacing a file already stored under this path destroys it, and Elements that point into it
    // become invalid. The unique_ptr keeps a file's address fixed when others are added.
    SvgFile& file = *(files_[path] = std::make_unique<SvgFile>(path, std::move(text)));
    for (const std::string& link : file.imports) {
        try {
            std::vector<std::string> nested;
            // Imports are resolved from this file's folder, and their rules are kept apart from
            // its own. Only one level is allowed.
            std::ranges::move(readRules(linkedFile(file.root(), link), nested), std::back_inserter(file.importedRules));
            if (!nested.empty()) throw BadValue("an imported style sheet can't import another");
        } catch (const BadValue& bad) { file.root().fail(fmt::format("{}: {}", link, bad.what())); }
    }
    return file;
}

std::filesystem::path SvgSources::place(const Element& from, std::string_view link) {
    const std::filesystem::path& file = from.file->path;
    if (!link.starts_with('/')) return (file.parent_path() / link).lexically_normal();
    const std::string_view path = link.substr(1);
    // A leading "/" means the nearest folder above that contains the path. From /a/b/c.svg,
    // "/img/x.svg" tries /a/b, then /a, then the root, whose parent is itself, which ends the
    // search.
    for (auto above = std::filesystem::absolute(file).parent_path();; above = above.parent_path()) {
        if (std::filesystem::exists(above / path)) return above / path;
        if (above == above.parent_path()) from.fail(fmt::format("no folder above has \"{}\"", path));
    }
}

std::string SvgSources::open(const Element& from, const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) from.fail(fmt::format("there is no file \"{}\"", path.string()));
    // Records each file once, in the order of first use, and only if it could be opened.
    if (!std::ranges::count(linked_, path)) linked_.push_back(path);
    return std::string(std::istreambuf_iterator<char>(file), {});
}

Element SvgSources::linked(const Element& from, std::string_view link) {
    const size_t mark = link.find('#');
    if (mark == link.npos) from.fail(fmt::format("the link \"{}\" names no element with \"#\"", link));
    const SvgFile* file = from.file;
    // A link that begins with "#" stays in the same file. Otherwise a file that is already loaded
    // is reused, so it is parsed only once.
    if (mark > 0) {
        const std::filesystem::path path = place(from, link.substr(0, mark));
        const auto known = files_.find(path);
        file = known != files_.end() ? known->second.get() : &add(path, open(from, path));
    }
    const auto found = file->ids.find(link.substr(mark + 1));
    if (found == file->ids.end()) from.fail(fmt::format("nothing has the id \"{}\"", link.substr(mark + 1)));
    // The result carries its own file, so later links from it resolve there and not in the file
    // that linked to it.
    return {file, found->second};
}

std::string SvgSources::linkedFile(const Element& from, std::string_view link) {
    // Embedded data is decoded in place and doesn't count as a linked file.
    if (link.starts_with("data:")) {
        const size_t comma = link.find(";base64,");
        if (comma == link.npos) from.fail("data in a link must be base64");
        return decodedBase64(link.substr(comma + 8));
    }
    return open(from, place(from, link));
}

} // namespace art
