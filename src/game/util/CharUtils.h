#pragma once
// Operations on rig characters. Scenes usually use a Character handle instead.
//
//     CharUtils::setAnim(rita, Anim::Proud);
//
// What it says is in "game/dialog/characterDialog.h", its special abilities in "game/abilities/characterAbilities.h".
//
// A character faces left while its scaleX is positive. It is either state-driven, which means that its FSMControl
// chooses the animation of slot 0, or scripted. When a scripted animation ends, the state machine takes over again.

#include "game/data/animation/Anim.h"
#include "game/util/MotionUtils.h"
#include "platform/data/numbers.h"
#include "platform/paint/color.h"
#include "vessa/Entity.h"

namespace platform {
class DisplayObject;
}
namespace game {
class PartLayer;
class RigAnimation;
class Timeline;
} // namespace game

namespace game::CharUtils {

// How a character floats.
constexpr double DENSITY = 0.8, SURFACE_RESISTANCE = 0.18;

constexpr std::string_view DIRECTION_RIGHT = "right", DIRECTION_LEFT = "left";

// --- The ids of joints and parts. "Front" is the viewer's side.
constexpr std::string_view BODY_JOINT = "body", NECK_JOINT = "neck", HEAD_JOINT = "head";
constexpr std::string_view ARM_FRONT = "arm1", HAND_FRONT = "hand1", LEG_FRONT = "leg1", FOOT_FRONT = "foot1";
constexpr std::string_view ARM_BACK = "arm2", HAND_BACK = "hand2", LEG_BACK = "leg2", FOOT_BACK = "foot2";
constexpr std::string_view BODY_PART = "bodySkin", HEAD_PART = "headSkin";
constexpr std::string_view PANTS_PART = "pants", SHIRT_PART = "shirt", OVERPANTS_PART = "overpants",
                           OVERSHIRT_PART = "overshirt";
constexpr std::string_view MARKS_PART = "marks", EYES_PART = "eyes", MOUTH_PART = "mouth", FACIAL_PART = "facial";
constexpr std::string_view HAIR = "hair", PACK = "pack", ITEM = "item";

// --- Parts and colours. The getters return null, or NaN, for what the character lacks.
[[nodiscard]] Ref<Entity> getPart(const Ref<Entity>& character, std::string_view partId);
[[nodiscard]] Ref<Entity> getJoint(const Ref<Entity>& character, std::string_view jointId);
[[nodiscard]] Ref<PartLayer> getPartLayer(const Ref<Entity>& character, std::string_view partId);
// Sets or adds a named colour of a part.
void setPartColor(const Ref<Entity>& character, std::string_view partId, Color color, std::string_view aspectId = "");
// Without an aspect id, returns the colour added last.
[[nodiscard]] double getPartColor(const Ref<Entity>& character, std::string_view partId,
                                  std::string_view aspectId = "");
// Turns a part into a static bitmap, which the skin no longer changes.
void bitmapPart(const Ref<Entity>& character, std::string_view partId);

// --- Animation
struct AnimOptions {
    bool waitForEnd = false; // It starts when the current animation has ended.
    int duration = 0;        // In frames; 0 lets it run to its own end.
    int slot = 0;
    bool stopSequencer = false;
};
// Without a state machine or a sequence, a slot returns to its previous animation, so two one-shot animations in a row
// would alternate for ever. This queues what the character rests in instead. Call it before it is animated.
void queueRestingAnimation(const Ref<Entity>& character);
// On slot 0 this makes the character scripted. The animation that is already playing is not restarted.
void setAnim(const Ref<Entity>& character, Anim animation, const AnimOptions& options = {});
// After the last animation, the character returns to its default sequence or to what it was doing before.
void setAnimSequence(const Ref<Entity>& character, const std::vector<Anim>& animations, bool loop = false);
[[nodiscard]] Ref<Timeline> getTimeline(const Ref<Entity>& character, int slot = 0);
[[nodiscard]] Ref<RigAnimation> getRigAnim(const Ref<Entity>& character, int slot = 0);
[[nodiscard]] bool animAtLastFrame(const Ref<Entity>& character, Anim animation);
// Pauses or resumes its animations, its motion and its eye state.
void freeze(const Ref<Entity>& character, bool freeze = true);

// --- The state machine. For a character without one, nothing happens.
void setState(const Ref<Entity>& character, std::string_view stateType);
[[nodiscard]] std::string getStateType(const Ref<Entity>& character);
// Makes a scripted character state-driven: at once, or with `interruptSequence` when its animation has ended.
// `duration` limits that animation, in frames.
void stateDrivenOn(const Ref<Entity>& character, bool interruptSequence = false, int duration = 0);
// Makes a state-driven character scripted. Its animation ends after `duration` frames.
void stateDrivenOff(const Ref<Entity>& character, int duration = 1);
// Switches the state machine and the character's own movement off, and nothing else.
void takeOverFromStateMachine(const Ref<Entity>& character);

// --- Walking. "game/group/walking.h" sends it somewhere.
void stopFollowEntity(const Ref<Entity>& character);
// With both flags false, the player follows the pointer again.
void lockControls(const Ref<Entity>& character, bool lock = true, bool stopTarget = true);

// --- Collisions
// Removes its colliders and its bounds, so that it passes through everything.
void removeCollisions(const Ref<Entity>& character);
// Returns the friction of the platform on which it stands, if that has one.
[[nodiscard]] std::optional<Point> getFriction(const Ref<Entity>& character);
// Plays the impact sound of the surface on which it stands.
void playImpactAudio(const Ref<Entity>& character);

// --- Placement
void setDirection(const Ref<Entity>& character, bool faceRight);
void faceTargetEntity(const Ref<Entity>& character, const Ref<Entity>& target);
// Keeps the feet where they are.
void setScale(const Ref<Entity>& character, double scale);
// Places the feet. A coordinate that is NaN stays as it is.
void position(const Ref<Entity>& character, double x, double y = notGiven);
// Returns an empty Edge, which is not added, if the character has none.
[[nodiscard]] Ref<Edge> getEdge(const Ref<Entity>& character);
void setAlpha(const Ref<Entity>& character, double alpha);

// --- Eyes. These choose what the pupils look at in those eye states in which they follow something.
void eyesFollowTarget(const Ref<Entity>& character, const Ref<Entity>& target);
void eyesFollowDisplay(const Ref<Entity>& character, DisplayObject* target);
void eyesFollowMouse(const Ref<Entity>& character);

} // namespace game::CharUtils
