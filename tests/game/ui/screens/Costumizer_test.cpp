/*
 * Dresses an avatar in the costumizer and its closet and compares three places: the preview, the
 * avatar in the scene and the saved profile. FittingRoom saves a look, writes two characters and
 * enters the scene; its helpers then tap art and play long enough for the panels to move. Tapping
 * parts alters the preview, and the profile follows only after Accept. The closet helpers fill the
 * profile with numbered shirts, so that a row of models can be read as text.
 */
#include "game/components/ui/Button.h"
#include "game/data/character/LookConverter.h"
#include "game/data/profile/ProfileData.h"
#include "game/group/CharacterGroup.h"
#include "game/systems/animation/TimelineRigSystem.h"
#include "game/ui/costumizer/Closet.h"
#include "game/ui/costumizer/Costumizer.h"
#include "game/util/SkinUtils.h"
#include "platform/base/census.h"
#include "support/hudLevel.h"

#include <fmt/core.h>

using namespace game;

namespace {

// Adds a fixed skin and hair colour, so that a test names only the parts it cares about.
LookData lookFrom(const std::string& aspects) {
    return LookData(
        Xml::read("<look><skinColor>0xe0a370</skinColor><hairColor>0x5a3624</hairColor>" + aspects + "</look>"));
}

// A boy with a school bag, and a woman beside him. Another character is far off screen.
struct FittingRoom : HudLevel {
    // The saved look and the characters' file must exist before enter(), which is why it comes
    // last.
    explicit FittingRoom(Device device = TOUCH, Point window = {960, 640}) : HudLevel(device, window) {
        shell->saveLook(lookFrom("<gender>male</gender><hair>1</hair><shirt>1</shirt><pants>2</pants><mouth>1</mouth>"
                                 "<pack>schoolbag</pack>"));
        file("npcs.xml", "<npcs><npc id='rita'><position><x>700</x><y>600</y></position><skin><gender>female</gender>"
                         "<hair>2</hair><shirt>11</shirt><pants>3</pants><mouth>5</mouth><facial>crown</facial>"
                         "<item>flag</item></skin></npc>"
                         "<npc id='far'><position><x>1900</x><y>600</y></position></npc></npcs>");
        enter();
    }

    // Null while the costumizer is not open, which the tests use to see that it has closed; the
    // same goes for closet().
    Ref<Costumizer> screen() const { return group<Costumizer>(Costumizer::GROUP_ID); }
    Ref<Closet> closet() const { return group<Closet>(Closet::GROUP_ID); }
    Ref<Entity> entity(std::string_view id) const { return screen()->getEntityById(id); }
    // A missing object ends the test here instead of failing later. The time that follows lets the
    // animation set off by the tap finish, and a shorter one catches it halfway.
    void tapThen(const DisplayObject* object, double seconds = 1) {
        REQUIRE(object);
        tapOn(object);
        play(seconds);
    }
    void tapArt(std::string_view path) { tapThen(screen()->content->child<Clip>(path)); }
    // The art of a figure has one child for a part, named by its kind, so this taps the shirt
    // itself rather than the middle of the body.
    void tapPart(std::string_view figure, std::string_view kind) {
        tapThen(static_cast<Container*>(artOf(entity(figure)).get())->getChildByName(kind));
    }
    void open(CostumizerOptions options = {}) {
        hud()->openCostumizer(std::move(options));
        play(1.6);
    }
    void pickRita() {
        open();
        tapThen(artOf(entity("ritaSnapshot")));
    }

    // Reads the preview figure, which changes with every accepted tap on a part, while saved()
    // reads the profile.
    std::string worn(std::string_view kind) const {
        return SkinUtils::getLookAspect(entity("playerDummy"), kind, false).text();
    }
    std::string saved(std::string_view kind) const {
        return LookConverter::lookDataFromPlayerLook(*shell->currentProfile()->look).getValue(kind).text();
    }
    // Names the visible slots in the fixed order of the list, not in their order on screen, with a
    // space after each. A single shirt gives "shirt ".
    std::string offered() const {
        std::string kinds;
        for (const std::string kind : {"pack", "hair", "item", "shirt", "overshirt", "pants", "facial", "mouth"})
            if (artOf(entity(kind + "Slot"))->visible()) kinds += kind + ' ';
        return kinds;
    }

    // Keeps looks with the shirts 1, 2 and so on, and opens the closet.
    void openCloset(int looks) {
        LookData look = *SkinUtils::getLook(shell->player);
        // Counts down because the look saved last stands first in the closet. With 3 looks, the
        // shirts are saved as 3, 2, 1 and then shown as 1, 2, 3.
        for (int i = looks; i > 0; --i) {
            // Shirts stop at 18, so among 30 looks the last thirteen wear the same one. Rows are
            // only telling among the first 18.
            look.setValue("shirt", std::min(i, 18));
            shell->saveLookToCloset(look);
        }
        open({.skipNPCCheck = true});
        tapArt("panel_R.closet");
        play(0.5);
    }
    void tapInCloset(std::string_view name) { tapThen(closet()->screen->getChildByName(name), 0.8); }
    // Lists the shirts in the closet's three places, with "-" for an empty one.
    std::string row() const {
        std::string shirts[] = {"-", "-", "-"};
        for (int i = 1; i <= 4; ++i) {
            const Ref<Entity> model = closet()->getEntityById("closetModel" + std::to_string(i));
            // Places are 300 apart around the middle of the viewport. In one 960 wide, a model at
            // x 180 gives -1 + 1 = 0, one at 480 gives 1 and one at 780 gives 2.
            const long place = std::lround((artOf(model)->x() - shell->viewportWidth / 2) / 300) + 1;
            // There are four models for three places, so the spare one is either hidden or outside
            // the range and is passed over.
            if (artOf(model)->visible() && place >= 0 && place < 3)
                shirts[place] = SkinUtils::getLookAspect(model, "shirt").text();
        }
        return shirts[0] + ' ' + shirts[1] + ' ' + shirts[2];
    }
    void deleteLook() {
        tapInCloset("trashcan");
        // The trashcan first asks, and its question is the closet's newest child, so this works
        // only right after that tap.
        tapThen(static_cast<Popup&>(*closet()->children().back()).screen->getChildByName("okButton"), 0.5);
    }
};

} // namespace

TEST_CASE("the costumizer takes parts from a character on screen, and only Accept changes the avatar") {
    // The two rounds also differ in device and window shape, so the layout is tried both wide with
    // touch and narrow with a mouse.
    for (const bool accept : {false, true}) {
        FittingRoom room(accept ? HudLevel::TOUCH : HudLevel::MOUSE, accept ? Point{1680, 720} : Point{1024, 768});
        room.open();
        room.picture(fmt::format("costumizer-target-{}", accept));
        // The character at x 1900 is outside the view in both windows and gets no snapshot to
        // pick.
        CHECK_FALSE(room.entity("farSnapshot"));
        room.tapThen(room.artOf(room.entity("ritaSnapshot")));
        CHECK(room.offered() == "hair shirt facial mouth "); // Neither her skirt nor what she holds.

        room.tapPart("modelDummy", "shirt");
        CHECK(room.worn("shirt") == "11");
        // Tapping a borrowed part on the avatar gives back the avatar's own. The second tap finds
        // the own shirt already there and must change nothing.
        room.tapPart("playerDummy", "shirt");
        CHECK(room.worn("shirt") == "1");
        room.tapPart("playerDummy", "shirt");
        CHECK(room.worn("shirt") == "1");

        room.tapArt("panel_L.tray_button");
        // A slot is a switch: the first tap puts the part on and the next takes it off.
        for (const char* slot : {"shirtSlot", "mouthSlot", "facialSlot"}) room.tapThen(room.artOf(room.entity(slot)));
        room.picture(fmt::format("costumizer-tray-{}", accept));
        CHECK(room.entity("facialSlot")->get<Button>()->isSelected());
        room.tapThen(room.artOf(room.entity("facialSlot")));
        // The avatar had nothing of this kind, so going back to its own means "empty".
        CHECK(room.worn("facial") == "empty");
        CHECK_FALSE(room.entity("facialSlot")->get<Button>()->isSelected());
        // So far only the preview has changed.
        CHECK(room.saved("shirt") == "1");

        room.tapArt(accept ? "panel_Top.acceptBtn" : "panel_Top.cancelBtn");
        CHECK_FALSE(room.screen());
        // Leaving must undo what opening did to the scene, whichever button was used; otherwise
        // its characters would stand still.
        CHECK_FALSE(room.scene()->paused());
        CHECK_FALSE(room.scene()->getSystem<TimelineRigSystem>()->suspended);
        CHECK(room.saved("shirt") == (accept ? "11" : "1"));
        CHECK(room.saved("mouth") == (accept ? "5" : "1"));
        CHECK(SkinUtils::hasSkinValue(room.shell->player, "shirt", accept ? 11 : 1));
    }
}

TEST_CASE("a costume of the player's own offers every part, and the avatar's accessories can be taken off") {
    FittingRoom room;
    room.open(
        {.look = lookFrom("<item>flag</item><facial>pirate</facial><pack>schoolbag</pack><overshirt>pirate</overshirt>"
                          "<overpants>pirate</overpants><marks>freckles</marks>"),
         .ownedLook = true});
    // For a look the player owns, the item and the pants are offered too, which were held back for
    // rita.
    CHECK(room.offered() == "pack hair item shirt overshirt pants facial mouth ");
    room.tapArt("panel_L.tray_button");
    room.picture("costumizer-costume");
    // With eight slots the tray is at its longest, and the last one must still lie within the
    // window, which is 960 wide.
    CHECK(room.artOf(room.entity("mouthSlot"))->stageBounds().center().x < 920);
    // The costume's pack is the one the avatar already wears, so this tap takes it off.
    room.tapThen(room.artOf(room.entity("packSlot")));
    room.tapArt("panel_Top.acceptBtn");
    CHECK(room.saved("pack") == "empty");
}

TEST_CASE("what a scene makes the avatar wear outlasts a change of other clothes") {
    FittingRoom room;
    // Not permanent: the avatar in the scene loses its pack, but the profile still says
    // "schoolbag".
    SkinUtils::setSkinPart(room.shell->player, "pack", "empty", {.permanent = false});
    room.pickRita();
    room.tapPart("modelDummy", "shirt");
    room.tapArt("panel_Top.acceptBtn");
    CHECK(SkinUtils::hasSkinValue(room.shell->player, "shirt", 11));
    // Accept must neither put the saved pack back on the avatar nor write the scene's "empty" to
    // the profile.
    CHECK(SkinUtils::hasSkinValue(room.shell->player, "pack", "empty"));
    CHECK(room.saved("pack") == "schoolbag");
}

TEST_CASE("the costumizer's panels come back however a pick ends, and nothing outlives it") {
    FittingRoom room;
    room.open();
    // Closes while the costumizer has only just opened; the second that follows would bring out
    // anything that still ran for it.
    room.tapThen(room.artOf(room.entity("closeButton")), 0.1);
    CHECK_FALSE(room.screen());
    room.play(1);

    // A visit selects a look in the closet, so there must be one.
    room.shell->saveLookToCloset(*SkinUtils::getLook(room.shell->player));
    // Makes one full tour and returns the number of live objects by class name. It breaks off a
    // pick with the close button, starts another before the panels have settled, and finishes that
    // one.
    const auto visit = [&] {
        room.pickRita();
        room.tapArt("panel_L.target");
        // During a pick this button ends only the pick; the costumizer stays open.
        room.tapThen(room.artOf(room.entity("closeButton")));
        room.tapThen(room.screen()->content->child<Clip>("panel_L.target"), 0.45); // They are still sliding out.
        room.tapThen(room.artOf(room.entity("ritaSnapshot")));
        CHECK(room.screen()->content->child<Clip>("panel_L")->x() == 0);
        room.tapArt("panel_R.closet");
        room.play(0.5);
        room.tapInCloset("selectLook");
        room.tapArt("panel_Top.cancelBtn");
        // Gives groups that are on their way out time to go before the count.
        room.play(3);
        std::map<std::string, int> counts;
        // Adds up, because two classes may share a short name.
        for (const ClassCount& count : census()) counts[std::string(shortName(*count.of))] += count.live;
        return counts;
    };
    // The first tour sets the measure, so whatever is loaded once and kept does not count as a
    // leak. A class that appears only later is measured against 0.
    auto before = visit();
    // With LONG_TESTS set, 98 more tours come in between, enough to show slow growth.
    for (int round = 2; round < 100 && std::getenv("LONG_TESTS"); ++round) visit();
    for (const auto& [name, live] : visit()) CHECK_MESSAGE(live <= before[name], name);
}

TEST_CASE("a mannequin opens the costumizer with its own look") {
    FittingRoom room;
    const Ref<CharacterGroup> characters = CharacterGroup::of(*room.scene());
    const Ref<Entity> mannequin = characters->createDummy(
        "mannequin", lookFrom("<shirt>pirate</shirt>"),
        {.position = {300, 600}, .variant = CharacterVariant::MANNEQUIN, .type = CharacterType::PORTRAIT});
    room.play(0.5);
    characters->configureCostumizerMannequin(mannequin);
    room.tapThen(room.artOf(mannequin), 2);
    REQUIRE(room.screen());
    room.picture("costumizer-mannequin");
    // The mannequin's look names nothing but a shirt, so no other slot appears.
    CHECK(room.offered() == "shirt ");
}

TEST_CASE("four models walk through a full closet, which refuses another look") {
    FittingRoom room(HudLevel::TOUCH, {1680, 720});
    room.openCloset(30);
    // The closet opens with the first look in the middle, so there is nothing further left and the
    // row stays as it is.
    room.tapInCloset("moveLeft");
    CHECK(room.row() == "- 1 2");
    // Four steps bring the fifth look to the middle, one more than there are models, so at least
    // one of them has been used again.
    for (int i = 0; i < 4; ++i) room.tapInCloset("moveRight");
    CHECK(room.row() == "4 5 6");
    room.picture("closet");
    for (int i = 0; i < 2; ++i) room.tapInCloset("moveLeft");
    CHECK(room.row() == "2 3 4");

    room.tapInCloset("selectLook");
    CHECK_FALSE(room.closet());
    // The look in the middle is the one selected; it dresses the model, not the avatar.
    CHECK(SkinUtils::hasSkinValue(room.entity("modelDummy"), "shirt", 3));
    room.tapArt("panel_R.addLook");
    room.picture("closet-full");
    CHECK(room.screen()->paused());
    // The closet already held 30 looks, and the refused one left that number unchanged.
    CHECK(room.shell->currentProfile()->closetLooks.size() == 30);
}

TEST_CASE("a look that is deleted leaves the profile at once, and its neighbour takes its place") {
    FittingRoom room;
    room.openCloset(3);
    room.tapInCloset("moveRight");
    // Deletes the middle look each time. After 2 goes, 3 moves in from the right; after 3 goes,
    // nothing is on the right, so 1 comes from the left.
    for (const char* expected : {"1 3 -", "- 1 -", "- - -"}) {
        room.deleteLook();
        CHECK(room.row() == expected);
    }
    CHECK(room.shell->currentProfile()->closetLooks.empty());
    // Selecting in an empty closet must leave it open, since the next tap still needs its close
    // button.
    room.tapInCloset("selectLook");
    room.tapInCloset("close");
    room.tapArt("panel_R.addLook");
    CHECK(room.shell->currentProfile()->closetLooks.size() == 1);
}
