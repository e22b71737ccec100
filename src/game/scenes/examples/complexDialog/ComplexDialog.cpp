/*
 * Gives a clip of the scene a voice, listens to the wizard's dialog and resizes the player. Each
 * overridden hook of ExampleScene also calls the base version: the speaking object is built before
 * that call, while the wizard's signals and the event handlers are attached after it. describe
 * registers the scene and two of its operations under text names.
 */
#include "game/scenes/examples/complexDialog/ComplexDialog.h"

#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/dialogRecords.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"

namespace game::examples {

void describe(ClassOf<ComplexDialog>& c) {
    c.named("game.scenes.examples.complexDialog.ComplexDialog").kind(Kind::Scene);
    // cycleZoom is not declared in ComplexDialog but inherited, and is registered here beside the
    // scene's own removeAllDialog.
    c.operation<&ComplexDialog::cycleZoom>("cycleZoom");
    c.operation<&ComplexDialog::removeAllDialog>("removeAllDialog");
}

// The object must exist first, so that the dialog group gives it its lines like any character.
void ComplexDialog::addCharacterDialog(Container* balloonContainer) {
    const Ref<Entity> object = EntityUtils::createSpatialEntity(this, art("customDialog"));
    object->add<Id>("customDialog");
    object->add<Edge>(33, 66, 33, 0);
    object->add<RigCharacter>();
    object->add<Dialog>()->dialogPositionPercents = Point{0, 1};
    InteractionCreator::addToEntity(object, {InputKind::Click, InputKind::Down});
    object->add<SceneInteraction>()->offsetX = 120;
    ExampleScene::addCharacterDialog(balloonContainer);
}

void ComplexDialog::allCharactersLoaded() {
    ExampleScene::allCharactersLoaded();
    // The result is used without a check, so a character with the id "wizard" and a Dialog must
    // exist by now.
    const Ref<Dialog> wizard = character("wizard")->get<Dialog>();
    wizard->start.add(this, &ComplexDialog::wizardStarted);
    wizard->complete.add(this, &ComplexDialog::wizardFinished);
}

void ComplexDialog::loaded() {
    ExampleScene::loaded();
    // The scale is bound to each event, so one handler serves all three. Against the normal 0.4,
    // small is half the size and big is twice.
    on("playerSmall", &ComplexDialog::scalePlayer, 0.2);
    on("playerBig", &ComplexDialog::scalePlayer, 0.8);
    on("playerNormal", &ComplexDialog::scalePlayer, 0.4);
}

void ComplexDialog::wizardStarted(DialogData& line) { trace("wizard started talking!{}", line.id); }
void ComplexDialog::wizardFinished(DialogData& line) { trace("wizard done talking! {}", line.id); }
void ComplexDialog::scalePlayer(double scale) { CharUtils::setScale(player(), scale); }
void ComplexDialog::removeAllDialog() { hush(); }

} // namespace game::examples
