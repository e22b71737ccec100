#pragma once
// Small behaviours of single parts. A part file lists them in its `components`, in the package
// "game.components.entity.character.part".

#include "game/data/character/partRecords.h"
#include "platform/base/geometry.h"
#include "platform/paint/color.h"
#include "vessa/Entity.h"

namespace game {

// Tilts a dress while its wearer moves. It needs a SpatialAddition on the same part.
class Dress : public Component {};

// Lets drops fall from a part now and then.
class DripPart : public Component {
public:
    Point location; // In the part's coordinates.
    Color dripColor = 0;

    double timeToNextDrip = 1; // In seconds.
    Weak<Entity> emitter;      // That of the latest drops.
};

// Shows frame 1 of an inner clip while the character faces left, and frame 2 while it faces right.
class FlipPart : public Component {
public:
    Ref<InstanceData> instanceData;
};

// Shows the frame of an inner clip that belongs to the character's tribe, and then removes itself.
class TribePart : public Component {
public:
    explicit TribePart(std::string_view instanceName = "active_obj") : instanceData(make<InstanceData>(instanceName)) {}
    Ref<InstanceData> instanceData;
};

// Turns a held item.
class ItemMotion : public Component {
public:
    // The item turns with the arm, spins, or keeps the angle that it has.
    static constexpr std::string_view ROTATE_TO_SHOULDER = "shoulder", SPIN = "spin", NONE = "";

    std::string state{ROTATE_TO_SHOULDER};
    bool isFront = true; // It is held by the front arm.
    int spinCount = 0;
    double spinSpeed = 5; // In degrees per step.
    bool isSpinForward = true;

    // Spins the item, and then lets it turn with the arm again.
    void setSpin(int count = 1, double speed = 10, bool forward = true) {
        spinCount = count;
        spinSpeed = speed;
        isSpinForward = forward;
        state = SPIN;
    }
};

// Makes these components and Eyes known to part files.
void registerPartComponents();

} // namespace game
