/*
 * Measures crowds of animated characters: the cost and the allocations of an update, the cost of a
 * painted frame, and the time a crowd takes to load. Each benchmark builds a Crowd, whose
 * constructor returns once the list of looks is parsed. Then gather creates the characters and
 * runs frames until they are loaded, and animate starts their loops. That order matters, because
 * animate reaches just the characters that are in the scene when it is called. The load benchmark
 * times gather alone.
 */
#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/ScreenManager.h"
#include "game/data/character/PartDefaults.h"
#include "game/group/CharacterGroup.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/VariantLibrary.h"
#include "game/util/CharUtils.h"
#include "platform/base/Loop.h"
#include "platform/base/random.h"
#include "platform/display/Stage.h"
#include "platform/files/places.h"
#include "platform/paint/Pixels.h"

#include <benchmark/benchmark.h>
#include <filesystem>

#include "../allocations.h"

using namespace game;

namespace {

// Characters with random looks from the real content, on a screen of 1138 × 640.
struct Crowd {
    explicit Crowd(bool touchDevice) : wasMobile(std::exchange(app::AppConfig::mobile, touchDevice)) {
        // On Linux this link leads to the running program, so the content is found beside it from
        // any working directory.
        setContentFolder(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content");
        setUserFolder(std::filesystem::temp_directory_path() / "islands-bench-characters");
        // The same seed for each Crowd makes the random draws repeat, so that results can be
        // compared.
        seedRandom(1);
        app::AppConfig::mobileOS = app::AppConfig::ANDROID;
        app::AppConfig::loadMissingPartsFromServer = false;
        stage->windowSize = {1138, 640};
        shell->addManager(make<FileManager>());
        shell->addManager(make<GroupManager>(engine))->add(world);
        shell->addManager(make<ScreenManager>(stage));
        shell->addManager(make<LongTermMemoryManager>());
        shell->addManager(make<ProfileManager>());
        shell->addManager(make<GameEventManager>());
        shell->addManager(make<VariantLibrary>());
        const std::string lists(PartDefaults::FILE_PATH);
        // The lists have to be loaded before getFile can hand out their XML, so the constructor
        // itself runs frames here.
        runUntil(shell->loadFiles({lists}));
        looks = make<PartDefaults>(shell->getFile(lists).xml());
    }
    ~Crowd() {
        world->remove();
        shell->removeManager<GroupManager>();
        shell->removeManager<ScreenManager>();
        app::AppConfig::mobile = wasMobile;
    }

    // Runs at 60 frames per second of real time. Returns the number of frames.
    int runUntil(const Done& done) {
        int frames = 0;
        for (; !done.isOver(); ++frames) {
            const auto start = std::chrono::steady_clock::now();
            frame();
            const std::chrono::duration<double, std::milli> spent = std::chrono::steady_clock::now() - start;
            // The last frame doesn't wait, so a measured load ends with its work. A frame that
            // took longer than 16.7 ms idles for 0.
            if (!done.isOver()) Loop::idle(std::max(0., 1000. / 60 - spent.count()));
        }
        return frames;
    }
    void frame() {
        Loop::pass();
        engine->update(1. / 60);
    }
    // Sets the characters in rows of ten, 110 apart, with 250 between rows: number 13 stands at x
    // 390, y 500. Returns the frames it took to load them.
    int gather(int count) {
        characters->setupGroup(*world, stage->add(make<Container>()));
        for (int i = 0; i < count; ++i)
            characters->createNpc(std::to_string(i), looks->randomLookData(),
                                  {.position = {60. + i % 10 * 110, 250. + i / 10 * 250}});
        return runUntil(characters->whenLoaded());
    }
    // Starts looping animations, and lets them run until every cache is warm.
    void animate() {
        constexpr Anim loops[] = {Anim::Stand, Anim::Walk, Anim::DanceMoves01, Anim::Run};
        size_t next = 0;
        for (const Ref<Entity>& character : characters->getCharactersInScene())
            CharUtils::setAnim(character, loops[next++ % std::size(loops)]);
        // The bool becomes the idle time in milliseconds: 1 after each of the first 59 frames,
        // then 0. The 600 frames are ten seconds of engine time.
        for (int i = 0; i < 600; ++i, Loop::idle(i < 60)) frame();
    }

    // Has to stay the first member: its initialiser also sets the global flag, so the stage, the
    // engine and the shell below are made with the new value.
    const bool wasMobile;
    Ref<Stage> stage = make<Stage>();
    Ref<Engine> engine = make<Engine>();
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<Group> world = make<Group>();
    Ref<CharacterGroup> characters = make<CharacterGroup>();
    Ref<PartDefaults> looks;
};

} // namespace

static void charactersUpdate(benchmark::State& state) {
    Crowd crowd(false);
    crowd.gather(20);
    crowd.animate();
    // Read after the warm-up, so loading isn't counted. The count belongs to this thread;
    // allocations on others don't show.
    const int64_t before = allocations();
    for (auto _ : state) crowd.engine->update(1. / 60);
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(charactersUpdate)->Unit(benchmark::kMicrosecond);

// A frame's update and painting, for a number of characters; 0 shows what the empty screen costs. Touch devices
// rasterise the parts.
static void charactersFrame(benchmark::State& state) {
    Crowd crowd(state.range(1));
    crowd.gather(static_cast<int>(state.range(0)));
    crowd.animate();
    Pixels screen(1138, 640);
    for (auto _ : state) {
        crowd.engine->update(1. / 60);
        crowd.stage->paint(screen);
    }
}
// Process time adds up the CPU time of all threads, so painting that is spread over several cores
// counts in full.
BENCHMARK(charactersFrame)
    ->ArgNames({"characters", "touch"})
    ->Args({0, 0})
    ->Args({20, 0})
    ->Args({20, 1})
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMicrosecond);

// The real time until twelve characters are ready, including the variant's files and the movement animations.
static void charactersLoad(benchmark::State& state) {
    for (auto _ : state) {
        // A new Crowd with new managers for each load. Its construction and destruction lie
        // outside the two clock readings.
        Crowd crowd(false);
        const auto start = std::chrono::steady_clock::now();
        state.counters["frames"] = crowd.gather(12);
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
}
BENCHMARK(charactersLoad)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
