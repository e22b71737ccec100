/*
 * Adds the systems for abilities and timelines on arrival, but builds the panel only when asked.
 * showAbilityPanel() starts one load of the button file per entry in the data, with the position,
 * label and entry bound to the callback. addPanelButton() turns the clip into a button and passes
 * the entry on to use(), which puts on the part it names. An empty entry marks the button that
 * triggers the ability.
 */
#include "game/scenes/examples/specialAbilityExample/SpecialAbilityExample.h"

#include "game/abilities/SpecialAbilityControlSystem.h"
#include "game/abilities/characterAbilities.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/systems/timeline/TimelineClipSystem.h"
#include "game/systems/timeline/TimelineControlSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"

namespace game::examples {

void describe(ClassOf<SpecialAbilityExample>& c) {
    c.named("game.scenes.examples.specialAbilityExample.SpecialAbilityExample").kind(Kind::Scene);
    c.operation<&SpecialAbilityExample::showAbilityPanel>("showAbilityPanel");
}

void SpecialAbilityExample::loaded() {
    ExampleScene::loaded();
    addSystem<SpecialAbilityControlSystem>();
    addSystem<TimelineControlSystem>();
    addSystem<TimelineClipSystem>();
}

void SpecialAbilityExample::showAbilityPanel() {
    const auto add = [this](Point position, const std::string& label, double size, const Xml& ability) {
        loadFile("button.swf", {this, &SpecialAbilityExample::addPanelButton, position, label, size, ability});
    };
    int count = 0;
    for (const Xml& ability : getData("specialAbilitiesAnimations.xml").children("specialAbility")) {
        // Columns of five, by whole-number division: a count of 7 gives column 1 and row 2, at
        // (245, 540).
        add({40. + count / 5 * 205, 460. + count % 5 * 40}, ability.attribute("id"), 16, ability);
        ++count;
    }
    trace("number of specials: {}", count);
    // The fifth row of the columns is at 620, so this button stands below them.
    add({40, 680}, "Trigger Special", 20, {});
}

void SpecialAbilityExample::addPanelButton(const Ref<Clip>& art, Point position, const std::string& label, double size,
                                           const Xml& ability) {
    // A button whose file did not load is left out, and the others are not affected.
    if (!art) return;
    ButtonCreator::createButtonEntity(art, this, {this, &SpecialAbilityExample::use, ability},
                                      {.container = hitContainer(), .position = position});
    TextFormat format = ButtonCreator::FONT_DEFAULT;
    format.size = size;
    ButtonCreator::addLabel(art, label, format);
}

// The last button has no entry, and triggers whatever the player has.
Story SpecialAbilityExample::use(Xml ability) {
    if (!ability) {
        CharUtils::triggerSpecialAbility(player());
    } else if (const Xml part = ability.child("part")) {
        // The trace has to wait until the part is on.
        await(SkinUtils::setSkinPart(player(), part.attribute("type"), part.text()));
        trace("part loaded");
    } else {
        // An entry that names no part puts on the item "ball".
        SkinUtils::setSkinPart(player(), SkinUtils::ITEM, "ball");
    }
}

} // namespace game::examples
