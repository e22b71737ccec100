#pragma once
#include "engine/ShellApi.h"
#include "game/gameNamespace.h"
#include "platform/display/Clip.h"

namespace game {

// A wheel turns in the corner for as long as the player's input is locked.
class LockIconSystem : public System, public NeedsShellApi {
public:
    LockIconSystem() : System(SystemPriorities::render) {}
    void update(double time) override;
    void removeFromEngine(Engine&) override { hide(); }

private:
    void arrived(const Ref<Clip>& wheel);
    void hide();
    Ref<Clip> wheel_;
    bool asked_ = false;
};

} // namespace game
