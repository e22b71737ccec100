/*
 * Plays a space scene with one trickster in it: its attacks, its pause while the player listens,
 * its capture, and the glasses the player wears there. Hunt registers Burrow and writes the
 * trickster's place and line, but leaves enter to the tests, so that events can be stored before
 * the scene loads. Burrow sets the trickster up once it is loaded, and the tests then watch its
 * state, its hazard and the stored events while time runs.
 */
#include "game/components/hit/hits.h"
#include "game/dialog/Dialog.h"
#include "game/scenes/space/SpaceScene.h"
#include "game/util/SkinUtils.h"
#include "support/avatarLevel.h"

using namespace game;

namespace {

constexpr char TRICKSTER[] = "purple_trickster";

class Burrow : public game::space::SpaceScene {
public:
    using SpaceScene::randomTricksterAttacks, SpaceScene::setAttacking, SpaceScene::trickster;

    void loaded() override {
        SpaceScene::loaded();
        setUpTrickster(TRICKSTER);
    }

private:
    void addUI(Container*) override {}
};

struct Hunt : AvatarLevel {
    explicit Hunt(Device device = TOUCH) : AvatarLevel(device) {
        sceneClass = "game.scenes.test.level.Burrow";
        if (!classOf<Burrow>.data) ClassOf<Burrow>().named("game.scenes.test.level.Burrow").kind(Kind::Scene);
        file("npcs.xml", "<npcs><npc id='purple_trickster'><position><x>1100</x><y>600</y></position>"
                         "<skin><gender>male</gender><eyeState>open</eyeState></skin></npc></npcs>");
        file("dialog.xml",
             "<dialogs><npc id='purple_trickster'><statement id='caught'>Oh!</statement></npc></dialogs>");
    }
    Burrow& burrow() const { return static_cast<Burrow&>(*shell->currentScene()); }
    // Needs a trickster: after it has been caught and has left, there is none to ask.
    std::string tricksterState() const { return std::string(burrow().trickster->get<FSMControl>()->stateType()); }
    // Walks for a second towards a point 300 to the right. With the input locked, the player would
    // not get 50 further.
    bool isFree() {
        const double before = position().x;
        press({before + 300, ground});
        play(1);
        release();
        return position().x > before + 50;
    }
};

} // namespace

TEST_CASE("a trickster bumps into the player, runs off, and stops attacking when it is told to") {
    Hunt hunt;
    hunt.enter();
    hunt.burrow().randomTricksterAttacks();
    const auto state = [&](std::string_view wanted) {
        return [&hunt, wanted] { return hunt.tricksterState() == wanted; };
    };
    REQUIRE(hunt.within(40, state("attack")));
    REQUIRE(hunt.within(10, [&] { return hunt.state() == "hurt"; }));
    CHECK(hunt.within(1, state("retreat")));
    CHECK(hunt.within(3, [&] { return hunt.state() == "stand"; }));
    CHECK(hunt.isFree());

    hunt.burrow().setAttacking(false);
    CHECK_FALSE(hunt.within(20, state("attack")));
}

TEST_CASE("a trickster lets the player listen, and is dangerous again afterwards") {
    for (const bool foiled : {false, true}) {
        CAPTURE(foiled);
        Hunt hunt;
        if (foiled) hunt.shell->completeEvent("foiled_purple_trickster", "test");
        hunt.enter();
        hunt.burrow().randomTricksterAttacks();
        const auto isDangerous = [&] { return hunt.burrow().trickster->get<hit::Hazard>()->active; };
        REQUIRE(hunt.within(40, isDangerous));

        Dialog& speaker = *hunt.shell->player->getOrAdd<Dialog>();
        speaker.lineBegan();
        // Gives the trickster time to stop: its hazard was active a moment ago, and within would
        // be satisfied at once.
        hunt.play(0.1);
        CHECK_FALSE(hunt.within(20, isDangerous));
        speaker.lineEnded();
        CHECK(hunt.within(40, isDangerous));
    }
}

TEST_CASE("a trickster that is tapped in the air comes down, is caught, and leaves the player free") {
    Hunt hunt;
    hunt.shell->completeEvent("foiled_purple_trickster", "test");
    hunt.enter();
    for (int tap = 0; tap < 5; ++tap) {
        const Character& trickster = hunt.burrow().trickster;
        // Each round puts it back in the air, at rest, and taps it where it is 0.1 seconds later.
        // The later taps meet a trickster that has been tapped already, and must not upset its
        // capture.
        trickster.put({800, 150});
        trickster->get<Motion>()->zeroMotion();
        hunt.play(0.1);
        hunt.tap({trickster.x(), trickster.y()});
    }
    CHECK(hunt.tricksterState() == "fall");
    CHECK(hunt.shell->checkEvent("caught_purple_trickster")); // Also for whoever leaves now.
    REQUIRE(hunt.within(25, [&] { return !hunt.burrow().trickster; }));
    CHECK(hunt.shell->checkHasItem("space_trickster_list"));
    hunt.play(5);
    CHECK(hunt.isFree());

    // The stored capture keeps it away when the scene is entered again.
    hunt.enter();
    CHECK_FALSE(hunt.burrow().trickster);
}

TEST_CASE("the space glasses are worn in space only, and the player's own things come back") {
    Hunt hunt;
    hunt.enter();
    SkinUtils::setSkinPart(hunt.shell->player, SkinUtils::FACIAL, "beret");
    hunt.play(0.5);
    hunt.enter();
    CHECK(SkinUtils::hasSkinValue(hunt.shell->player, SkinUtils::FACIAL, "spaceglasses"));
    // The class named here is what the next enter loads, in this case a level outside space.
    hunt.sceneClass = "game.scenes.test.level.Level";
    hunt.enter();
    CHECK(SkinUtils::hasSkinValue(hunt.shell->player, SkinUtils::FACIAL, "beret"));
}
