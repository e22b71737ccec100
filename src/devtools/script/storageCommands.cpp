// The script commands for the storage.

#include "devtools/script/Script.h"
#include "devtools/script/vocabulary.h"
#include "platform/files/files.h"
#include "platform/files/places.h"

#include <array>
#include <filesystem>
#include <fmt/core.h>
#include <map>
#include <thread>

namespace devtools {
namespace {

using StorageSnapshot = std::map<std::filesystem::path, platform::Bytes>; // By path within the user folder.

// The rest of the user folder holds copies of the content, which the game makes again when they are missing.
constexpr std::array savedFiles{"stores/quorventia", "storage/profiles", "storage/globalData"};

StorageSnapshot readStorage() {
    const std::filesystem::path folder = platform::userFolder();
    StorageSnapshot snapshot;
    for (const char* name : savedFiles) {
        if (!std::filesystem::exists(folder / name)) continue;
        if (auto bytes = platform::readNativeFile(folder / name)) snapshot[name] = std::move(*bytes);
    }
    return snapshot;
}

void writeStorage(const StorageSnapshot& snapshot, const std::filesystem::path& folder) {
    for (const auto& [name, bytes] : snapshot) {
        const std::filesystem::path path = folder / name;
        std::filesystem::create_directories(path.parent_path());
        if (!platform::writeNativeFile(path, bytes, platform::Flush::No))
            throw ScriptFailure("cannot write " + path.string());
    }
}

// From now on, copies the saved files into a numbered folder after each frame that has changed them, and logs how long
// the player had played since the save before, which he would have lost by quitting.
void keepSaves(Script& script, Arguments& arguments) {
    const std::filesystem::path folder = arguments.word();
    script.afterFrame = [&script, folder, last = StorageSnapshot(), saved = script.seconds(), count = 0]() mutable {
        StorageSnapshot current = readStorage();
        if (current == last) return;
        last = std::move(current);
        const double before = std::exchange(saved, script.seconds());
        trace("save {:04} after {:.0f} s", ++count, saved - before);
        writeStorage(last, folder / fmt::format("{:04}", count));
    };
}

// Meanwhile no game time passes. Whoever runs several games lets them take turns like this.
void awaitFile(Script&, Arguments& arguments) {
    const std::filesystem::path file = std::filesystem::path(platform::userFolder()) / arguments.word();
    while (!std::filesystem::exists(file)) std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

const ScriptCommands storageCommands{{"keepSaves", keepSaves}, {"awaitFile", awaitFile}};

} // namespace
} // namespace devtools
