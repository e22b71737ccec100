/*
 * Selects a character's record by event and completes those who wait for it to load.
 */
#include "game/components/character/CharacterComponent.h"

#include "platform/base/Error.h"
#include "platform/base/Loop.h"

namespace game {

void CharacterComponent::eventTriggered(const std::string& name, bool, bool, const std::string& removedEvent) {
    const Ref<CharacterData> data = sceneData->getCharData(name);
    if (!data) return;
    event = name;
    // After a removal, `event` still changes but the record stays.
    if (removedEvent.empty()) nextCharData = data;
}

Done CharacterComponent::nextLoad() { return waiting_.emplace_back(); }

void CharacterComponent::finishLoad() {
    // The list is emptied first, so a nextLoad() made while these finish waits for the following
    // load.
    for (const Done& done : std::exchange(waiting_, {})) runTurn([&] { done.finish(); });
    loadComplete.dispatchInTurns();
}

void CharacterComponent::destroy() {
    for (const Done& done : std::exchange(waiting_, {})) later(done.finisher());
}

} // namespace game
