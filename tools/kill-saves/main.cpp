// A crash test for saving. It kills a continuously saving game at random moments and checks after each restart that all
// profiles are present, consistent and no older than the last completed save, and that no file is half-written.
//
//     kill-saves 1000
#include "engine/ShellApi.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/Loop.h"
#include "platform/base/random.h"
#include "platform/data/records.h"
#include "platform/files/places.h"

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

using namespace game;

namespace {
// The order matters: the first game creates the profiles in this order, and later ones expect the
// last, "oscar", to be active.
const std::vector<std::string> players = {"rita", "oscar"};

// Stamps the step's number into several fields, so that a torn save shows.
void play(ProfileData& profile, int step) {
    profile.coins = step;
    profile.setUserField("step", step, "family");
    profile.events["family"].push_back(fmt::format("{}_did_{}", profile.login, step));
    // Bounds the growth of the store. Just after a clearing the list is empty, which is why
    // stepOf() accepts an empty one.
    if (profile.events["family"].size() > 2000) profile.events["family"].clear();
    profile.look->hair = profile.login + std::to_string(step);
}

int stepOf(const ProfileData& profile) { // Returns -1 if the fields disagree.
    const int step = profile.coins;
    const auto& events = profile.events["family"];
    // For step 7 of "rita", the field must be 7, the hair "rita7" and the last event "rita_did_7".
    const bool whole = profile.getUserField("step", "family") == Value(step) &&
                       profile.look->hair == profile.login + std::to_string(step) &&
                       (events.empty() || events.back() == fmt::format("{}_did_{}", profile.login, step));
    return whole ? step : -1;
}
int stepOf(const Map<Ref<ProfileData>>& profiles) {
    int step = -1;
    for (const std::string& login : players) {
        if (!profiles.has(login)) return -1;
        const int own = stepOf(*profiles[login]);
        // Both players are stamped before each save, so 7 for one and 8 for the other can't come
        // from a single save.
        if (step >= 0 && own != step) return -1;
        step = own;
    }
    return step;
}

// --- the game that is killed
[[noreturn]] void saveWithoutPause(int wanted) {
    std::freopen("/dev/null", "w", stderr); // Silences the log.
    auto shellApi = make<ShellApi>();
    shellApi->addManager(make<LongTermMemoryManager>());
    auto profiles = shellApi->addManager(make<ProfileManager>());
    // A negative number marks the first start, when there is nothing to find yet. Later the store
    // may be newer than wanted but not older: if 12 is wanted, 13 passes, because another save can
    // complete between the killer's last look and the kill, while 11 fails.
    int step = wanted < 0 ? 0 : stepOf(profiles->profiles());
    if (step < std::max(wanted, 0) || (wanted >= 0 && profiles->active()->login != "oscar")) {
        fmt::print("found {} instead of {}\n{}", step, wanted, profiles->active()->toString());
        std::_Exit(1);
    }
    // Only the first start creates profiles, since doing it later would hide a loss. play() writes
    // through the look, so it has to exist.
    if (wanted < 0)
        for (const std::string& login : players) profiles->create(login, true)->look = make<PlayerLook>();
    for (;;) {
        ++step;
        for (const std::string& login : players) play(*profiles->getProfile(login), step);
        profiles->save();
        Loop::pass();
    }
}

// --- the killer
int savedStep() {
    Turn turn;
    const auto file = readNativeFile(userFolder() + "/stores/quorventia");
    // The profiles lie in the store as bytes of their own, hence the second restoring.
    const Value store = restored(file.value_or(Bytes()));
    return stepOf(fromValue<Map<Ref<ProfileData>>>(restored(store["profiles"].bytes())));
}

// Blocks until the game has saved a later step. Returns false if it exits first.
bool waitForSave(pid_t game, int after) {
    while (savedStep() <= after) {
        // Without this, a game that rejects its profiles and exits would leave the loop waiting
        // forever.
        if (waitpid(game, nullptr, WNOHANG) == game) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return true;
}
} // namespace

int main(int count, char** arguments) {
    // The program plays both parts: with three arguments it is the game, and saveWithoutPause()
    // doesn't return.
    if (count == 4) {
        setUserFolder(arguments[2]);
        saveWithoutPause(std::atoi(arguments[3]));
    }
    registerClasses<ProfileData, PlayerLook>();
    const std::string folder = std::filesystem::temp_directory_path() / fmt::format("kill-saves-{}", getpid());
    setUserFolder(folder);
    const int kills = count > 1 ? std::atoi(arguments[1]) : 40;
    int saved = -1;
    for (int killed = 0; killed < kills; ++killed) {
        std::string step = std::to_string(saved);
        char* own[] = {arguments[0], const_cast<char*>("play"), const_cast<char*>(folder.c_str()), step.data(),
                       nullptr};
        // Read before the game starts, so that the wait is for a save made by this game. It can
        // exceed the step in "saved" if the last game completed another save just before it died.
        const int stored = savedStep();
        pid_t game;
        if (posix_spawn(&game, "/proc/self/exe", nullptr, nullptr, own, environ) != 0) return 2;
        if (!waitForSave(game, stored)) return fmt::print("after {} kills, in {}\n", killed, folder), 1;
        std::this_thread::sleep_for(std::chrono::microseconds(static_cast<int>(randomUnit() * 100'000)));
        // Must precede the kill: a step that is readable now is one that the next game has to
        // find. The maximum keeps a read that yields -1 from lowering the demand.
        saved = std::max(saved, savedStep());
        kill(game, SIGKILL);
        int status;
        waitpid(game, &status, 0);
        // A game that ended by itself during the delay has another status, and that is a failure
        // too.
        if (!WIFSIGNALED(status) || WTERMSIG(status) != SIGKILL)
            return fmt::print("after {} kills, in {}\n", killed, folder), 1;
    }
    int files = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        ++files;
        // A failure returns before the folder is removed, so its files can still be examined.
        if (file.path().native().find(".damaged") != std::string::npos)
            return fmt::print("half-written: {}\n", file.path().native()), 1;
    }
    fmt::print("{} kills, {} saves, {} files\n", kills, saved, files);
    std::filesystem::remove_all(folder);
}
