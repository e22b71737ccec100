/*
 * Times three paths of data: game profiles into bytes, the bytes back into objects, and a
 * generated XML scene into numbers. The two profile benchmarks share fourPlayers(), which
 * registers the class and fills the maps, and both go through a Value between objects and bytes.
 * The inputs are built outside the timed loops.
 */
#include "platform/data/classes.h"
#include "platform/data/records.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

using namespace platform;

namespace {
struct Player : Object {
    std::string login, scene;
    double age = 6, lastX = 0, lastY = 0;
    Map<std::vector<std::string>> events, items;
    Value fields;
};
// Pairs each member of Player with the name it is stored under; a member added to the struct needs
// an entry here as well.
void describe(ClassOf<Player>& c) {
    c.storedAs("bench.Player").field("login", &Player::login).field("scene", &Player::scene);
    c.field("age", &Player::age).field("lastX", &Player::lastX).field("lastY", &Player::lastY);
    c.field("events", &Player::events).field("items", &Player::items).field("fields", &Player::fields);
}

Map<Ref<Player>> fourPlayers() { // far into the game
    // Registered before the first Player is made. Each benchmark that calls this registers again.
    registerClasses<Player>();
    Map<Ref<Player>> players;
    for (int p = 0; p < 4; ++p) {
        auto player = make<Player>();
        // Six islands with 60 events, 20 items and 10 fields make 540 entries a player, 2,160 for
        // the four.
        for (int island = 0; island < 6; ++island) {
            const std::string name = fmt::format("island{}", island);
            for (int i = 0; i < 60; ++i) player->events[name].push_back(fmt::format("something_happened_{}", i));
            for (int i = 0; i < 20; ++i) player->items[name].push_back(fmt::format("item_{}", i));
            for (int i = 0; i < 10; ++i) player->fields[name][fmt::format("field{}", i)] = i;
        }
        players[fmt::format("player{}", p)] = player;
    }
    return players;
}

std::string sceneXml() {
    std::string text = "<scene>";
    for (int i = 0; i < 500; ++i)
        text += fmt::format("<layer id=\"layer{}\" rate=\"0.5\"><x>{}</x><y>20</y></layer>\n", i, i);
    return text + "</scene>";
}
} // namespace

static void storeProfiles(benchmark::State& state) {
    const auto players = fourPlayers();
    Value::Bytes bytes;
    // The conversion to a Value is timed together with the storing.
    for (auto _ : state) store(toValue(players), bytes);
    state.SetBytesProcessed(static_cast<int64_t>(bytes.size()) * state.iterations());
}
BENCHMARK(storeProfiles);

static void restoreProfiles(benchmark::State& state) {
    Value::Bytes bytes;
    store(toValue(fourPlayers()), bytes);
    for (auto _ : state) {
        // Outlives the restored map, which is a temporary of the next statement, so the release of
        // both belongs to the timed pass.
        Turn turn;
        benchmark::DoNotOptimize(fromValue<Map<Ref<Player>>>(restored(bytes)));
    }
}
BENCHMARK(restoreProfiles);

static void readScene(benchmark::State& state) {
    const std::string text = sceneXml();
    for (auto _ : state) {
        double sum = 0;
        // Parses the whole text anew in each pass. The 500 layers add up to 124,750 from x and 250
        // from the rates, 125,000 in all.
        for (const Xml& layer : Xml::read(text).children("layer"))
            sum += toNumber(layer.child("x").text()) + toNumber(layer.attribute("rate"));
        benchmark::DoNotOptimize(sum);
    }
    state.SetBytesProcessed(static_cast<int64_t>(text.size()) * state.iterations());
}
BENCHMARK(readScene);
