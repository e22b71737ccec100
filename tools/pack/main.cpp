// Packs islands into the zip packages that the game installs, and writes the package lists:
//
//     pack CONTENT map start
//
// This creates map.misc.zip and start.misc.zip from those islands' files, as well as data/dlc/islands.xml and
// zipCheckSums.xml. The other islands ship unpacked. The output is reproducible.

#include "platform/data/digest.h"
#include "platform/files/files.h"

#include <algorithm>
#include <filesystem>
#include <fmt/core.h>
#include <set>
#include <zip.h>

namespace fs = std::filesystem;
using platform::Bytes;

namespace {

std::set<std::string> filesOf(const fs::path& content, const std::string& island) {
    std::set<std::string> files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(content)) {
        const std::string path = entry.path().lexically_relative(content);
        const bool belongs =
            path.find("/scenes/" + island + '/') != path.npos || path.find("/islands/" + island + '/') != path.npos;
        if (entry.is_regular_file() && belongs) files.insert(path);
    }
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

void makePackages(const fs::path& content, const std::vector<std::string>& packed) {
    std::string packages, checkSums;
    for (const std::string& island : packed) {
        const Bytes zip = pack(content, filesOf(content, island));
        write(content / (island + ".misc.zip"), zip);
        packages += fmt::format(
            "  <package island=\"{0}\" packagedFileState=\"localCompressed\" files=\"{0}.misc\"/>\n", island);
        checkSums += fmt::format("  <item><file>{}.misc</file><checkSum>{}</checkSum></item>\n", island,
                                 platform::sha1({reinterpret_cast<const char*>(zip.data()), zip.size()}));
    }
    for (const std::string& island : islandsOf(content))
        if (!std::ranges::count(packed, island))
            packages += fmt::format("  <package island=\"{}\" packagedFileState=\"uncompressed\"/>\n", island);
    write(content / "data/dlc/islands.xml", "<project>\n <target>\n" + packages + " </target>\n</project>\n");
    write(content / "data/dlc/zipCheckSums.xml", "<DLCData>\n" + checkSums + "</DLCData>\n");
}

} // namespace

int main(int count, char** words) {
    if (count < 2) {
        fmt::print(stderr, "pack CONTENT ISLAND…: packs islands, and lists all\n");
        return 2;
    }
    try {
        makePackages(words[1], {words + 2, words + count});
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
