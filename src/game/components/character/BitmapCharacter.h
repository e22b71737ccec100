#pragma once
#include "game/components/character/CharacterComponent.h"

namespace game {

// A character that is drawn by one clip. It keeps the clip, position and direction of its first record. Scenes also put
// this component on hand-made characters, so that they can talk.
class BitmapCharacter : public CharacterComponent {
public:
    using CharacterComponent::CharacterComponent;

    bool isLoading = false; // Its clip has yet to arrive.
};

} // namespace game
