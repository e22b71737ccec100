#pragma once
#include "platform/clip/ClipDefinition.h"

#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <string>
#include <tuple>
#include <vector>

namespace check {

// A data file with its place in the content folder: "data/scenes/family/street/doors.xml".
struct DataFile {
    std::string path, text;
    pugi::xml_document document;

    pugi::xml_node root() const { return document.document_element(); }
    int lineOf(pugi::xml_node) const;
    std::string folder() const; // "scenes/family/street/", where its art lies too
    std::string island() const; // of a scene's or an island's file
};

// What an island's code and data do to its story.
struct StoryFacts {
    struct Wait {
        std::string event, path;
        int line;
    };
    std::set<std::string> raised, given;
    std::vector<Wait> awaited;
    std::map<std::string, std::set<std::string>> exits; // The scene classes to which each scene's folder leads.
};

// The built content, and the faults found in it.
class Content {
public:
    // Faults name a file as it lies among the sources.
    Content(std::filesystem::path folder, std::filesystem::path sources);

    const std::filesystem::path& sources() const { return sources_; }
    const std::set<std::string>& files() const { return files_; }
    bool has(const std::string& path) const { return files_.contains(path); }
    const DataFile* data(const std::string& path) const;                     // Null if there is no such file.
    const platform::TimelineDefinition* clip(const std::string& path) const; // Null likewise.
    const std::map<std::string, platform::SharedClip>& clips() const { return clips_; }

    // Returns whether the shared texts or those of the island define a language key.
    bool hasText(const std::string& key, const std::string& island) const;

    void fault(const std::string& path, int line, const std::string& what);
    // A scene that is declared unwritten may be named by data although it has no class yet.
    void declareUnwritten(const std::string& scene) { unwritten_.insert(scene); }
    bool isUnwritten(const std::string& scene) const { return unwritten_.contains(scene); }
    // What the declarations say about the island's code.
    StoryFacts& storyFacts(const std::string& island) { return stories_[island]; }
    bool report() const; // Prints the faults and returns whether there are none.

private:
    void readClips();
    void readData();

    std::filesystem::path folder_, sources_;
    std::set<std::string> files_, unwritten_;
    std::map<std::string, DataFile> data_;
    std::map<std::string, StoryFacts> stories_;
    std::map<std::string, platform::SharedClip> clips_;
    std::set<std::tuple<std::string, int, std::string>> faults_;
};

} // namespace check
