#pragma once
#include "game/scene/ScriptedGroup.h"

namespace game {

// Five bars at the lower edge of a shared scene, which show while the connection is poor.
class SignalMeter : public ScriptedGroup {
public:
    explicit SignalMeter(Container* container) : ScriptedGroup(container) { id = "signalMeter"; }

    void added() override;
    void setValue(double value); // From 0 to 1. Does nothing until the art has loaded.

private:
    void build(const Ref<Clip>& art);
    void hide() { bars_.hide(); }

    Thing bars_;
};

} // namespace game
