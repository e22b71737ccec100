/*
 * Checks how a look becomes visible parts and colours, and which changes reach the saved profile.
 * Two kinds of change run through the cases: wear() lasts until the part is taken off, while
 * SkinUtils::setSkinPart() also changes the permanent value, which is what gets saved for the
 * player. Both load files, so a case passes the Done to finish() before it reads art, tints or
 * components. The last cases cover rasterised parts on phones and the states of the eyes.
 */
#include "engine/components/Motion.h"
#include "engine/components/SpatialOffset.h"
#include "engine/util/ColorUtil.h"
#include "game/components/rig/DrawLimb.h"
#include "game/components/rig/PartLayer.h"
#include "game/components/rig/Rig.h"
#include "game/components/skin/ColorSet.h"
#include "game/components/skin/Eyes.h"
#include "game/components/skin/partBehaviours.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/character/LookConverter.h"
#include "game/data/profile/ProfileData.h"
#include "game/util/EntityUtils.h"
#include "support/characterGame.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// A listener that counts reports. The count is never reset, so expected values add up within a
// case, and the case holds the reference for as long as it listens.
struct LoadCounter : Object {
    int count = 0;
    void loaded() { ++count; }
};

// The path may lead through nested clips, with dots between the names, as in "content.eye1.pupil".
Ref<DisplayObject> clipIn(const Ref<Entity>& character, std::string_view part, std::string_view path) {
    return EntityUtils::getDisplayObject(CharUtils::getPart(character, part))->child<DisplayObject>(path);
}

// Parts are coloured through the offsets of their colour transform: 18, 52 and 86 give 0x123456.
Color tintOf(const DisplayObject& object) {
    const ColorTransform tint = object.colorTransform();
    return ColorUtil::rgbToHex(toUint(tint.redOffset), toUint(tint.greenOffset), toUint(tint.blueOffset));
}

} // namespace

TEST_CASE("a skin part keeps its worn and its permanent value apart") {
    const auto hair = make<SkinPart>("hair", "Braids");
    // Text values are stored in lower case.
    CHECK(hair->permanent() == Value("braids"));
    // False marks the value as worn only, so the permanent one stays "braids" and can be restored.
    hair->setValue("7", false);
    // "previous" and "default" are commands, not part names: the first leaves 7 in place, the
    // second goes back to the permanent value.
    hair->setValue("previous");
    CHECK(hair->value() == Value("7"));
    hair->setValue("default");
    CHECK(hair->value() == Value("braids"));
    // Removing drops the permanent value as well, which leaves the part's basic "1". Once locked,
    // the part ignores new values.
    hair->remove();
    CHECK(hair->value() == Value("1"));
    hair->lock = true;
    hair->setValue("empty");
    CHECK(hair->value() == Value("1"));

    const auto color = make<SkinPart>("hairColor", 0);
    color->setValue(0xFF0000, false);
    color->revertValue();
    CHECK(color->value() == Value(0)); // Black is a value.
}

TEST_CASE_FIXTURE(CharacterGame, "of many quick changes the last one is shown, in its colour, and reported once") {
    const Character rita = this->rita("<hairColor>0x123456</hairColor>");
    const Ref<SkinPart> hair = SkinUtils::getSkinPart(rita, "hair");
    // The loop below uses only 2 to 8, so 1 and 9 can come from nothing but the final change.
    for (const int last : {1, 9}) { // The first is the part that was shown at the start.
        for (int i = 0; i < 40; ++i) {
            hair->setValue(2 + i % 7);
            if (i % 5 == 0) hair->setValue("no_such_hair");
            // Waits for 0, 1 or 2 frames in turn, so that some changes replace one that is still
            // loading. In the last round i is 39 and there is no wait, so hair 6 may still be on
            // its way when the counter is added.
            frames(i % 3);
        }
        const auto counter = make<LoadCounter>();
        hair->loaded.add(counter.get(), &LoadCounter::loaded);
        finish(SkinUtils::setSkinPart(rita, "hair", last));
        // Gives files of earlier choices time to arrive late, which must neither change the part
        // nor cause a second report.
        frames(20);
        CHECK(shown(rita, "hair") == std::to_string(last));
        CHECK(hair->permanent().number() == last);
        CHECK(tintOf(*clipIn(rita, "hair", "hairShape")) == 0x123456);
        CHECK(counter->count == 1);
    }
}

TEST_CASE_FIXTURE(CharacterGame, "a part that cannot be loaded never damages the saved look") {
    LookData look;
    look.setValue("hair", "5");
    look.setValue("shirt", "3");
    shell->currentProfile()->look = LookConverter::playerLookFromLookData(look);
    // Hair 5 is saved but cannot be shown in any of the subcases, so the default takes its place
    // on screen, or "empty" where that is gone, too.
    std::string expected = "1";
    SUBCASE("missing data") { std::filesystem::remove(characterData("parts/hair/5.xml")); }
    SUBCASE("missing art") { std::filesystem::remove(content / "assets/entity/character/hair/5.swf"); }
    SUBCASE("an unknown component") {
        put(characterData("parts/hair/5.xml"), "<part><components><component class='no.Such'/></components></part>");
    }
    SUBCASE("the default is missing, too") {
        std::filesystem::remove_all(characterData("parts/hair"));
        expected = "empty";
    }
    populate("", true);
    const Character player = character("player");
    CHECK(shown(player, "hair") == expected);
    // The substitute is only shown. If it were saved, the player would lose the chosen hair for
    // good.
    CHECK(shell->currentProfile()->look->hair == "5");

    // With all hair data removed, 7 could not be worn either.
    if (expected != "empty") {
        finish(player.wear("hair", "7"));
        finish(player.takeOff("hair"));
        CHECK(shown(player, "hair") == expected);
    }

    finish(player.wear("shirt", "7"));
    // A lasting change that fails must alter neither side: the worn 7 stays visible and the
    // permanent 3 stays saved, which takeOff() then brings back.
    finish(SkinUtils::setSkinPart(player, "shirt", "../../../no_such_shirt"));
    CHECK(shown(player, "shirt") == "7");
    CHECK(shell->currentProfile()->look->shirt == "3");
    finish(player.takeOff("shirt"));
    CHECK(shown(player, "shirt") == "3");

    finish(SkinUtils::setSkinPart(player, "shirt", "4"));
    CHECK(shell->currentProfile()->look->shirt == "4");
    // Saving the shirt writes the look again, and the hair that could not be loaded must survive
    // this.
    CHECK(shell->currentProfile()->look->hair == "5");
}

TEST_CASE_FIXTURE(CharacterGame, "a lasting change made as the player leaves is saved with the rest of the look") {
    LookData look;
    look.setValue("hair", "5");
    look.setValue("facial", "sunglasses");
    shell->currentProfile()->look = LookConverter::playerLookFromLookData(look);
    populate("", true);
    const Character player = character("player");
    finish(player.wear("pack", "cape"));
    // Neither this change nor the next is waited for, and no frame runs before the player is
    // removed, so the removal itself has to bring them into the profile.
    SkinUtils::emptySkinPart(player, "facial");
    SkinUtils::setSkinPart(player, "skinColor", 0x804020);
    SUBCASE("with the scene") { world->remove(); }
    SUBCASE("alone") { world->removeEntity(player); }
    const LookData saved = LookConverter::lookDataFromPlayerLook(*shell->currentProfile()->look);
    CHECK(saved.getValue("facial") == Value("empty"));
    CHECK(saved.getValue("skinColor").number() == 0x804020);
    CHECK(saved.getValue("hair") == Value("5"));
    CHECK_FALSE(saved.getValue("pack") == Value("cape")); // It was worn in this scene only.
}

TEST_CASE_FIXTURE(CharacterGame, "a skin colour reaches all parts in one frame, and trousers give the legs back") {
    const Character rita = this->rita();
    const double trousers = CharUtils::getPartColor(rita, "leg1");
    SkinUtils::setSkinPart(rita, "skinColor", 0x804020);
    // A colour needs no file, so a single frame has to be enough.
    frame();
    CHECK(tintOf(*clipIn(rita, "headSkin", "colorFill")) == 0x804020);
    for (const char* part : {"hand1", "hand2", "arm1", "arm2"}) CHECK(CharUtils::getPartColor(rita, part) == 0x804020);
    // The trousers own the colour of the legs, so the skin colour must not show there until the
    // pants are empty.
    CHECK(CharUtils::getPartColor(rita, "leg1") == trousers);

    finish(rita.wear("pants", "empty"));
    CHECK(CharUtils::getPartColor(rita, "leg1") == 0x804020);
    // The limb is redrawn in a step. Its stroke has the adjusted colour from the ColorSet, not the
    // plain value.
    steps(1);
    const Ref<Entity> leg = CharUtils::getPart(rita, "leg2");
    CHECK(tintOf(*leg->get<DrawLimb>()->stroke) ==
          leg->get<ColorSet>()->getColorAspect("skinColor")->getAdjustedColor());
}

TEST_CASE_FIXTURE(CharacterGame, "a part that is chosen again after its file has arrived is shown") {
    const Character rita = this->rita();
    SkinUtils::setSkinPart(rita, "hair", "4");
    steps(1);
    SkinUtils::setSkinPart(rita, "hair", "5");
    const Done fileArrived = shell->loadFiles({"data/entity/character/parts/hair/4.xml"});
    // Runs the loop without the fixture's frame(), so that the file arrives while another hair is
    // chosen and before the part is asked for again.
    REQUIRE(waitUntil([&] { return Loop::pass(), fileArrived.isOver(); }, 20));
    finish(SkinUtils::setSkinPart(rita, "hair", "4"));
    CHECK(shown(rita, "hair") == "4");
}

TEST_CASE_FIXTURE(CharacterGame, "a lasting listener hears of each change of the look once") {
    const Character rita = this->rita();
    const auto counter = make<LoadCounter>();
    // Lets the report of the first loading pass before the listener is added, or it would be
    // counted as a change.
    frame();
    rita->get<Skin>()->lookLoadComplete.add(counter.get(), &LoadCounter::loaded);
    frames(5);
    CHECK(counter->count == 0);
    // This change is not waited for; together with the shirt it has to give one report. An empty
    // look changes nothing but is reported all the same, or its wait would never end.
    rita.wear("skinColor", 0x804020);
    finish(rita.wear("shirt", "7"));
    frames(5);
    CHECK(counter->count == 1);
    finish(rita.wear(LookData()));
    CHECK(counter->count == 2);
}

TEST_CASE_FIXTURE(CharacterGame, "a coat's sleeves cover those of a shirt that is put on later") {
    const Character rita = this->rita("<overshirt>labcoat</overshirt>");
    const double coat = CharUtils::getPartColor(rita, "arm1");
    finish(rita.wear("shirt", "5"));
    // The coat keeps the arms although the shirt was loaded after it. The sleeves of the shirt
    // show only when the coat is gone.
    CHECK(CharUtils::getPartColor(rita, "arm1") == coat);
    finish(rita.wear("overshirt", "empty"));
    CHECK(CharUtils::getPartColor(rita, "arm1") == CharUtils::getPartColor(rita, "shirt", "sleeveColor"));
}

TEST_CASE_FIXTURE(CharacterGame, "a part hides others for as long as any worn part says so") {
    put(characterData("parts/facial/hood.xml"), "<part><asset>none</asset><hide><part>hair</part></hide></part>");
    put(characterData("parts/marks/wig.xml"), "<part><asset>none</asset><hide><part>hair</part></hide></part>");
    const Character rita = this->rita("<facial>hood</facial><marks>wig</marks>");
    const Ref<Display> hair = CharUtils::getPart(rita, "hair")->get<Display>();
    // New hair is loaded while two parts hide it and must not make itself visible.
    finish(rita.wear("hair", "4"));
    CHECK_FALSE(hair->visible);
    finish(rita.wear("facial", "empty"));
    // The hood is gone, but the wig still hides the hair, so hiding has to be worked out from all
    // worn parts rather than undone with one of them.
    CHECK_FALSE(hair->visible);
    finish(rita.wear("marks", "empty"));
    CHECK(hair->visible);
}

TEST_CASE_FIXTURE(CharacterGame, "a part brings its behaviour, and takes it away again") {
    const Character rita = this->rita("<overshirt>badge</overshirt><overpants>tutu</overpants>");
    const Ref<Entity> badge = CharUtils::getPart(rita, "overshirt");
    rita.face(Facing::Right);
    rita->add<Motion>()->velocity = {-300, 0};
    steps(1);
    const auto inner = badge->get<FlipPart>()->instanceData->getInstanceFrom(badge->get<Display>()->displayObject);
    // Frame 2 is the side of the badge for a character that faces right.
    CHECK(dynamic_cast<Clip&>(*inner).currentFrame() == 2);
    // The tutu tilts against the movement by a hundredth of the speed here: -300 gives -3.
    CHECK(CharUtils::getPart(rita, "overpants")->get<SpatialAddition>()->rotation == doctest::Approx(-3));
    finish(rita.wear("overshirt", "empty"));
    // The entity of the part stays the same when its value changes, so the component must be taken
    // off explicitly.
    CHECK_FALSE(badge->has<FlipPart>());
}

TEST_CASE_FIXTURE(CharacterGame, "a part is restacked next to another") {
    const Character rita = this->rita();
    const auto indexOf = [&](const char* part) { return CharUtils::getPart(rita, part)->get<Display>()->getIndex(); };
    // False inserts the hair below the head. The display list is only reordered in the next frame,
    // and a lower index is drawn further back.
    CharUtils::getPartLayer(rita, "hair")->setInsert("headSkin", false);
    frame();
    CHECK(indexOf("hair") < indexOf("headSkin"));
}

TEST_CASE_FIXTURE(CharacterGame, "on a phone parts are rasterised, and still take colours and change") {
    // These settings are global. They must be changed before the character loads and are put back
    // at the end, as later cases share them.
    const auto system = std::exchange(AppConfig::mobileOS, AppConfig::ANDROID);
    AppConfig::loadMissingPartsFromServer = false;
    const Character rita = this->rita("<hairColor>0x123456</hairColor>");
    finish(rita.wear("mouth", "talk"));
    // The talking mouth is animated and keeps a timeline; the still one has none and becomes a
    // bitmap.
    CHECK(CharUtils::getPart(rita, "mouth")->has<Timeline>());
    finish(rita.wear("mouth", "2"));
    CHECK_FALSE(CharUtils::getPart(rita, "mouth")->has<Timeline>());
    CHECK(CharUtils::getPart(rita, "mouth")->get<Display>()->bitmapWrapper);
    CHECK(tintOf(*clipIn(rita, "hair", "hairShape")) == 0x123456);

    // Counted before the parts are drawn anew, to show that new art replaces the old instead of
    // being added beside it.
    const int children = EntityUtils::getDisplayObject(rita)->numChildren();
    floor->setScale(3); // Its bitmaps would look blurred now.
    CHECK(until([&] { return !CharUtils::getPart(rita, "mouth")->get<Display>()->bitmapWrapper; }));
    frames(3);
    CHECK(shown(rita, "mouth") == "2");
    CHECK(tintOf(*clipIn(rita, "hair", "hairShape")) == 0x123456);
    CHECK(EntityUtils::getDisplayObject(rita)->numChildren() == children);
    AppConfig::mobileOS = system;
    AppConfig::loadMissingPartsFromServer = true;
}

TEST_CASE_FIXTURE(CharacterGame, "eyes") {
    const Character rita = this->rita("<gender>female</gender><eyeState>open</eyeState>");
    const Ref<Eyes> eyes = CharUtils::getPart(rita, "eyes")->get<Eyes>();
    // Blinks come by chance, one in blinkChance, so this makes them too rare to disturb the states
    // that the subcases set.
    eyes->blinkChance = 1 << 30;
    steps(8);
    REQUIRE(eyes->state() == "open");

    SUBCASE("follow the look's gender and eye state") {
        CHECK(clipIn(rita, "eyes", "content.lashes")->visible());
        SkinUtils::setSkinPart(rita, "gender", "male");
        SkinUtils::setSkinPart(rita, "eyeState", "casual");
        steps(4);
        CHECK_FALSE(clipIn(rita, "eyes", "content.lashes")->visible());
        CHECK(eyes->state() == "casual");
    }
    SUBCASE("look at their target, whichever way the character faces") {
        const Ref<Container> target = floor->add(make<Container>());
        CharUtils::eyesFollowDisplay(rita, target);
        for (const Facing facing : {Facing::Left, Facing::Right})
            for (const double side : {-1, 1}) {
                rita.face(facing);
                // Puts the target at x 100 or 900. Multiplying the difference by side lets one
                // check serve both directions.
                target->setPosition({500 + side * 400, 430});
                steps(2);
                // Compares on the stage, because turning the character mirrors the coordinates
                // inside its clips.
                const auto stageX = [&](const char* path) { return clipIn(rita, "eyes", path)->toStage({0, 0}).x; };
                CHECK((stageX("content.eye1.pupil") - stageX("content.eye1.pupilGuide")) * side > 0);
            }
    }
    SUBCASE("blink and open again, also if they are locked meanwhile") {
        // A chance of one in one starts the blink in the next step, so the lock arrives while the
        // lids are moving. They must still close fully and open again.
        eyes->blinkChance = 1;
        steps(1);
        eyes->locked = true;
        steps(1);
        CHECK(eyes->lidPercent == 100);
        steps(20);
        CHECK(eyes->state() == "open");
        CHECK_FALSE(clipIn(rita, "eyes", "content.lids")->visible());
    }
    SUBCASE("open again after a blink, although an unknown state was asked for") {
        eyes->setState("sideways");
        steps(1);
        // The blink has to end with open lids although the state asked for before it does not
        // exist.
        eyes->setState(EyeState::BLINK);
        steps(10);
        CHECK_FALSE(clipIn(rita, "eyes", "content.lids")->visible());
    }
    SUBCASE("take the state that they were given while their character was frozen") {
        eyes->setState(EyeState::LAUGH);
        CharUtils::freeze(rita);
        SkinUtils::setEyeStates(rita, "default");
        // A frozen character keeps its eyes as they are; the new state is remembered and applied
        // when it is released.
        CHECK(eyes->state() == EyeState::LAUGH);
        CharUtils::freeze(rita, false);
        CHECK(eyes->state() == "open");
    }
    SUBCASE("open when talking begins while they are shut") {
        // A permanent state other than open shows that talking itself opens the lids.
        eyes->permanentState = EyeState::CASUAL;
        eyes->setState(EyeState::BLINK);
        steps(2);
        eyes->setState(EyeState::TALK);
        steps(1);
        CHECK(eyes->lidPercent < 50);
    }
    SUBCASE("return to their own state after talking that began in a blink") {
        eyes->setState(EyeState::BLINK);
        steps(2);
        // The state is stored during the blink, yet what comes back must be the open state from
        // before it, or the eyes would end up shut.
        eyes->previousStore();
        eyes->setState(EyeState::TALK);
        steps(10);
        eyes->previousApply();
        CHECK(eyes->state() == "open");
    }
}
