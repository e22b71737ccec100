// Decides how each island is delivered, packs those that need it, and writes the package lists:
//
//     pack CONTENT map start --download family --server DIR --strip
//
// Islands that are named plainly ship as zips inside the app. The zips of one named by --download go to DIR, for a web
// server. All others ship as they lie. Each kind of file has a zip of its own, so that whoever has an island takes its
// recordings again only when they have changed. The output is reproducible.
//
// --strip deletes the loose files of every packed island, and is meant for the copy of the content that is released.
// There, the music that only one island plays is downloaded with it.

#include "platform/data/digest.h"
#include "platform/files/files.h"
#include "platform/files/places.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <fmt/core.h>
#include <map>
#include <regex>
#include <set>
#include <zip.h>

namespace fs = std::filesystem;
using platform::Bytes;

namespace {

enum class Delivery { InApp, Download };

struct Plan {
    fs::path content, server;
    std::map<std::string, Delivery> packed;
    bool strip = false;
};

Plan readPlan(const std::vector<std::string>& words) {
    Plan plan;
    for (size_t i = 0; i < words.size(); ++i) {
        const bool hasValue = i + 1 < words.size();
        if (words[i] == "--strip") plan.strip = true;
        else if (words[i] == "--server" && hasValue) plan.server = words[++i];
        else if (words[i] == "--download" && hasValue) plan.packed[words[++i]] = Delivery::Download;
        else if (words[i].starts_with('-')) return {};
        else if (plan.content.empty()) plan.content = words[i];
        else plan.packed[words[i]] = Delivery::InApp;
    }
    return plan;
}

using Names = std::set<std::string>;
using FilesByIsland = std::map<std::string, Names>;

// By file name: the islands whose scenes play a piece of music or a background sound.
std::map<std::string, Names> readPlayers(const fs::path& content) {
    std::map<std::string, Names> players;
    const std::regex file(R"([\w-]+\.mp3)");
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(content / "data/scenes")) {
        if (entry.path().filename() != "sounds.xml") continue;
        const Bytes bytes = platform::readNativeFile(entry.path()).value_or(Bytes());
        const std::string text(bytes.begin(), bytes.end());
        for (std::sregex_iterator name(text.begin(), text.end(), file), end; name != end; ++name)
            players[name->str()].insert(platform::islandOf(entry.path().lexically_relative(content)));
    }
    return players;
}

// Moves the music that only one island plays to that island, if it is downloaded.
void moveMusic(const Plan& plan, FilesByIsland& files) {
    for (const auto& [name, islands] : readPlayers(plan.content)) {
        const auto owner = islands.size() == 1 ? plan.packed.find(*islands.begin()) : plan.packed.end();
        if (owner == plan.packed.end() || owner->second != Delivery::Download) continue;
        for (const std::string folder : {"sound/ambient/", "sound/music/"})
            files[owner->first].insert(files[""].extract(folder + name));
    }
}

// Throws before anything is written if an island to be packed has no files.
FilesByIsland filesByIsland(const Plan& plan) {
    FilesByIsland files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(plan.content))
        if (const std::string path = entry.path().lexically_relative(plan.content); entry.is_regular_file())
            files[platform::islandOf(path)].insert(path);
    for (const auto& [island, delivery] : plan.packed)
        if (!files.contains(island)) throw std::runtime_error(fmt::format("the island \"{}\" has no files", island));
    if (plan.strip) moveMusic(plan, files);
    return files;
}

// The kinds of files, in the order in which their zips are installed. "character.entity" is who lives on the island,
// and the things that the player gets there.
constexpr std::array kinds{"character.entity.assets", "character.entity.data", "sound.effects",
                           "sound.speech.en",         "sound.speech.br",       "misc"};

std::string_view kindOf(const std::string& path) {
    if (path.starts_with("assets/items/")) return "character.entity.assets";
    if (path.starts_with("data/items/") || path.ends_with("/npcs.xml")) return "character.entity.data";
    if (path.starts_with("sound/speech/en/")) return "sound.speech.en";
    if (path.starts_with("sound/speech/br/")) return "sound.speech.br";
    return path.starts_with("sound/") ? "sound.effects" : "misc";
}

Names islandsOf(const fs::path& content) {
    Names islands;
    for (const fs::directory_entry& entry : fs::directory_iterator(content / "data/scenes"))
        if (fs::exists(entry.path() / "island.xml")) islands.insert(entry.path().filename());
    return islands;
}

Bytes pack(const fs::path& content, const Names& files) {
    zip_source_t* packed = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    zip_source_keep(packed);
    zip_t* zip = zip_open_from_source(packed, ZIP_TRUNCATE, nullptr);
    for (const std::string& file : files) {
        const auto at = zip_file_add(zip, file.c_str(), zip_source_file(zip, (content / file).c_str(), 0, -1), 0);
        constexpr zip_uint16_t midnight = 0, firstOf2000 = 20 << 9 | 1 << 5 | 1;
        zip_file_set_dostime(zip, static_cast<zip_uint64_t>(at), midnight, firstOf2000, 0);
    }
    if (zip_close(zip)) throw std::runtime_error(zip_strerror(zip));
    zip_source_open(packed);
    zip_source_seek(packed, 0, SEEK_END);
    Bytes bytes(static_cast<size_t>(zip_source_tell(packed)));
    zip_source_seek(packed, 0, SEEK_SET);
    zip_source_read(packed, bytes.data(), bytes.size());
    zip_source_close(packed);
    zip_source_free(packed);
    return bytes;
}

void write(const fs::path& path, std::span<const uint8_t> bytes) {
    fs::create_directories(path.parent_path());
    const auto before = fs::exists(path) ? platform::readNativeFile(path) : std::nullopt;
    if (before && std::ranges::equal(*before, bytes)) return;
    if (!platform::writeNativeFile(path, bytes, platform::Flush::No))
        throw std::runtime_error(fmt::format("{}: can't be written", path.string()));
}
void write(const fs::path& path, const std::string& text) {
    write(path, {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}

// The contents of the two lists by which the game knows its packages.
struct Lists {
    std::string packages, checkSums;
};

// Writes a zip for each kind of file that the island has.
void packIsland(const Plan& plan, const std::string& island, const Names& all, Lists& lists) {
    const bool download = plan.packed.at(island) == Delivery::Download;
    if (download && plan.server.empty()) throw std::runtime_error("--download needs --server");
    std::string ids;
    for (const std::string_view kind : kinds) {
        Names files;
        for (const std::string& path : all)
            if (kindOf(path) == kind) files.insert(path);
        const std::string id = fmt::format("{}.{}", island, kind), archive = id + ".zip";
        if (download || files.empty()) fs::remove(plan.content / archive);
        if (files.empty()) continue;

        const Bytes zip = pack(plan.content, files);
        write((download ? plan.server : plan.content) / archive, zip);
        ids += ids.empty() ? id : ',' + id;
        lists.checkSums += fmt::format("  <item><file>{}</file><checkSum>{}</checkSum></item>\n", id,
                                       platform::sha1({reinterpret_cast<const char*>(zip.data()), zip.size()}));
    }
    lists.packages += fmt::format("  <package island=\"{}\" packagedFileState=\"{}\" files=\"{}\"/>\n", island,
                                  download ? "remoteCompressed" : "localCompressed", ids);
}

void makePackages(const Plan& plan) {
    const FilesByIsland files = filesByIsland(plan);
    Lists lists;
    for (const auto& [island, delivery] : plan.packed) packIsland(plan, island, files.at(island), lists);
    for (const std::string& island : islandsOf(plan.content))
        if (!plan.packed.contains(island))
            lists.packages += fmt::format("  <package island=\"{}\" packagedFileState=\"uncompressed\"/>\n", island);
    write(plan.content / "data/dlc/islands.xml",
          "<project>\n <target>\n" + lists.packages + " </target>\n</project>\n");
    write(plan.content / "data/dlc/zipCheckSums.xml", "<DLCData>\n" + lists.checkSums + "</DLCData>\n");
    if (!plan.strip) return;
    for (const auto& [island, delivery] : plan.packed)
        for (const std::string& file : files.at(island)) fs::remove(plan.content / file);
}

} // namespace

int main(int count, char** words) {
    const Plan plan = readPlan({words + 1, words + count});
    if (plan.content.empty()) {
        fmt::print(stderr, "usage: pack CONTENT [ISLAND…] [--download ISLAND]… [--server DIR] [--strip]\n");
        return 2;
    }
    try {
        makePackages(plan);
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
