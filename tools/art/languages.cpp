/*
 * Merges the many XML text files of each language folder into one document per folder.
 * mergeLanguages builds the base language first, then builds each derived language on deep copies
 * of those documents, so that texts it doesn't override remain in the base language. A TextMerger
 * handles one folder of one language and remembers which texts its files have defined. Problems
 * are collected in `faults` with file and line, and merging goes on.
 */
#include "languages.h"

#include <algorithm>
#include <fmt/core.h>
#include <fstream>
#include <pugixml.hpp>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

namespace {

const fs::path languagesFolder = "data/languages";
constexpr const char* baseLanguage = "en";
constexpr const char* derivedLanguages[] = {"br"};

bool isElement(pugi::xml_node node) { return node.type() == pugi::node_element; }

// Merges the files of one folder into a document.
class TextMerger {
public:
    // With `overrides`, each text must replace one that the document already has.
    TextMerger(pugi::xml_node root, bool overrides, std::vector<std::string>& faults)
        : root_(root), overrides_(overrides), faults_(faults) {}

    // Call it once per file of the folder; `defined_` persists between calls, so duplicates are
    // found across files too. The name of a file's root element is ignored and only its children
    // are merged. An unreadable file leaves the text empty, which fails to parse and is reported.
    void addFile(const fs::path& path) {
        path_ = path;
        std::ifstream file(path, std::ios::binary);
        // Kept as a member because fault() counts lines in it.
        text_.assign(std::istreambuf_iterator<char>(file), {});
        pugi::xml_document document;
        if (const pugi::xml_parse_result result = document.load_string(text_.c_str()))
            merge(document.document_element(), root_, "");
        else fault(result.offset, result.description());
    }

private:
    // Walks both trees together and builds dotted keys: a "title" within "door" becomes
    // "door.title". Groups are merged recursively and may recur in several files, whereas a text
    // may be defined once per merger.
    void merge(pugi::xml_node from, pugi::xml_node into, const std::string& prefix) {
        for (const pugi::xml_node child : from) {
            if (!isElement(child)) continue;
            const std::string key = prefix + child.name();
            const pugi::xml_node known = into.child(child.name());
            if (overrides_ && !known) {
                fault(child.offset_debug(), fmt::format("\"{}\" has no text \"{}\"", baseLanguage, key));
            } else if (child.find_child(isElement) || (child.text().empty() && known.find_child(isElement))) {
                merge(child, known ? known : into.append_child(child.name()), key + ".");
            } else if (!defined_.insert(key).second) {
                fault(child.offset_debug(), fmt::format("the text \"{}\" is defined twice", key));
            } else {
                // Replacing a base text moves it to the end of its parent. For a new text `known`
                // is null and nothing is removed. The copy is needed because the parsed document
                // ends with addFile.
                into.remove_child(known);
                into.append_copy(child);
            }
        }
    }

    void fault(ptrdiff_t offset, const std::string& what) {
        const auto line = 1 + std::count(text_.begin(), text_.begin() + std::max<ptrdiff_t>(offset, 0), '\n');
        faults_.push_back(fmt::format("{}:{}: {}", path_.lexically_normal().string(), line, what));
    }

    pugi::xml_node root_;
    bool overrides_;
    std::vector<std::string>& faults_;
    std::set<std::string> defined_;
    fs::path path_;
    std::string text_;
};

using FilesByFolder = std::map<fs::path, std::set<fs::path>>;

// Maps each subfolder, relative to `top`, to its files; files directly in `top` are under ".". The
// sorted set makes the merge order independent of the file system. A missing folder gives an empty
// map.
FilesByFolder textFilesBelow(const fs::path& top) {
    FilesByFolder files;
    if (fs::is_directory(top))
        for (const fs::path& path : fs::recursive_directory_iterator(top))
            if (path.extension() == ".xml") files[path.parent_path().lexically_relative(top)].insert(path);
    return files;
}

} // namespace

bool isTextSource(const fs::path& source) {
    // The slash keeps out siblings whose names merely start the same, such as "data/languages2".
    return source.extension() == ".xml" && source.string().starts_with(languagesFolder.string() + "/");
}

std::map<fs::path, std::string> mergeLanguages(const fs::path& sources, std::vector<std::string>& faults) {
    std::map<fs::path, std::string> merged;
    const auto build = [&](const char* language, const std::map<fs::path, pugi::xml_document>& base) {
        FilesByFolder folders = textFilesBelow(sources / languagesFolder / language);
        std::map<fs::path, pugi::xml_document> documents;
        for (const auto& [folder, document] : base) {
            // Each base folder is listed even if this language has no files for it, so it still
            // gets a complete output.
            documents[folder].reset(document);
            folders.try_emplace(folder);
        }
        for (const auto& [folder, files] : folders) {
            pugi::xml_document& document = documents[folder];
            // A folder that the base lacks starts with an empty root. When overriding, each of its
            // texts is then reported as unknown.
            if (!document.document_element()) document.append_child("language");
            TextMerger merger(document.document_element(), !base.empty(), faults);
            for (const fs::path& file : files) merger.addFile(file);
            std::ostringstream text;
            document.save(text, "  ", pugi::format_indent | pugi::format_no_declaration);
            merged[languagesFolder / language / folder / "language.xml"] = text.str();
        }
        return documents;
    };
    // Must come first: an empty base switches overriding off, and the result is what the derived
    // languages copy.
    const auto base = build(baseLanguage, {});
    for (const char* language : derivedLanguages) build(language, base);
    return merged;
}
