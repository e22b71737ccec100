#pragma once
// The eyes of a character. The EyeSystem draws them from a named state and a pupil state.
//
//     SkinUtils::setEyeStates(rita, EyeState::CASUAL, PupilState::UP);

#include "game/gameNamespace.h"
#include "platform/data/Value.h"
#include "platform/data/numbers.h"
#include "platform/display/Clip.h"
#include "vessa/Component.h"

#include <array>

namespace game {

namespace EyeState {
// In these states the pupils follow the pointer or a target, and the eyes blink.
constexpr std::string_view SQUINT = "squint", OPEN = "open", MEAN = "mean";
// These look ahead and blink.
constexpr std::string_view CASUAL = "casual", OPEN_CASUAL = "open_casual";
// These neither follow nor blink. STILL is their suffix.
constexpr std::string_view STILL = "_still", SQUINT_STILL = "squint_still", OPEN_STILL = "open_still",
                           CASUAL_STILL = "casual_still", MEAN_STILL = "mean_still", TALK = "talk";
// These close the lids.
constexpr std::string_view BLINK = "blink", LAUGH = "laugh", CRY = "cry", ANGRY = "angry", CLOSED = "closed";
} // namespace EyeState

// Named directions of the pupils. A number of degrees, from the front towards the top, is a pupil state too.
namespace PupilState {
constexpr std::string_view UP = "up", BACK = "back", DOWN = "down", FRONT = "front", CENTER = "center";
}

class Eyes : public Component {
public:
    const std::string& state() const { return state_; }
    // Setting the current state again has an effect only if the pupils were placed by a pupil state. An unknown
    // state is dropped at the next step.
    void setState(std::string_view state);
    const Value& pupilState() const { return pupilState_; }
    void setPupilState(const Value& state);

    // While set, no blink starts, and the setters only choose what previousApply() will show.
    bool locked = false;
    std::string permanentState;        // The character's own state, on which the lids of "talk" depend.
    Weak<DisplayObject> targetDisplay; // What the pupils follow. Null means the pointer.

    // Saves both states, unless some are saved already; previousApply restores them.
    void previousStore();
    void previousApply();

    // The settings of the current state. They may be overridden until the next state is applied.
    bool pupilsFollow = false, isLidFollow = false, canBlink = false;
    double lidPercent = 0; // From 0 (open) to 100 (closed).
    int blinkChance = 500; // On average one step in this many starts a blink.
    bool hasLashes = false;

private:
    friend class EyeSystem;
    friend struct EyeArt;

    struct Saved {
        std::string state;
        Value pupilState;
    };
    Saved save() const;
    void restore(const Saved&);

    std::string state_;
    std::string_view shownState_; // The state that was applied last.
    Value pupilState_;
    Saved previous_, beforeBlink_;
    Value lookState_, lookGender_; // The look's aspects, as last taken over.
    bool stateInvalid_ = false, pupilInvalid_ = false, pupilsManual_ = false, requiresUpdate_ = false;
    size_t blinkIndex_ = 0;
    double pupilAngle_ = 0, pupilRadiusPercent_ = 1;
    // Frame labels. An empty one hides its clip.
    std::string_view lashLabel_, lidLineLabel_, lidFillLabel_;
    std::shared_ptr<struct EyeArt> art_;
};

} // namespace game
