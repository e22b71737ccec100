/*
 * Turns named eye states into lid, lash and pupil settings, and has the art drawn from them.
 * Requests wait as flags on the Eyes component: the look or a blink asks for a state, its table
 * row is copied to the component, and then the pupils are placed. The order matters, since each
 * step reads what the one before it has written. The art is redrawn only in updates in which
 * something has asked for it. Eyes without usable art are skipped after one warning when they are
 * added.
 */
#include "game/systems/skin/EyeSystem.h"

#include "engine/util/DisplayUtils.h"
#include "engine/util/GeomUtils.h"
#include "game/systems/skin/EyeArt.h"
#include "game/util/SkinUtils.h"
#include "platform/base/random.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

namespace {

// One row for each eye state, copied to the component by applyState. An empty pupilState makes no
// request for a pupil direction.
struct EyeStateData {
    std::string_view name;
    std::string_view lidLine, lashes, lidFill; // Frame labels. An empty one hides its clip.
    // From 0 to 100. Drawing treats exactly 0 as open and exactly 100 as closed.
    double lidPercent;
    bool pupilsFollow, isLidFollow, canBlink;
    std::string_view pupilState = {};
};

// clang-format off
constexpr EyeStateData eyeStates[] = {
    // name          lid line lashes      lid fill    lid   follow lid follows blinks pupils
    {"squint",       "",      "standard", "standard", 48.3, true,  true,       true},
    {"squint_still", "",      "standard", "standard", 48.3, false, true,       false, "center"},
    {"open",         "",      "standard", "",         0,    true,  false,      true},
    {"open_casual",  "",      "standard", "",         0,    false, false,      true,  "front"},
    {"open_still",   "",      "standard", "",         0,    false, false,      false, "center"},
    {"casual",       "",      "standard", "standard", 31.4, false, true,       true,  "front"},
    {"casual_still", "",      "standard", "standard", 31.4, false, true,       false, "front"},
    {"blink",        "",      "blink",    "standard", 75,   false, true,       false},
    {"laugh",        "laugh", "",         "standard", 100,  false, false,      false},
    {"cry",          "",      "cry",      "standard", 100,  false, false,      false},
    {"angry",        "angry", "",         "standard", 100,  false, false,      false},
    {"closed",       "",      "mid",      "standard", 100,  false, false,      false},
    {"mean",         "",      "standard", "mean",     31.4, true,  true,       true},
    {"mean_still",   "",      "standard", "mean",     31.4, false, true,       false},
    {"talk",         "",      "standard", "standard", 30,   false, true,       false, "front"},
};
// clang-format on

struct PupilDirection {
    std::string_view name;
    double degrees, distance;
};
constexpr PupilDirection pupilDirections[] = {
    {"up", 90, 1}, {"down", 270, 1}, {"front", 360, 1}, {"back", 180, 1}, {"center", 360, 0}};

struct BlinkStep {
    double lidPercent;
    std::string_view lashes;
};
// One step is shown per update, so the lids are fully down for three updates and a sixth one
// restores the eyes.
constexpr BlinkStep blinkSequence[] = {{75, "blink"}, {100, "cry"}, {100, "cry"}, {100, "cry"}, {80, "mid"}};

} // namespace

// Searches the table that applyState uses, so a name accepted here is one that it can apply.
bool EyeSystem::isEyeState(std::string_view name) { return std::ranges::count(eyeStates, name, &EyeStateData::name); }

void EyeSystem::nodeAdded(EyeNode& node) {
    const Container* art = node.display->object<Container>();
    node.eyes->art_ = art ? EyeArt::find(*art) : nullptr;
    if (!node.eyes->art_) warning("the art of an eyes part lacks some of its clips");
    // Forces a drawing in the call below, so that the part does not show the frames of its raw art
    // until the next tick.
    node.eyes->requiresUpdate_ = true;
    updateNode(node, 0);
}

void EyeSystem::updateNode(EyeNode& node, double) {
    Eyes& eyes = *node.eyes;
    if (!eyes.art_) return;
    // Comes before applyPending, so that a state requested by the look takes effect in the same
    // update.
    if (node.state) followLook(eyes, *node.state);
    applyPending(eyes);
    // The larger blinkChance is, the rarer are products of at most 1, and so blinks. A blink that
    // is running cannot be started anew.
    if (eyes.state_ != EyeState::BLINK && eyes.canBlink && !eyes.locked && randomUnit() * eyes.blinkChance <= 1) {
        eyes.setState(EyeState::BLINK);
        // The blink's row must be applied before its first step. Applied an update later, it would
        // reset blinkIndex_ and play that step again.
        applyPending(eyes);
    }
    if (eyes.state_ == EyeState::BLINK) blink(eyes);
    placePupils(eyes);
    if (std::exchange(eyes.requiresUpdate_, false)) eyes.art_->draw(eyes);
}

void EyeSystem::followLook(Eyes& eyes, const State& state) {
    if (const Value& gender = state.valueOf(SkinUtils::GENDER); gender != eyes.lookGender_) {
        eyes.lookGender_ = gender;
        eyes.hasLashes = gender == Value(SkinUtils::GENDER_FEMALE);
        eyes.requiresUpdate_ = true;
    }
    // The look counts only when it changes, so a state set by other means is not overwritten in
    // each update. While the eyes are locked, lookState_ stays as it was, and the change is picked
    // up after they are unlocked.
    if (const Value& eyeState = state.valueOf(SkinUtils::EYE_STATE); eyeState != eyes.lookState_ && !eyes.locked) {
        eyes.lookState_ = eyeState;
        eyes.setState(eyeState.text());
    }
}

void EyeSystem::applyPending(Eyes& eyes) {
    // A pupil state that was set together with the eye state wins over that state's own.
    const bool pupilsGiven = eyes.pupilInvalid_;
    const Value given = pupilsGiven ? eyes.pupilState_ : Value();
    if (std::exchange(eyes.stateInvalid_, false)) applyState(eyes);
    if (pupilsGiven) eyes.pupilState_ = given;
    if (!eyes.pupilInvalid_) return;

    const std::string name = eyes.pupilState_.text();
    // A name sets both angle and distance, as "back" gives 180 degrees at full range. A finite
    // number sets the angle in degrees and leaves the distance alone.
    const auto direction = std::ranges::find(pupilDirections, name, &PupilDirection::name);
    if (direction != std::end(pupilDirections)) {
        eyes.pupilAngle_ = direction->degrees;
        eyes.pupilRadiusPercent_ = direction->distance;
    } else if (std::isfinite(eyes.pupilState_.number())) eyes.pupilAngle_ = eyes.pupilState_.number();
    else warning("Error :: EyeSystem :: {} is not a valid state.", name);
}

void EyeSystem::applyState(Eyes& eyes) {
    const auto data = std::ranges::find(eyeStates, eyes.state_, &EyeStateData::name);
    if (data == std::end(eyeStates)) {
        eyes.state_ = eyes.shownState_; // Otherwise the next blink would have no state to return to.
        return;
    }
    eyes.shownState_ = data->name;
    const bool talks = eyes.state_ == EyeState::TALK;
    // Talking keeps the lid fill of most looks, so a mean face stays mean while it speaks. Only a
    // permanent squint takes the fill from the talk row, and permanently open eyes get none.
    if (!talks || eyes.permanentState == EyeState::SQUINT || eyes.permanentState == EyeState::OPEN) {
        const bool wideOpen = talks && eyes.permanentState == EyeState::OPEN;
        eyes.lidFillLabel_ = wideOpen ? "" : data->lidFill;
        eyes.lidPercent = wideOpen ? 0 : data->lidPercent;
        eyes.isLidFollow = !wideOpen && data->isLidFollow;
    }
    eyes.lidLineLabel_ = data->lidLine;
    eyes.lashLabel_ = data->lashes;
    eyes.pupilsFollow = data->pupilsFollow;
    eyes.canBlink = data->canBlink;
    // Undoes the zero distance that "center" leaves behind, which would hold following pupils in
    // the middle.
    eyes.pupilRadiusPercent_ = 1;
    eyes.pupilsManual_ = false;
    eyes.blinkIndex_ = 0;
    eyes.requiresUpdate_ = true;
    if (!data->pupilState.empty()) {
        eyes.pupilState_ = data->pupilState;
        // applyPending reads this flag after applyState returns, and resolves the direction in the
        // same call.
        eyes.pupilInvalid_ = true;
    }
}

void EyeSystem::blink(Eyes& eyes) {
    if (eyes.blinkIndex_ < std::size(blinkSequence)) {
        const BlinkStep& step = blinkSequence[eyes.blinkIndex_++];
        eyes.lidPercent = step.lidPercent;
        eyes.lashLabel_ = step.lashes;
        eyes.requiresUpdate_ = true;
        return;
    }
    // Eyes that were locked during the blink must still open again.
    const bool locked = std::exchange(eyes.locked, false);
    eyes.restore(eyes.beforeBlink_);
    eyes.locked = locked;
    // Applies the restored state at once, so that this update already draws it instead of the last
    // blink step.
    applyPending(eyes);
}

void EyeSystem::placePupils(Eyes& eyes) {
    // A requested direction is carried out once and ends the following of the pointer, until
    // applyState sets pupilsFollow from a row again.
    if (std::exchange(eyes.pupilInvalid_, false)) {
        for (const auto& eye : eyes.art_->eyeBalls)
            eye.placePupil(GeomUtils::degreeToRadian(eyes.pupilAngle_), eyes.pupilRadiusPercent_);
        eyes.pupilsManual_ = true;
        eyes.pupilsFollow = false;
    } else if (eyes.pupilsFollow) {
        for (const auto& eye : eyes.art_->eyeBalls) {
            const Point aim = eyes.targetDisplay ? DisplayUtils::localToLocal(eyes.targetDisplay, eye.eyeball)
                                                 : eye.eyeball->pointer();
            // Both signs are turned to match placePupil. An aim of (0, -10), straight above, gives
            // atan2(10, 0), or 90 degrees, which moves the pupil up. Only the direction of the aim
            // counts, not how far away it is.
            eye.placePupil(std::atan2(-aim.y, -aim.x), eyes.pupilRadiusPercent_);
        }
    } else return;
    eyes.lidPercent = eyes.art_->lidPercentAtPupils();
    eyes.requiresUpdate_ = true;
}

} // namespace game
