#pragma once
#include "game/components/character/CharacterComponent.h"

namespace game {

// A character that is built from a rig and a skin. The CharacterUpdateSystem builds it, and applies each record that an
// event selects. Scenes refer to it through a Character handle.
class RigCharacter : public CharacterComponent {
public:
    using CharacterComponent::CharacterComponent;

    Ref<CharacterData> currentCharData; // The record applied last. Null until it is built.
    bool costumizable = true;           // The player may copy its look.
    double scaleDefault = notGiven;     // The scale with which it was built.

    // Those of the selected record, or "" if there is none.
    std::string_view type() const { return nextCharData ? nextCharData->type : std::string_view(); }
    std::string_view variant() const { return nextCharData ? nextCharData->variant : std::string_view(); }

    // Whether the selected record is not completely shown yet.
    bool isLoading() const { return nextCharData != currentCharData || awaitsLook; }
    // Whether this event would change the character.
    [[nodiscard]] bool hasDormantEvent(std::string_view name) const {
        const Ref<CharacterData> data = sceneData->getCharData(name);
        return data && data != currentCharData;
    }

    // --- For the CharacterUpdateSystem
    bool awaitsLook = false;
    bool revealed = false; // A new character stays invisible until it is dressed and posed.
    bool castsShadow = false;
};

} // namespace game
