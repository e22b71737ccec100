/*
 * Checks how a clip of seven frames is turned into stored bitmaps, and how an entity then plays
 * them. The fixture draws the clip and advances the engine by hand, so nothing moves until step is
 * called. The first case looks at the bare sequence; the others follow the path from the clip to
 * the Bitmap that an entity shows.
 */
#include "game/creators/timeline/BitmapTimelineCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/managers/GroupManager.h"
#include "game/components/timeline/BitmapTimeline.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineMaster.h"
#include "support/drawn.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct Studio {
    Turn turn;
    Ref<Engine> engine = make<Engine>();
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<Group> scene = shell->addManager(make<GroupManager>(engine))->create<Group>();
    // Red, red, blue, red, the same further right, nothing, nothing.
    Ref<Clip> sheet = drawn(R"svg(<rect width="1" height="1"/><g id="lamp" transform="translate(30 40)">
        <g data-frame=""><rect width="10" height="8" fill="#ff0000"/></g>
        <g data-frame=""><rect width="10" height="8" fill="#ff0000"/></g>
        <g data-frame="blue"><rect width="10" height="8" fill="#0000ff"/></g>
        <g data-frame=""><rect width="10" height="8" fill="#ff0000"/></g>
        <g data-frame=""><rect x="5" width="10" height="8" fill="#ff0000"/></g>
        <g data-frame=""/><g data-frame="stop"/></g>)svg");
    Ref<Clip> lamp = sheet->child<Clip>("lamp");

    void step(int times) {
        for (; times; --times) engine->update(1. / 32);
    }
};

} // namespace

TEST_CASE_FIXTURE(Studio, "only bitmaps that differ from the previous frame are stored") {
    const Ref<BitmapSequence> sequence = BitmapTimelineCreator::createSequence(*lamp, true, 0.5);
    std::vector<int> keys;
    for (auto& key : sequence->frameData) keys.push_back(key.frame);
    // Frame 2 repeats the red of 1 and frame 7 the nothing of 6, so neither gets an entry; frame 5
    // does, because its picture lies further right.
    CHECK(keys == std::vector{1, 3, 4, 5, 6});
    // A frame without an entry is answered by the last one before it, 2 by 1 and 99 by 6; a frame
    // below the first gets the first.
    CHECK(sequence->getFrameData(2)->frame == 1);
    CHECK(sequence->getFrameData(0)->frame == 1);
    CHECK(sequence->getFrameData(99)->frame == 6);
    CHECK(sequence->frameData[0].data->width() == 5);
    // Entries 2 and 3 are frames 4 and 5: the same pixels at another x, so they share one surface.
    CHECK(sequence->frameData[3].data == sequence->frameData[2].data);
    CHECK(sequence->frameData[3].x == 5);
}

TEST_CASE_FIXTURE(Studio, "the bitmap replaces the clip, and stays on its first frame until played") {
    const Ref<Entity> entity = BitmapTimelineCreator::createBitmapTimeline(scene, lamp, {.quality = 0.5});
    const Ref<Container> holder = entity->get<Display>()->object<Container>();
    CHECK((holder->name() == "lamp" && sheet->indexOf(holder) == 1 && !lamp->parent()));
    CHECK(entity->get<Spatial>()->position() == Point{30, 40});
    const Ref<Bitmap> shown = entity->get<BitmapTimeline>()->bitmap;
    const auto color = [&] { return shown->surface()->pixel(1, 1); };
    // Half the quality means half the pixels, which the scale of 1 / 0.5 makes up for.
    CHECK(shown->scaleX() == 2);
    step(3);
    CHECK(color() == 0xFF0000);
    entity->get<Timeline>()->gotoAndStop("blue");
    step(1);
    CHECK(color() == 0x0000FF);
    entity->get<Timeline>()->play();
    step(3);
    CHECK((color() == 0xFF0000 && shown->x() == 5));
    step(9);
    CHECK(entity->get<BitmapTimeline>()->frame == 7);

    SUBCASE("another entity shares the sequence, even after the first is removed") {
        const Ref<Clip> other = film(3);
        // No quality is passed here, so the scale of 2 checked below has to come with the borrowed
        // sequence. Without the swap the clip stays in its parent.
        const Ref<Entity> second = BitmapTimelineCreator::createBitmapTimeline(
            scene, other, {.sequence = entity->get<BitmapSequence>(), .swap = false});
        CHECK(other->parent());
        scene->removeEntity(entity);
        step(1);
        CHECK(second->get<BitmapTimeline>()->bitmap->surface()->pixel(1, 1) == 0xFF0000);
        CHECK(second->get<BitmapTimeline>()->bitmap->scaleX() == 2);
    }
}

TEST_CASE_FIXTURE(Studio, "an entity that runs at a rate of its own keeps it") {
    const Ref<Entity> entity = make<Entity>();
    entity->add<TimelineMasterVariable>(12);
    // TimelineMasterVariable already sets the rate, so the conversion must not add a
    // TimelineMaster beside it.
    BitmapTimelineCreator::convertToBitmapTimeline(entity, {.clip = lamp});
    CHECK_FALSE(entity->has<TimelineMaster>());
}
