// The effects and the rarer kinds of hit in a real scene, with the avatar and a camera that moves.
#include "engine/util/PerformanceUtils.h"
#include "game/components/Emitter.h"
#include "game/components/Reflection.h"
#include "game/components/input/Input.h"
#include "game/components/motion/FollowClipInTimeline.h"
#include "game/components/motion/Looper.h"
#include "game/components/motion/StretchSquash.h"
#include "game/creators/motion/SceneObjectCreator.h"
#include "game/effects/Snow.h"
#include "game/scene/sceneEffects.h"
#include "game/util/EmitterCreator.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Bitmap.h"
#include "support/avatarLevel.h"

#include <cmath>
#include <utility>

using namespace game;

namespace {

// Returns the y, in the hit layer, of the lowest point of an entity's collision box as it is drawn.
double drawnFeet(const Ref<Entity>& entity) {
    // The box is measured without scale, so its bottom is scaled here. With a bottom of 50 and a
    // scaleY of 0.2, the feet are 10 below the y of the art.
    const DisplayObject& art = *entity->get<Display>()->displayObject;
    return art.y() + entity->get<Edge>()->unscaled.bottom() * art.scaleY();
}

} // namespace

TEST_CASE("a squashed avatar keeps its feet on the floor, and comes back exactly") {
    AvatarLevel level;
    level.enter();
    const Ref<Entity> player = level.shell->player;
    const Ref<StretchSquash> morph = MotionUtils::addStretchSquash(player, level.scene());
    morph->scalePercent = 0.2, morph->inverseRate = 0.5;
    SUBCASE("while its motion runs") {}
    // With the motion paused, the morph has to keep the feet on the floor without its help.
    SUBCASE("while it is held still") { player->get<Motion>()->pause = true; }
    // Forgets the states from entering the scene, so the last check sees only those visited during
    // the morph. A single "stand" means that the avatar never started to fall.
    level.visited.clear();
    morph->squash();
    // The wait has to outlast the morph, because original() is dropped while one is still running.
    level.play(1.5);
    CHECK(std::abs(drawnFeet(player) - level.ground) < 0.01);
    morph->original();
    level.play(1.5);
    CHECK(std::abs(drawnFeet(player) - level.ground) < 0.01);
    CHECK(level.visited == std::vector<std::string>{"stand"});
}

TEST_CASE("a reflective hit mirrors the avatar where it stands, and a looper waits unseen") {
    AvatarLevel level;
    // The quality level is global and is needed only while the scene is built, so it is put back
    // right after enter.
    const int quality = std::exchange(PerformanceUtils::qualityLevel, 60);
    level.file("hits.xml", "<hits><hit id='pond'><c type='reflective'><alpha>0.5</alpha><surface>1</surface>"
                           "<type>default</type></c></hit></hits>");
    // The pond spans x 300 to 700 and y 600 to 700 in the scene, since its width of 200 is doubled
    // by the scale.
    level.enter("<g id='pond' transform='translate(500 650) scale(2 1)'><rect x='-100' y='-50' width='200' "
                "height='100' fill='#08f'/></g>" +
                hitClip("looper1", 700, 400, 50, 50));
    PerformanceUtils::qualityLevel = quality;
    level.shell->player->add<Reflection>();
    level.play(0.1);
    const Bitmap& pond = *level.scene()->getEntityById("pond")->get<Display>()->object<Bitmap>();
    // Goes from the scene to the stage and from there to the pond's own pixels, so the camera and
    // the pond's scale are both taken into account.
    const auto shows = [&](Point point) {
        const Point pixel = pond.fromStage(level.shell->sceneToStage(point));
        return pond.surface()->pixel32(toInt(pixel.x), toInt(pixel.y)) != 0;
    };
    CHECK(pond.alpha() == doctest::Approx(0.5));
    CHECK(shows({500, 680}));
    // This point is inside the pond too, but 100 beside the mirror image, so it must stay empty. A
    // reflection stretched over the whole pond would fail here.
    CHECK_FALSE(shows({600, 680}));

    const Ref<Entity> looper = level.scene()->getEntityById("looper1");
    CHECK(looper->has<Looper>());
    CHECK(looper->isSleeping());
    CHECK_FALSE(looper->get<Display>()->displayObject->visible());
}

TEST_CASE("scene-wide particles and a follower of a nested clip stay in place while the camera moves") {
    AvatarLevel level;
    level.enter("<g id='machine' transform='translate(800 300)'>" + hitClip("seat", 40, 10, 20, 20) + "</g>" +
                redArea(0, 0, 10, 10));
    const auto snow = preset<Snow>(make<BlastCounter>(1), Rectangle{400, 100, 10, 10});
    EmitterCreator::createSceneWide(level.scene(), snow);
    // Gives out the single flake and stops it at once, so that it can't drift by itself during the
    // walk.
    snow->start(), snow->pause();
    // Clears the start request on the component, so that no later frame sets the paused snow going
    // again.
    level.scene()->getEntityById("emitter")->get<Emitter>()->start = false;
    // The particle's position is read as global and turned into a place in the scene, which must
    // stay the same when the camera moves.
    const auto flake = [&] { return level.shell->globalToScene(snow->particles()[0].position); };
    const Point before = flake(), corner = level.shell->globalToScene(Point{});
    REQUIRE(level.ends(level.player().walkTo(Point{1200, level.ground})));
    // Makes sure that the camera really has moved. Without this the next check would pass even for
    // a flake that is fixed to the view.
    CHECK(level.shell->globalToScene(Point{}).x > corner.x + 300);
    CHECK((flake() - before).length() < 0.01);

    FollowClipInTimeline follow(level.scene()->hitContainer()->child<Clip>("machine")->getChildByName("seat"));
    follow.offSetClipByParents();
    // The offset is that of the parent, (800, 300). The seat's own place at (40, 10) is not part
    // of it.
    CHECK(follow.offSet == Point{800, 300});
}

TEST_CASE("the avatar stands on a box in a scene that has no other platform") {
    AvatarLevel level;
    level.enter(hitClip("crate", 700, 550, 104, 104));
    SceneObjectCreator::createBox(
        level.scene()->hitContainer()->getChildByName("crate"), level.scene(),
        {.bounds = Rectangle{0, 0, 2000, level.ground}, .colliders = SceneObjectCreator::colliders<PlatformCollider>});
    // The avatar is dropped over the middle of the crate. The crate is 104 high around y 550, so
    // its top starts at 498, and the feet have to come to rest near there.
    level.shell->player->get<Spatial>()->setPosition({700, 300});
    level.play(3);
    CHECK(std::abs(drawnFeet(level.shell->player) - 500) < 3);
}

TEST_CASE("a wire catches the falling avatar from any height, and throws it back") {
    AvatarLevel level;
    level.file("hits.xml", "<hits><hit id='rope'><c type='wireBounce'><hitChild>line</hitChild><radius>100</radius>"
                           "</c></hit></hits>");
    level.enter("<g id='rope' transform='translate(700 400)'><g id='line'/></g>");
    const Ref<Entity> player = level.shell->player;
    // The steps of 23 give 13 heights from 60 to 336. The avatar meets the wire at a different
    // speed each time, so a fast fall that slips through between two frames would show up.
    for (double height = 60; height < 340; height += 23) {
        CAPTURE(height);
        player->get<Spatial>()->setPosition({700, height});
        CHECK(level.within(1, [&] { return player->get<BounceWireCollider>()->colliding; }));
        // Both must be true at the same moment: moving upwards, with the feet above the wire at y
        // 400.
        CHECK(level.within(1, [&] { return level.velocity().y < 0 && drawnFeet(player) < 400; }));
        // Parks the avatar 200 to the side of the wire and waits, so that the speed of one throw
        // doesn't carry over into the next fall.
        player->get<Spatial>()->setPosition({500, 560});
        level.play(2);
    }
}

TEST_CASE("a scene change during a drag leaves the next scene free") {
    AvatarLevel level;
    const std::string board =
        "<g id='board'>" + hitClip("drag1", 300, 300, 60, 60) + hitClip("drop1", 700, 300, 90, 90) + "</g>";
    level.enter(board);
    // Only a weak pointer is kept, so the test doesn't prolong the puzzle's life and can see below
    // that it has gone with its scene.
    const Weak<DragDropGroup> puzzle =
        dragAndDrop(clip(level.scene(), level.scene()->hitContainer(), "board"), {}).get();
    level.play(0.1);
    level.press({300, 300});
    level.play(0.1);
    REQUIRE(puzzle->dragging);
    SUBCASE("while the piece is held") {}
    SUBCASE("while it flies back") { level.release(), level.play(0.1); }
    // In the first case the button is still down while the scene changes. Its release then reaches
    // a scene that never saw the press, and must not leave a lock there.
    level.enter(board);
    level.release();
    level.play(1);
    CHECK_FALSE(puzzle);
    CHECK_FALSE(SceneUtil::getInput(level.scene())->lockInput);
}

TEST_CASE("pieces of a scaled board in the scene vanish into two targets, and a reset brings all of them back") {
    AvatarLevel level;
    // The board's transform halves its places and moves them by (200, 100). The stack at (200,
    // 200) is therefore at (300, 200) in the scene, and the targets are at (600, 200) and (600,
    // 350).
    level.enter("<g id='board' transform='translate(200 100) scale(0.5)'>" + hitClip("drag1", 200, 200, 120, 120) +
                hitClip("drop1", 800, 200, 180, 180) + hitClip("drop1$2", 800, 500, 180, 180) + "</g>");
    const Ref<DragDropGroup> puzzle =
        dragAndDrop(clip(level.scene(), level.scene()->hitContainer(), "board"), {}, {.drags = 4, .drops = 2});
    for (const Ref<Entity>& drop : puzzle->dropList) drop->get<Drop>()->hideContents = true;
    const Ref<Entity> stack = puzzle->dragList[0];
    const Point start = level.position();
    for (int round = 0; round < 2; ++round) {
        // Each target holds two pieces, so the four drags fill both. The order also returns to the
        // first target after the second one is full.
        for (const double y : {200, 350, 350, 200}) {
            level.press({310, 210}), level.play(0.1);
            // The pointer works in stage coordinates, so the place in the scene has to be
            // converted first.
            level.pointer.move(level.shell->sceneToStage({600, y})), level.play(0.1);
            level.release(), level.play(0.7);
        }
        CHECK(puzzle->allDropsSatisfied());
        puzzle->resetDrops();
        level.play(2);
        CHECK(stack->get<Capacity>()->full());
        // The art is 120 wide at half scale, so it is 60 wide around (300, 200) and starts at
        // (270, 170). A piece that came back with the wrong scale or parent would change these
        // numbers.
        CHECK(stack->get<Display>()->displayObject->bounds(level.scene()->hitContainer()) ==
              Rectangle{270, 170, 60, 60});
    }
    // All this pressing and dragging must not have moved the position that was noted at the start.
    CHECK(level.position() == start);
}
