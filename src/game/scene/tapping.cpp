/*
 * Governs which things take taps, what hints they show and what a tap sets off. Taps arrive
 * through an Interaction, which is added where it is needed. A SceneInteraction on top of it makes
 * the player walk up to the thing, and several functions here adjust, trigger or go around that
 * walk. A choice among things is one Done for each of them, joined in a Race.
 */
#include "game/scene/tapping.h"

#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/group/Group.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/dialog/DialogInteractionSystem.h"
#include "game/scene/Character.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/trace.h"
#include "platform/display/Stage.h"

namespace game {

void setTappable(const Thing& thing, bool tappable) {
    if (!thing) return warning("cannot make \"{}\" tappable: it does not exist", thing.name());
    // A thing that never took taps needs no Interaction in order to refuse them. If one is wanted
    // but cannot be added, there is nothing to adjust.
    if (!thing->has<Interaction>() && (!tappable || !InteractionCreator::addToEntity(thing, {InputKind::Click})))
        return;
    thing->get<Interaction>()->setPassable(!tappable);
    // Things that the player walks up to are locked through this helper instead, and the tooltip
    // steps below are left out for them.
    if (thing->has<SceneInteraction>()) return EntityUtils::lockSceneInteraction(thing, !tappable);
    thing->get<Interaction>()->lock = !tappable;
    if (tappable) ToolTipCreator::addToEntity(thing);
    else {
        ToolTipCreator::removeFromEntity(thing);
        thing->remove<ToolTip>(); // What removeHint has left.
    }
}

void setTappableInside(const Thing& thing, bool tappable) { thing.art()->setPointerChildren(tappable); }

void removeHint(const Thing& thing) {
    if (!thing || !EntityUtils::getChildById(thing, ToolTipCreator::id, false)) return;
    ToolTipCreator::removeFromEntity(thing);
    ToolTipCreator::addUIRollover(thing);
}

void setPullable(const Thing& lever) {
    if (!lever) return;
    const auto pulled = [](Entity& lever) {
        if (const Ref<Stage> stage = lever.get<Display>()->displayObject->stage()) stage->press().pull();
    };
    InteractionCreator::hearing(lever, InputKind::Click); // It must not take the press itself for a tap.
    if (const Ref<Interaction> pointer = InteractionCreator::hearing(lever, InputKind::Down))
        pointer->down.add(lever.operator->(), pulled);
}

Race anyTapped(const std::vector<Thing>& things, DoubleTaps doubleTaps) {
    // Without things, no tap could ever decide the race.
    assert(!things.empty());
    struct Choice : Object {}; // Owns the listeners, so that the choice leaves none on the things that were not chosen.
    const Ref<Choice> choice = make<Choice>();
    std::vector<Done> taps;
    for (const Thing& thing : things) {
        // A thing that stands alone keeps its hint, for it gives no answer away.
        if (things.size() > 1) removeHint(thing);
        const Ref<Interaction> pointer = thing ? InteractionCreator::hearing(thing, InputKind::Click) : nullptr;
        if (pointer && !thing->has<ToolTip>()) ToolTipCreator::addUIRollover(thing);
        // Every thing gets an entry, even one that cannot be heard. The places in taps thus match
        // those in things, and winner() points to the right one.
        taps.push_back(pointer ? Done() : thing.clicked());
        const auto chosen = [](Entity& entity, Done& tap, bool ignoresRepeats) {
            const Ref<Stage> stage = entity.get<Display>()->displayObject->stage();
            // With Ignored, a press that repeats the one before does not count. With Counted every
            // tap does, and so does one whose stage is gone, as its press cannot be looked up.
            if (!stage || !ignoresRepeats || !stage->press().repeats()) tap.finish();
        };
        if (pointer) pointer->click.add(choice.get(), chosen, taps.back(), doubleTaps == DoubleTaps::Ignored);
    }
    const Race race(taps);
    // The first tap ends the choice and with it the listeners on all the things. Handing the
    // reference to the race keeps the choice alive after this function has returned.
    race.then(
        choice.get(), [](Ref<Choice>& choice) { choice->end(); }, choice);
    return race;
}

Done ask(const Character& speaker, std::string_view line) {
    const auto speech = make<Speech>();
    speech->stands = true;
    if (const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr) {
        speech->keepAwake(*speaker.operator->());
        dialog->say(line.empty() ? dialog->current : dialog->getDialog(line), speech);
    }
    return speech->done;
}

void setApproachable(const Thing& thing, bool approachable) {
    if (thing && thing->has<SceneInteraction>()) thing->get<SceneInteraction>()->approach = approachable;
}

void setReach(const Thing& thing, Point distance) {
    if (!thing || !thing->has<SceneInteraction>()) return;
    Point& reach = thing->get<SceneInteraction>()->minTargetDelta;
    // NaN leaves a coordinate as it was: {NaN, 250} changes only the reach above and below.
    if (!std::isnan(distance.x)) reach.x = distance.x;
    if (!std::isnan(distance.y)) reach.y = distance.y;
}

void speakAsTold(const Character& speaker) {
    // This drops every listener, also those of the story. Whatever is to hear `reached` has to be
    // added after this call.
    if (speaker && speaker->has<SceneInteraction>()) speaker->get<SceneInteraction>()->reached.removeAll();
}

void address(const Character& speaker) {
    if (!speaker || speaker.isSpeaking()) return; // Each tap would make him begin anew.
    const Ref<Group> scene = EntityUtils::getOwningGroup(speaker);
    if (const auto conversation = scene->getSystem<DialogInteractionSystem>())
        conversation->address(*speaker.operator->());
}

void speakFromAfar(const Character& speaker) {
    if (!speaker) return;
    // Otherwise the same tap would also send the player walking towards somebody he cannot get to.
    setApproachable(speaker, false);
    speaker.onClick(
        speaker.operator->(), [](Entity&, Character& speaker) { address(speaker); }, speaker);
}

void approach(const Thing& thing) {
    if (thing && thing->has<SceneInteraction>()) thing->get<SceneInteraction>()->activated = true;
}

} // namespace game
