/*
 * Checks how a group of scene characters is built from npc records, loaded, changed by events and
 * removed. The first case parses records alone; the others run a game through the CharacterGame
 * fixture, whose populate() takes the records and, given true, is followed by reads of the player.
 * Loading and changes take frames, so a case gets a Done from a call and passes it to finish()
 * before it looks at the result. Characters are then read back by id, and their parts through
 * shown() and CharUtils.
 */
#include "engine/components/Edge.h"
#include "engine/components/Sleep.h"
#include "game/components/character/BitmapCharacter.h"
#include "game/components/character/Creature.h"
#include "game/components/character/Npc.h"
#include "game/components/motion/Spring.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/character/NpcParser.h"
#include "game/systems/entity/SleepSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/TribeUtils.h"
#include "platform/base/census.h"
#include "support/characterGame.h"

#include <doctest/doctest.h>

using namespace game;

TEST_CASE("an event's record takes what it lacks from the default one, except the direction") {
    const auto npcs = NpcParser::parse(Xml::read(R"(<npcs>
        <npc id="a"><position><x>5</x><y>6</y></position><direction>right</direction><scale>0.5</scale>
            <skin><hair>4</hair><shirt>5</shirt></skin></npc>
        <npc id="a" event="later"><scale>0</scale><skin><shirt>6</shirt></skin></npc>
        <npc id="broken"><skin random="true"><gender>boy</gender></skin></npc>
        <npc id="b"><skin random="true"><gender>female</gender><item>cup</item></skin></npc></npcs>)"),
                                       *make<PartDefaults>());
    // Both records of "a" share one entry and "b" is the second, so the record with the gender
    // "boy" is left out without spoiling its neighbours.
    CHECK(npcs.size() == 2);
    const Ref<CharacterData> later = npcs["a"]->getCharData("later");
    CHECK(later->position == Point{5, 6});
    // The event's own scale of 0 counts as lacking, so the default record's 0.5 is used.
    CHECK(later->scale == 0.5);
    CHECK(later->direction == "left");
    CHECK(later->look.getValue("hair") == Value("4"));
    CHECK(later->look.getValue("shirt") == Value("6"));
    CHECK(npcs["b"]->getCharData("default")->look.lookAspects().size() == 11);
}

TEST_CASE_FIXTURE(CharacterGame, "characters of every variant and type are whole when the group has loaded") {
    populate(R"(<npc id="human"><position><x>500</x><y>800</y></position><direction>right</direction></npc>
        <npc id="dog" variant="creature"/><npc id="head" variant="head" type="dummy"/>
        <npc id="model" variant="mannequin" type="portrait"/>)",
             true);
    CHECK(shell->player == Ref<Entity>(character("player").operator->()));
    // The player and the four records make five characters, yet only four count as being in the
    // scene.
    CHECK(characters->getCharactersInScene().size() == 4);

    const Character human = character("human");
    // The character stands 36 above the y of its record: 800 - 36 = 764.
    CHECK(human.y() == doctest::Approx(764));
    // Art faces left when its scale is positive, so a character that faces right has a negative
    // scaleX.
    CHECK(human->get<Spatial>()->scaleX == doctest::Approx(-0.36));
    const Ref<Entity> hair = CharUtils::getJoint(human, "hair");
    // The tolerance is relative: at a y of -50 it is 0.05 * (1 + 50) = 2.55, which leaves room for
    // a spring that still swings a little.
    CHECK(hair->get<Spatial>()->position().y == doctest::Approx(hair->get<Spring>()->restingPoint().y).epsilon(0.05));
    CHECK(hair->get<Spatial>()->y < -50);
    CHECK_FALSE(character("dog")->get<RigCharacter>()->costumizable);
    CHECK_FALSE(character("head")->has<Npc>());
    steps(10);
    // The portrait's timeline stays on its first frame during the ten steps in which the human's
    // moves on.
    CHECK(character("model")->get<Timeline>()->currentIndex == 0);
    CHECK(human->get<Timeline>()->currentIndex > 0);
}

TEST_CASE_FIXTURE(CharacterGame, "the group finishes loading, whatever goes wrong") {
    SUBCASE("no characters") { populate(""); }
    SUBCASE("missing variant, clip and parts") {
        populate(R"(<npc id="a" variant="dragon"/><npc id="b"><bitmap>none.swf</bitmap></npc><npc id="c" event="never"/>
            <npc id="d"><skin><hair>x</hair><hands>y</hands><eyeState>z</eyeState><gender>w</gender></skin></npc>)");
        // Requests to a character whose variant is missing, or to an id that no record has, must
        // still end; otherwise a scene that waits for them would hang.
        finish(character("a").animate(Anim::Wave));
        finish(character("nobody").walkTo({1, 1}));
        CHECK(shown(character("d"), "hair") == "1");
    }
    SUBCASE("a character is removed while it loads") {
        const Done loaded = characters->setupGroup(*world, floor);
        // Removes the character after 0 to 7 frames, so that the removal falls into different
        // stages of loading. The Done is taken before the removal and has to end without the
        // character.
        for (int delay = 0; delay < 8; ++delay) {
            const Ref<Entity> npc = characters->createNpc("a", {});
            const Done all = characters->whenLoaded();
            frames(delay);
            world->removeEntity(npc);
            finish(all);
        }
        CHECK(floor->numChildren() == 0);
    }
}

TEST_CASE_FIXTURE(CharacterGame, "characters follow the island's events") {
    // The event is completed before the group is populated, so its record already applies at
    // loading and the shirt is 4, not 3.
    shell->completeEvent("earlier");
    populate(R"(<npc id="rita"><direction>right</direction><skin><shirt>3</shirt></skin></npc>
        <npc id="rita" event="earlier"><direction>right</direction><skin><shirt>4</shirt></skin></npc>
        <npc id="rita" event="party"><direction>right</direction><skin><facial>crown</facial></skin></npc>
        <npc id="guest" event="party"/>)");
    CHECK(shown(character("rita"), "shirt") == "4");
    // Its only record belongs to an event that has not happened, so the character can be found but
    // has no skin yet.
    CHECK_FALSE(character("guest")->has<Skin>());

    // The wait is requested before the event is triggered, so that it covers the update which the
    // event starts.
    const Done updated = characters->whenUpdatedByEvent("party");
    shell->triggerEvent("party");
    finish(updated);
    CHECK(shown(character("rita"), "facial") == "crown");
    CHECK(character("rita")->get<Spatial>()->scaleX < 0);
    CHECK(shown(character("guest"), "hair") == "1");
}

TEST_CASE_FIXTURE(CharacterGame,
                  "an event leaves a character where the scene has moved it, unless its record says more") {
    populate(R"(<npc id="rita"><position><x>100</x><y>500</y></position><range><x>50</x><y>0</y></range></npc>
        <npc id="rita" event="sad"><skin><mouth>sad</mouth></skin></npc>
        <npc id="rita" event="home"><position><x>300</x><y>500</y></position><direction>left</direction></npc>)");
    const Character rita = character("rita");
    // Triggers an event, waits for the update and returns the rounded x together with the facing,
    // so that one comparison covers both. A positive scaleX means left and gives -1, a negative
    // one gives 1 for right.
    const auto after = [&](const char* event) {
        const Done updated = characters->whenUpdatedByEvent(event);
        shell->triggerEvent(event);
        finish(updated);
        return Point{std::round(rita.x()), rita->get<Spatial>()->scaleX > 0 ? -1. : 1.};
    };
    // Moves, turns and resizes the character away from its record, so that a return to the
    // recorded values would show in the checks below.
    rita.standAt({900, 500});
    rita.face(Facing::Right);
    CharUtils::setScale(rita, 0.7);
    // This record has only a skin, so the place, facing and scale set by the scene remain; the
    // record for "home" names a position and a direction, and both are taken.
    CHECK(after("sad") == Point{900, 1});
    CHECK(shown(rita, "mouth") == "sad");
    CHECK(rita->get<Spatial>()->scale() == doctest::Approx(0.7));
    CHECK(after("home") == Point{300, -1});
}

TEST_CASE_FIXTURE(CharacterGame, "a sleeping character does what a scene waits for, and sleeps again") {
    // The local variable hides the fixture's function of the same name, even in its own
    // initialiser, hence the explicit this.
    const Character rita = this->rita();
    world->addSystem<SleepSystem>();
    EntityUtils::setSleep(rita, true);
    frames(10);
    // Without a part that really sleeps, the changes below would prove nothing, so the case stops
    // here if it is awake.
    REQUIRE(CharUtils::getPart(rita, "eyes")->isSleeping());
    finish(rita.wear("gender", "female"));
    finish(rita.wear("hair", "7"));
    CHECK(shown(rita, "hair") == "7");
}

TEST_CASE_FIXTURE(CharacterGame, "a clip character stands at its position and faces its direction") {
    // The directory has to exist first, as copying a single file does not create it. A hair file
    // serves as the clip.
    std::filesystem::create_directories(content / "assets/npcs");
    std::filesystem::copy(content / "assets/entity/character/hair/1.swf", content / "assets/npcs/bush.swf");
    populate(
        R"(<npc id="bush"><bitmap>bush.swf</bitmap><direction>right</direction><position><x>50</x><y>60</y></position></npc>
        <npc id="voice"><bitmap>Blank.swf</bitmap></npc>)");
    frame();
    const Ref<DisplayObject> art = character("bush")->get<Display>()->displayObject;
    CHECK(art->position() == Point{50, 60});
    CHECK(art->scaleX() == -1);
    CHECK(character("bush")->get<Edge>()->rectangle.width > 50);
    // The blank clip has a display object on the floor, too.
    CHECK(floor->numChildren() == 2);
}

TEST_CASE_FIXTURE(CharacterGame, "the player's tribe is stored, and shown by a tribe part") {
    // The tribe is stored before the player is populated, and the part that is put on later picks
    // its frame by it.
    TribeUtils::setPlayerTribe(TribeUtils::NIGHT, *shell);
    CHECK(shell->getUserField(TribeUtils::TRIBE_FIELD) == Value(4006));
    populate("", true);
    finish(character("player").wear("overshirt", "tribe"));
    frame();
    CHECK(EntityUtils::getDisplayObject(CharUtils::getPart(shell->player, "overshirt"))
              ->child<Clip>("active_obj")
              ->currentFrame() == 6);
}

TEST_CASE_FIXTURE(CharacterGame, "a removed character leaves no objects behind") {
    // Creates, dresses and removes one character. The local references end with the call, so they
    // cannot keep objects alive during the count.
    const auto visit = [&] {
        const Ref<Entity> npc = characters->createNpc("a", {});
        finish(characters->whenLoaded());
        finish(Character(npc).wear("hair", "3"));
        world->removeEntity(npc);
    };
    populate("");
    // The first visit is not measured: whatever is created once and kept for later use exists
    // after it, so the second visit has to end with exactly the same count.
    visit();
    frames(3);
    const auto liveObjects = [] {
        int live = 0;
        for (const ClassCount& count : census()) live += count.live;
        return live;
    };
    const int before = liveObjects();
    visit();
    frames(3);
    CHECK(liveObjects() == before);
}
