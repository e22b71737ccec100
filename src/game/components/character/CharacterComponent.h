#pragma once
#include "game/data/character/CharacterData.h"
#include "platform/base/Done.h"
#include "platform/base/Signal.h"
#include "vessa/Component.h"

namespace game {

// What rig characters and clip characters have in common: they select their record by game events, and take time to
// load.
class CharacterComponent : public Component {
public:
    explicit CharacterComponent(const Ref<CharacterSceneData>& sceneData = make<CharacterSceneData>())
        : id(sceneData->charId), sceneData(sceneData) {}

    std::string id;
    const Ref<CharacterSceneData> sceneData;
    std::string event;               // The latest event that has a record.
    Ref<CharacterData> nextCharData; // The record that it should show. Null until one of its events has happened.

    // The listener for game events. An event that is only repeated after a removal selects no record.
    void eventTriggered(const std::string& event, bool makeCurrent = true, bool init = false,
                        const std::string& removedEvent = "");

    // Dispatched each time a record is completely shown.
    Signal<> loadComplete;
    // Completes with the next loadComplete, before its listeners, or when the character is removed.
    Done nextLoad();
    // For whoever loads the character.
    void finishLoad();

    void destroy() override;

private:
    std::vector<Done> waiting_;
};

} // namespace game
