#pragma once
#include "game/components/character/BitmapCharacter.h"
#include "game/dialog/Talk.h"
#include "vessa/GameSystem.h"

namespace game {

struct TalkClipNode : Node {
    Slot<Talk> talk;
    Slot<BitmapCharacter> bitmapChar;
};

// Sends a clip character, and the children that its Talk names, to the talking label and back.
class TalkClipSystem : public GameSystem<TalkClipNode> {
public:
    TalkClipSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(TalkClipNode&, double time) override;
};

} // namespace game
