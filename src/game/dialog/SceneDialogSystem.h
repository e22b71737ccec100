#pragma once
#include "engine/ShellApi.h"
#include "game/dialog/WordBalloon.h"
#include "vessa/GameSystem.h"

namespace game {

// Closes the open questions when the player runs away from them.
class SceneDialogSystem : public GameSystem<WordBalloonNode>, public NeedsShellApi {
public:
    SceneDialogSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(WordBalloonNode&, double time) override;
};

} // namespace game
