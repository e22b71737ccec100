#pragma once
// The animations that do more than move joints. Their particle effects are children of the character, found by id. An
// effect that is still fading out when its animation starts again is taken over.

#include "game/data/animation/Animation.h"

namespace game::animations {

// Emits from both sides of the head, at a rate that two labels switch.
class HeadEffect : public Animation {
public:
    void addComponentsTo(Entity& character) override;
    void reachedFrameLabel(Entity& character, std::string_view label) override;
    void remove(Entity& character) override;

protected:
    struct Settings {
        std::string_view leftId, rightId, startLabel, stopLabel;
        double rate; // Particles per second between the two labels.
        bool steam;  // Otherwise tears.
    };
    explicit HeadEffect(const Settings& settings) : settings_(settings) {}

private:
    const Settings settings_;
};

struct Angry : HeadEffect {
    Angry() : HeadEffect({"leftSteam", "rightSteam", "startAnger", "stopAnger", 10, true}) {}
};

struct Cry : HeadEffect {
    Cry() : HeadEffect({"leftEyeTears", "rightEyeTears", "startParticles", "stopParticles", 5, false}) {}
};

// Sweats throughout.
struct Push : Animation {
    void addComponentsTo(Entity& character) override;
    void reachedFrameLabel(Entity& character, std::string_view label) override;
    void remove(Entity& character) override;
};

// Sweats from "startParticles" to "trigger".
struct Crowbar : Push {
    void addComponentsTo(Entity& character) override;
    void reachedFrameLabel(Entity& character, std::string_view label) override;
};

// Shows the breath of a character that is Cold.
struct Stand : Animation {
    void addComponentsTo(Entity& character) override;
    void reachedFrameLabel(Entity& character, std::string_view label) override;
    void remove(Entity& character) override;
};

// Takes away the Emitter that a scene has put on the character for the stars.
struct Dizzy : Animation {
    void remove(Entity& character) override;
};

// These play the surface's sound at each "step". Running also kicks up dust.
struct Swim : Animation {
    void reachedFrameLabel(Entity& character, std::string_view label) override;
};

struct Walk : Swim {
    void reachedFrameLabel(Entity& character, std::string_view label) override;
};

struct Run : Swim {
    void reachedFrameLabel(Entity& character, std::string_view label) override;
    void addComponentsTo(Entity& character) override;
    void remove(Entity& character) override;
};

// These pause while the character hangs still.
struct Climb : Animation {
    void reachedFrameLabel(Entity& character, std::string_view label) override;
};

struct ClimbDown : Animation {
    void reachedFrameLabel(Entity& character, std::string_view label) override;
};

// Hops at "trigger", and then lands.
class Celebrate : public Animation {
public:
    void addComponentsTo(Entity& character) override;
    void reachedFrameLabel(Entity& character, std::string_view label) override;
    void remove(Entity& character) override;

private:
    void landed(const Weak<Entity>& character);
};

// The held item turns with the arm until the animation ends.
struct Fishing : Animation {
    void reachedFrameLabel(Entity& character, std::string_view label) override;
};

// A held item that turns with the arm stops doing so until the animation ends.
struct Hammer : Animation {
    void reachedFrameLabel(Entity& character, std::string_view label) override;
};

} // namespace game::animations

namespace game {

// Returns a new animation, of the class that has its behaviour if there is one.
Ref<Animation> createAnimation(Anim id);

} // namespace game
