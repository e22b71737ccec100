/*
 * Plays the opening cut scene and then leads to NewArrivals. Characters are placed inside clips of
 * the animation, so that they move with it, and their balloons are sent to clips that lie in
 * front. Once everybody is in place the animation starts, and the labels it reaches decide who
 * speaks.
 */
#include "game/scenes/space/intro/Intro.h"

#include "game/abilities/AddFollower.h"
#include "game/abilities/characterAbilities.h"
#include "game/dialog/Dialog.h"
#include "game/scene/staging.h"
#include "game/scenes/space/newArrivals/NewArrivals.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"

namespace game::space {

Intro::Intro() {
    configData("scenes/space/intro/", "played_intro");
    CUT_SCENE_RESOLUTION = {640, 480};
}

void Intro::init(Container* parentContainer) {
    SceneUtil::removeIslandParts(this);
    CutScene::init(parentContainer);
}

void Intro::loaded() {
    CutScene::loaded();
    CharUtils::removeSpecialAbilityByClass(player(), classOf<AddFollower>, true);
    // One handler serves all events of this pattern.
    on("play_*", &Intro::playClip);
}

// The name must be the id of a child of the scene entity.
void Intro::playClip(const std::string& name) { Thing(EntityUtils::getChildById(sceneEntity, name), name).play(); }

void Intro::setUpCharacters() {
    const auto place = [&](const char* id, const std::string& path) {
        placeInside(character(id), sceneEntity, "content.cabMc." + path);
    };
    // Balloons go into clips in front of everybody, that many heights above the speaker's feet.
    const auto speaksFrom = [&](const Character& speaker, const std::string& path, double height) {
        // Changes where this speaker's balloons appear, not where he stands. The hip one, for
        // example, stands in "char1" but speaks from "char1dialog".
        Dialog& dialog = *speaker->get<Dialog>();
        dialog.container = screen->child<Container>("content.cabMc." + path);
        dialog.dialogPositionPercents = {0, height};
    };
    place("char1", "firstAnimation.char1");
    place("char2", "firstAnimation.char2");
    place("char3", "firstAnimation.char3");
    // Four pairs make eight characters: "t32" goes into the clip "t3.char2".
    for (const std::string pair : {"1", "2", "3", "4"})
        for (const std::string one : {"1", "2"})
            place(("t" + pair + one).c_str(), "secondAnimation1.t" + pair + ".char" + one);
    place("hip", "secondAnimation1.char1");
    place("hop", "secondAnimation1.char2");
    place("megaT", "secondAnimation1.tship.megaT");
    placeInside(player(), sceneEntity, "content.cabMc.char");
    speaksFrom(character("char2"), "char2", 1.15);
    speaksFrom(character("hip"), "secondAnimation1.char1dialog", 0.6);
    speaksFrom(character("megaT"), "secondAnimation1.tship.megaT", 1.4);
    speaksFrom(player(), "char", 1.15);
    // This clip holds both the character and his balloons, so both grow.
    screen->child<Container>("content.cabMc.secondAnimation1.tship.megaT")->setScale(1.8);
    player().face(Facing::Left);
    // Comes last, since the labels make characters speak who must be in place by then.
    start();
}

// The label "help" belongs to char2, while hip's line of that name comes at "ohno". Other labels
// pass without effect.
void Intro::onLabelReached(const std::string& label) {
    if (label == "hello") player().say("hello");
    if (label == "ohno") character("hip").say("help");
    if (label == "evilLaugh") {
        hush(); // The call for help still hides his face.
        character("megaT").say("muahahaha");
    }
    if (label == "help") character("char2").say("help");
}

void Intro::end() {
    CutScene::end();
    goTo<NewArrivals>();
}

} // namespace game::space
