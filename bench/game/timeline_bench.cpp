/*
 * Measures an engine update while 500 clips play. The SVG is read once and all clips are made from
 * that one definition, so neither parsing nor conversion is timed.
 */
#include "art-compiler/svg/svg.h"
#include "engine/ShellApi.h"
#include "engine/managers/GroupManager.h"
#include "game/util/TimelineUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/Stage.h"

#include <benchmark/benchmark.h>

using namespace game;

// One step of clips that play; the frame that shows them is painted elsewhere.
static void playingTimelines(benchmark::State& state) {
    Turn turn;
    // The motion changes the child's x over the 30 frames, so that a playing clip has something to
    // move.
    const SharedClip art =
        art::readSvg("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\" data-frames=\"30\">"
                     "<rect id=\"child\" width=\"5\" height=\"5\" data-motion=\"30: x 90\"/></svg>");
    const Ref<Engine> engine = make<Engine>();
    const Ref<ShellApi> shell = make<ShellApi>();
    const Ref<Group> scene = shell->addManager(make<GroupManager>(engine))->create<Group>();
    const Ref<Stage> stage = make<Stage>();
    for (int64_t i = 0; i < state.range(0); ++i)
        TimelineUtils::convertClip(stage->add(make<Clip>(art)), {.group = scene});
    for (auto _ : state) engine->update(1. / 32);
}
BENCHMARK(playingTimelines)->Arg(500)->Unit(benchmark::kMicrosecond);
