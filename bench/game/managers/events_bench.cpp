/*
 * Measures a check of 200 event groups against a profile that holds the events of most of them.
 * The events go straight into the profile's list, under the same island name that the groups and
 * the checks use.
 */
#include "engine/ShellApi.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/files/places.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <fmt/format.h>

using namespace game;

static void checkEventGroups(benchmark::State& state) { // 200 of them, on an island that is almost done
    const auto folder = std::filesystem::temp_directory_path() / "bench-events";
    setUserFolder(folder);
    auto shellApi = make<ShellApi>();
    shellApi->addManager(make<LongTermMemoryManager>());
    shellApi->addManager(make<ProfileManager>());
    auto events = shellApi->addManager(make<GameEventManager>());
    // Group 7 needs something_happened_7 and either never_7, which isn't added here, or
    // something_happened_8.
    std::string groups = "<groups>";
    for (int i = 0; i < 200; ++i)
        groups += fmt::format(R"(<group event="follows_from_{0}"><and><event type="something_happened_{0}"/>
            <or><event type="never_{0}"/><event type="something_happened_{1}"/></or></and></group>)",
                              i, i + 1);
    events->createEventGroups(Xml::read(groups + "</groups>"), "family");
    // Events 0 to 149 fulfil groups 0 to 148; group 149 lacks number 150.
    for (int i = 0; i < 150; ++i)
        shellApi->currentProfile()->events["family"].push_back(fmt::format("something_happened_{}", i));
    for (int i = 0; i < 10; ++i) events->checkEventGroups("family"); // chains settle
    for (auto _ : state) events->checkEventGroups("family");
    std::filesystem::remove_all(folder);
}
BENCHMARK(checkEventGroups)->Unit(benchmark::kMicrosecond);
