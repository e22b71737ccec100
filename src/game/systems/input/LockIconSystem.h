#pragma once
#include "engine/ShellApi.h"
#include "game/gameNamespace.h"
#include "platform/display/Clip.h"

namespace game {

// Shows a spinner in the corner while the player's input is locked.
class LockIconSystem : public System, public NeedsShellApi {
public:
    LockIconSystem() : System(SystemPriorities::render) {}
    void update(double time) override;
    void removeFromEngine(Engine&) override { hide(); }

private:
    void wheelLoaded(const Ref<Clip>& wheel);
    void hide();
    Ref<Clip> wheel_;
    bool requested_ = false;
};

} // namespace game
