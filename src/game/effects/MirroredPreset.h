#pragma once
#include "engine/components/Spatial.h"
#include "game/effects/EmitterPreset.h"

namespace game {

// A preset that turns with a character: while the character's scaleX is not positive, its position line, velocity line
// and acceleration are mirrored.
class MirroredPreset : public EmitterPreset {
protected:
    // Call this after adding the initialisers and actions.
    void turnWith(Spatial* followed);

private:
    void beforeStep() override;
    void setMirrored(bool mirrored);

    Ref<Spatial> followed_;
    bool mirrored_ = false;
};

} // namespace game
