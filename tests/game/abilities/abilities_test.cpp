/*
 * Puts special abilities on the player of a small test scene and checks what they add, what they
 * leave behind and what the profile keeps. A test grants an ability through the shell's manager,
 * lets game time pass with play, and then reads the scene's entities, the child count of its hit
 * container or the profile's list. Art arrives as time passes, so a check made straight after a
 * grant would be too early. The last case needs no scene: it takes an ability's data through XML
 * and back.
 */
#include "engine/components/Display.h"
#include "game/abilities/AddMotionBlur.h"
#include "game/abilities/SpecialAbilityControl.h"
#include "game/abilities/characterAbilities.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/dialog/Dialog.h"
#include "game/util/CharUtils.h"
#include "support/avatarLevel.h"

#include <fmt/core.h>

using namespace game;

namespace {

// The drawing and the empty dialog file are written before enter, so that they are in place when
// the scene starts.
struct Fairground : AvatarLevel {
    explicit Fairground(double framesPerSecond = 30) : AvatarLevel(MOUSE, framesPerSecond) {
        draw("toy.swf", "<circle r='30'/>");
        file("dialog.xml", "<dialogs/>");
        enter();
    }
    // The kind fills both the id and the end of the class name, so it has to be the exact name of
    // an ability class. The returned object is the one that the manager received, which lets a
    // test switch it off or remove it later.
    Ref<SpecialAbilityData> grant(std::string_view kind, std::string_view parameters, bool triggerable = false) {
        const auto ability = make<SpecialAbilityData>(Xml::read(
            fmt::format("<specialAbility id='{0}'><className>game.data.specialAbility.character.{0}</className>"
                        "<parameters>{1}</parameters><triggerable>{2}</triggerable></specialAbility>",
                        kind, parameters, triggerable)));
        shell->specialAbilityManager()->addSpecialAbility(*shell->player, ability, true);
        return ability;
    }
    size_t stored() const { return shell->currentProfile()->specialAbilityDatas.size(); }
};

constexpr char toyBalloon[] = "<param id='file'>toy.swf</param><param id='gravityDampening'>-800</param>"
                              "<param id='clickable'>true</param>";

} // namespace

TEST_CASE("a balloon and a pet are still there in the next scene, until the balloon bursts") {
    Fairground fair;
    fair.grant("AddBalloon", toyBalloon);
    fair.grant("AddFollower", "<param id='filePath'>toy.swf</param>");
    fair.play(0.5);
    fair.grant("AddBalloon", toyBalloon); // It replaces the first one.
    fair.play(0.5);
    // Three grants leave two entries, because the second balloon took the place of the first.
    CHECK(fair.stored() == 2);

    // Nothing is granted after this second enter, so what appears now must come from the profile.
    fair.enter();
    fair.play(3);
    const Thing balloon = fair.character("balloon"), pet = fair.character("follower");
    // The y axis points down, so a smaller y means higher up.
    CHECK(balloon.y() < fair.position().y - 150);
    CHECK(std::abs(pet.y() - (fair.position().y - 70)) < 30);
    CHECK(fair.shell->player->get<CharacterMotionControl>()->jumpDampener == 1.25);

    // The balloon's position is in scene coordinates while the pointer works on the stage, hence
    // the conversion.
    fair.pointer.tap(fair.shell->sceneToStage({balloon.x(), balloon.y()}));
    fair.play(0.2);
    CHECK(!balloon);
    CHECK(fair.stored() == 1);
    CHECK(fair.shell->player->get<CharacterMotionControl>()->gravity == 1700);
}

TEST_CASE("an ability whose art is missing, or that is taken away before its art arrives, shows nothing") {
    Fairground fair;
    fair.grant("AddBalloon", "<param id='file'>none.swf</param>");
    const auto pet = fair.grant("AddFollower", "<param id='filePath'>toy.swf</param>");
    // One very short update lets the loading begin but leaves the pet without art when it is
    // removed. The longer play afterwards gives a late arrival the time to show itself.
    fair.engine->update(0.01);
    fair.shell->specialAbilityManager()->removeSpecialAbility(*fair.shell->player, *pet);
    fair.play(0.5);
    CHECK(!fair.scene()->getEntityById("balloon"));
    CHECK(!fair.scene()->getEntityById("follower"));
}

TEST_CASE("a triggerable pet comes at the trigger, only once, and says its lines in turn") {
    Fairground fair;
    fair.grant("AddFollower",
               "<param id='filePath'>toy.swf</param><param id='text1'>One</param><param id='text2'>Two</param>"
               "<param id='clickableTextsCycle'/>",
               true);
    fair.play(0.5);
    CHECK(!fair.scene()->getEntityById("follower"));
    // Counted before the first trigger: two triggers may add one child in total.
    const int before = fair.scene()->hitContainer()->numChildren();
    for (int i = 0; i < 2; ++i) {
        CharUtils::triggerSpecialAbility(fair.shell->player);
        fair.play(1);
    }
    CHECK(fair.scene()->hitContainer()->numChildren() == before + 1);

    const Character pet = fair.character("follower");
    fair.pointer.tap(fair.shell->sceneToStage({pet.x(), pet.y()}));
    CHECK(fair.ends(pet.lineEnds(), 3));
}

TEST_CASE("the copies of a motion blur fade and go") {
    Fairground fair;
    const Ref<Container> layer = fair.scene()->hitContainer();
    const int before = layer->numChildren();
    const auto blur = fair.grant("AddMotionBlur", "");
    fair.play(3);
    // Old copies vanish while new ones are made, so after three seconds the number must have
    // levelled off between the two bounds instead of growing on.
    CHECK(layer->numChildren() > before + 4);
    CHECK(layer->numChildren() < before + 12);
    blur->setActivate(false);
    fair.play(1.2);
    CHECK(layer->numChildren() == before);
}

TEST_CASE("an ability that code has built is stored under its class's name and read back alike") {
    const auto built = make<SpecialAbilityData>(&classOf<AddMotionBlur>);
    built->params.addParam("quality", 2);
    built->triggerable = false;
    built->addValidIsland("family");
    built->addValidIsland("ice");
    // The markup read in the next line comes from xmlData, so the conversion has to follow the
    // last change to the parameters and islands.
    built->convertToXML();
    const auto read = make<SpecialAbilityData>(Xml::read(built->xmlData.markup()));
    CHECK(read->id == "game.data.specialAbility.character.AddMotionBlur");
    CHECK(read->specialClass == built->specialClass);
    // The number 2 comes back as text.
    CHECK(read->getInitParam("quality") == "2");
    CHECK(!read->triggerable);
    CHECK(read->isValidIsland("ice"));
    CHECK(!read->isValidIsland("space"));
}
