/*
 * Walks the sources for declaration files and splits each line into a keyword and its text. The
 * keyword picks a function from a table. Some functions compare the text with the built content at
 * once and report what is absent; the others store it in Content, as story facts of the island or
 * as unwritten scenes. So the content must have been read before, and whatever relies on those
 * notes must run afterwards.
 */
#include "check-content/declarations.h"

#include "check-content/ClipPattern.h"
#include "platform/data/classes.h"

#include <algorithm>
#include <fmt/core.h>
#include <fstream>
#include <sstream>

namespace check {

namespace {

namespace fs = std::filesystem;

// One line of a declaration file, without its keyword.
struct Declaration {
    Content& content;
    std::string path;
    int line;
    std::string text;

    void fault(const std::string& what) const { content.fault(path, line, what); }
    // Returns the file's folder below data/ or assets/, such as "scenes/family/mall/".
    std::string folder() const { return DataFile{.path = path}.folder(); }
    StoryFacts& story() const { return content.storyFacts(DataFile{.path = path}.island()); }
};

std::string trim(std::string text) {
    // A text of blanks alone becomes empty: the first line erases it all, and in the second npos +
    // 1 is 0. The carriage return counts as blank, so Windows line ends do not stick to names.
    text.erase(0, text.find_first_not_of(" \t\r"));
    return text.erase(text.find_last_not_of(" \t\r") + 1);
}

// Splits a comma-separated list and expands its ranges.
std::vector<std::string> namesIn(const std::string& list) {
    std::vector<std::string> names;
    std::istringstream stream(list);
    for (std::string entry; std::getline(stream, entry, ',');)
        if (!trim(entry).empty()) std::ranges::move(expandRange(trim(entry)), std::back_inserter(names));
    return names;
}

void checkClip(const Declaration& declared) {
    const std::string& text = declared.text;
    // The name ends at the first bracket. What follows is the pattern to match against the clip,
    // empty if there is no bracket.
    const size_t end = std::min(text.find_first_of("{[("), text.size());
    const std::string name = trim(text.substr(0, end));
    // Below "scenes/family/mall/", door means "assets/scenes/family/mall/door.swf", while
    // /shared/door, with its slash, means "assets/shared/door.swf".
    const std::string path = "assets" + (name.starts_with('/') ? name : "/" + declared.folder() + name) + ".swf";
    const platform::TimelineDefinition* clip = declared.content.clip(path);
    if (!clip) return declared.fault(fmt::format("there is no clip \"{}\"", path));
    for (const std::string& mismatch : ClipPattern::match(*clip, text.substr(end)))
        declared.fault(fmt::format("{}: {}", name, mismatch));
}

// Looks for the id among the root's direct children, but for the inner id at any depth below such
// an entry. A missing file counts as one without ids.
bool hasId(const DataFile* file, const std::string& id, const std::string& innerId = {}) {
    if (!file) return false;
    return std::ranges::any_of(file->root().children(), [&](pugi::xml_node entry) {
        const auto isInner = [&](pugi::xml_node node) { return node.attribute("id").value() == innerId; };
        return entry.attribute("id").value() == id && (innerId.empty() || entry.find_node(isInner));
    });
}

void checkCharacters(const Declaration& declared) {
    const DataFile* npcs = declared.content.data("data/" + declared.folder() + "npcs.xml");
    for (const std::string& id : namesIn(declared.text))
        if (!hasId(npcs, id)) declared.fault(fmt::format("npcs.xml has no character \"{}\"", id));
}

// "rita, zak: hello, bye" asks for four pairs. Each pair must be complete within one file, the
// scene's own or the shared one.
void checkLines(const Declaration& declared) {
    const size_t colon = declared.text.find(':');
    if (colon == std::string::npos) return declared.fault("write \"line speaker: id, id\"");
    const DataFile* own = declared.content.data("data/" + declared.folder() + "dialog.xml");
    const DataFile* shared = declared.content.data("data/scenes/shared/dialog.xml");
    for (const std::string& speaker : namesIn(declared.text.substr(0, colon)))
        for (const std::string& id : namesIn(declared.text.substr(colon + 1)))
            if (!hasId(own, speaker, id) && !hasId(shared, speaker, id))
                declared.fault(fmt::format("dialog.xml has no line \"{}\" for \"{}\"", id, speaker));
}

void checkSounds(const Declaration& declared) {
    for (const std::string& name : namesIn(declared.text))
        if (!declared.content.has("sound/" + name + ".mp3"))
            declared.fault(fmt::format("there is no sound \"{}\"", name));
}

void checkTexts(const Declaration& declared) {
    const std::string island = DataFile{.path = declared.path}.island();
    for (const std::string& key : namesIn(declared.text))
        if (!declared.content.hasText(key, island)) declared.fault(fmt::format("there is no text \"{}\"", key));
}

// A class that exists by now makes the declaration stale, which is a fault; the name is noted all
// the same.
void noteUnwritten(const Declaration& declared) {
    for (const std::string& name : namesIn(declared.text)) {
        if (platform::classNamed(name)) declared.fault(fmt::format("\"{}\" is written: remove this line", name));
        declared.content.declareUnwritten(name);
    }
}

void noteRaised(const Declaration& declared) {
    for (const std::string& event : namesIn(declared.text)) declared.story().raised.insert(event);
}

void noteAwaited(const Declaration& declared) {
    // Unlike a raised event, a wait keeps its file and line, and repeats are kept too.
    for (const std::string& event : namesIn(declared.text))
        declared.story().awaited.push_back({event, declared.path, declared.line});
}

void noteGiven(const Declaration& declared) {
    for (const std::string& item : namesIn(declared.text)) declared.story().given.insert(item);
}

void noteEntered(const Declaration& declared) {
    // The folder is the key, so several files in one folder add to the same set.
    for (const std::string& scene : namesIn(declared.text)) declared.story().exits[declared.folder()].insert(scene);
}

// The whole word must match, in lower case. A new keyword needs a function of this signature and
// an entry here.
const std::map<std::string, void (*)(const Declaration&)> keywords{
    {"clip", checkClip},  {"character", checkCharacters}, {"line", checkLines},   {"sound", checkSounds},
    {"text", checkTexts}, {"unwritten", noteUnwritten},   {"raises", noteRaised}, {"awaits", noteAwaited},
    {"gives", noteGiven}, {"enters", noteEntered}};

} // namespace

void examineDeclarations(Content& content) {
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(content.sources())) {
        if (entry.path().extension() != ".lookups") continue;
        std::ifstream file(entry.path());
        int number = 0;
        for (std::string line; std::getline(file, line);) {
            // Counted before blank lines are skipped, so that faults name the true line.
            ++number;
            // A # ends the line wherever it stands, so no name can contain one.
            line = trim(line.substr(0, line.find('#')));
            if (line.empty()) continue;
            // The line is trimmed by now; an indented one would otherwise have an empty keyword.
            // "clip door{a}" gives "clip" and "door{a}".
            const std::string keyword = line.substr(0, line.find(' '));
            const Declaration declared{content, entry.path().lexically_relative(content.sources()), number,
                                       trim(line.substr(keyword.size()))};
            if (const auto known = keywords.find(keyword); known != keywords.end()) known->second(declared);
            else declared.fault(fmt::format("\"{}\" is not a keyword", keyword));
        }
    }
}

} // namespace check
