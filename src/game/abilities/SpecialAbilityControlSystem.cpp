/*
 * Carries out, once per update, the wishes that other code has left as flags in the records of a
 * SpecialAbilityControl. A flagged record is erased and its instance ended; a changed one gets its
 * instance created, activated or deactivated, and then a running instance is updated. The trigger
 * flag of the control is taken at the start, so one trigger serves all records of that pass.
 */
#include "game/abilities/SpecialAbilityControlSystem.h"

#include "engine/util/PlatformUtils.h"
#include "game/abilities/SpecialAbility.h"
#include "game/util/IHud.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

namespace game {

// Abilities may add and flag records while they run, so the list is walked by index.
void SpecialAbilityControlSystem::updateNode(SpecialAbilityNode& node, double time) {
    SpecialAbilityControl& control = *node.specialControl;
    SpecialAbilityControl::Records& records = control.specials_;
    // Taken and cleared before the loop, so a trigger that an ability sets while it runs counts
    // for the next update.
    const bool triggered = std::exchange(control.trigger, false);
    for (size_t i = 0; i < records.size();) {
        // This reference keeps the record alive after the erase below, and stays valid if an
        // ability adds a record and the vector reallocates.
        const Ref<SpecialAbilityData> record = records[i];
        if (record->removeFlag()) {
            // Erased before removeInstance() runs ability code, which may change the list. The
            // index stays, since the next record has moved into this place.
            records.erase(records.begin() + static_cast<ptrdiff_t>(i));
            removeInstance(node, *record);
            continue;
        }
        if (triggered && record->triggerable) {
            // This marks the record as changed even if it is active already, so applyChange()
            // below calls activate() again at each trigger.
            record->setActivate(true);
            if (control.userActivated && record->trackData) ++record->unreportedTriggers_;
        }
        // Cleared before the call, so a change that the ability makes from within activate() is
        // kept for the next update.
        if (std::exchange(record->changed_, false)) applyChange(node, *record, triggered);
        if (record->isActive && record->specialAbility) record->specialAbility->update(time);
        if (record->unreportedTriggers_ > 0) reportTriggers(*record, time);
        ++i;
    }
}

// The instance is created at the first wish to activate, but a triggerable ability then waits
// after init() until the player triggers it. So a stored triggerable ability that restore() adds
// as active is prepared in a new scene without starting by itself.
void SpecialAbilityControlSystem::applyChange(SpecialAbilityNode& node, SpecialAbilityData& record, bool triggered) {
    if (record.activate() && !record.specialAbility) createInstance(node, record);
    if (!record.specialAbility) return;
    if (!record.activate()) record.specialAbility->deactivate();
    else if (!record.triggerable || (triggered && isPlayer(node))) record.specialAbility->activate();
}

void SpecialAbilityControlSystem::createInstance(SpecialAbilityNode& node, SpecialAbilityData& record) {
    if (record.specialClass) record.specialAbility = dynamic_cast<SpecialAbility*>(create(*record.specialClass).get());
    if (!record.specialAbility) {
        trace(
            "ERROR :: SpecialAbilityControlSystem :: The special ability class is either null, doesn't exist, or it's "
            "not being added to a class manifest.");
        return;
    }
    // The ability's init() may use both links, so they are set before it.
    record.specialAbility->data = &record;
    record.specialAbility->holder = node.entity;
    record.specialAbility->init();

    IHud* hud = actionButtonFor(node, record);
    if (!hud) return;
    SpecialAbilityControl* control = node.specialControl;
    // The handler is added for the first user alone, so this test must come before the type is
    // appended.
    if (!control->hasActionBtnUsers()) hud->addActionButtonHandler({control, &SpecialAbilityControl::onTrigger});
    control->actionButtonUsers_.push_back(record.type);
}

// A card keeps its record and may grant it again, so the record is left as it was before it ran.
void SpecialAbilityControlSystem::removeInstance(SpecialAbilityNode& node, SpecialAbilityData& record) {
    // The record lets go of the instance first, while the local reference keeps it alive until
    // removeSpecial() has returned.
    if (const Ref<SpecialAbility> instance = std::exchange(record.specialAbility, nullptr)) {
        std::vector<std::string>& users = node.specialControl->actionButtonUsers_;
        // The button goes when the last type that uses it has left the list.
        if (IHud* hud = actionButtonFor(node, record); hud && std::erase(users, record.type) && users.empty())
            hud->removeActionButton();
        instance->removeSpecial();
    }
    // Cleared last, because remove() has set the change flag and removeSpecial() may touch the
    // state again.
    record.removeFlag_ = record.changed_ = record.isActive = false;
}

// The triggers of five seconds are reported together.
void SpecialAbilityControlSystem::reportTriggers(SpecialAbilityData& record, double time) {
    // Called while triggers are pending, so the time runs from the first of them. Three triggers
    // within the window go out as one report with count "3" once more than five seconds have
    // passed; a single one has an empty count. The tracking data is present here, since
    // updateNode() counts no trigger without it.
    constexpr double reportWindow = 5;
    if ((record.timeSinceTrigger_ += time) <= reportWindow) return;
    record.timeSinceTrigger_ = 0;
    const int count = std::exchange(record.unreportedTriggers_, 0);
    shellApi->track(PlatformUtils::onTouchDevice() ? "TriggerActionBtn" : "TriggerSpaceBar",
                    {.choice = record.trackData->choice,
                     .subChoice = record.trackData->subChoice,
                     .campaign = record.trackData->campaign,
                     .count = count > 1 ? std::to_string(count) : ""});
}

IHud* SpecialAbilityControlSystem::actionButtonFor(const SpecialAbilityNode& node,
                                                   const SpecialAbilityData& record) const {
    if (!record.useActionBtn || !isPlayer(node) || !PlatformUtils::onTouchDevice()) return nullptr;
    return IHud::find(*node.owning->group);
}

} // namespace game
