// Decides how each island is delivered, packs those that need it, and writes the package lists:
//
//     pack CONTENT map start --download family --server DIR --strip
//
// Islands that are named plainly ship as a zip inside the app. The zip of one named by --download goes to DIR, for a
// web server. All others ship as they lie. --strip deletes the loose files of every packed island, and is meant for
// the copy of the content that is released. The output is reproducible.

#include "platform/data/digest.h"
#include "platform/files/files.h"
#include "platform/files/places.h"

#include <algorithm>
#include <filesystem>
#include <fmt/core.h>
#include <map>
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

using FilesByIsland = std::map<std::string, std::set<std::string>>;

// Throws before anything is written if an island to be packed has no files.
FilesByIsland filesByIsland(const Plan& plan) {
    FilesByIsland files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(plan.content))
        if (const std::string path = entry.path().lexically_relative(plan.content); entry.is_regular_file())
            files[platform::islandOf(path)].insert(path);
    for (const auto& [island, delivery] : plan.packed)
        if (!files.contains(island)) throw std::runtime_error(fmt::format("the island \"{}\" has no files", island));
    return files;
}

std::set<std::string> islandsOf(const fs::path& content) {
    std::set<std::string> islands;
    for (const fs::directory_entry& entry : fs::directory_iterator(content / "data/scenes"))
        if (fs::exists(entry.path() / "island.xml")) islands.insert(entry.path().filename());
    return islands;
}

Bytes pack(const fs::path& content, const std::set<std::string>& files) {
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

void makePackages(const Plan& plan) {
    std::string packages, checkSums;
    const FilesByIsland all = filesByIsland(plan);
    std::set<std::string> packedFiles;
    for (const auto& [island, delivery] : plan.packed) {
        const bool download = delivery == Delivery::Download;
        if (download && plan.server.empty()) throw std::runtime_error("--download needs --server");
        std::set<std::string> files = all.at(island);
        const Bytes zip = pack(plan.content, files);
        packedFiles.merge(files);

        const std::string archive = island + ".misc.zip";
        if (download) fs::remove(plan.content / archive);
        write((download ? plan.server : plan.content) / archive, zip);
        packages += fmt::format("  <package island=\"{0}\" packagedFileState=\"{1}\" files=\"{0}.misc\"/>\n", island,
                                download ? "remoteCompressed" : "localCompressed");
        checkSums += fmt::format("  <item><file>{}.misc</file><checkSum>{}</checkSum></item>\n", island,
                                 platform::sha1({reinterpret_cast<const char*>(zip.data()), zip.size()}));
    }
    for (const std::string& island : islandsOf(plan.content))
        if (!plan.packed.contains(island))
            packages += fmt::format("  <package island=\"{}\" packagedFileState=\"uncompressed\"/>\n", island);
    write(plan.content / "data/dlc/islands.xml", "<project>\n <target>\n" + packages + " </target>\n</project>\n");
    write(plan.content / "data/dlc/zipCheckSums.xml", "<DLCData>\n" + checkSums + "</DLCData>\n");
    if (plan.strip)
        for (const std::string& file : packedFiles) fs::remove(plan.content / file);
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
