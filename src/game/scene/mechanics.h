#pragma once
// Mechanics that stand in scenes of several islands and have no story of their own:
//
//     lift(clip("up0"), clip("down0"));
//     walker(clip("dog"), player());
//     pulse(thing("laser"), clips("laser", 1, 3), 3, 1.75);
//     await(scatter(copies(clip("pageRef"), 8), character("assistant"), {.above = 600}));
//
// If a thing is missing, these log a warning and do nothing.

#include "game/scene/Character.h"

namespace game {

// --- lifts
struct LiftOptions {
    double upSeconds = 0.75, downSeconds = 1;
    Point reach{20, 20}; // How near to its end the player must come.
    double above = 0;    // How far above the upper end he is let go.
};
// Lets the player float between two clips: a tap on the lower one, `up`, takes him to the upper one, `down`.
void lift(const Thing& up, const Thing& down, const LiftOptions& options = {});
// Lets a character float to that height through whatever is in its way. Completes when it has its feet back.
Done floatTo(const Character& rider, double y, double seconds, Ease ease = Ease::Linear);

// Lets a character jump to a place over whatever is in its way, however far that is. Completes when it falls there.
Done leapTo(const Character& jumper, const Place& place);

// --- what a tap does, from wherever the player stands
// A tap on a platform takes him onto it: he runs up as far as he can, and jumps.
void jumpOnTap(const Thing& platform);
// Lets the player walk to a ladder and climb it to its other end, or only up to that height. Completes there, or when
// a press calls him off.
Done climb(const Character& climber, const Thing& ladder, double upTo = notGiven);

// In this part of the scene a tap is walked to, where it would be a jump elsewhere. An empty area ends that.
void walkToTapsIn(const Character& player, const Rectangle& area);
// On soft ground he jumps no higher than a step.
void softenGround(const Character& player);

// --- traps
// Switches a hazard off and on for as long as the scene lasts, and shows its clips while it is on. It begins switched
// on, for `first` seconds.
Done pulse(const Thing& hazard, std::vector<Thing> clips, double on, double off, double first = notGiven);

// --- animals
struct WalkerOptions {
    double distance = 200;   // How far it falls behind before it sets off.
    double speed = 1.2;      // How much of the way it makes good in a second.
    bool facesRight = false; // How its art is drawn.
};
// Lets a clip with the labels "stand" and "walk" walk after somebody.
void walker(const Thing& animal, const Thing& leader, const WalkerOptions& options = {});

// --- things that fly away
// Makes bitmap copies of a clip of the hit layer. They are invisible until they are used.
std::vector<Thing> copies(const Thing& original, int count);
// Lets things flutter up from a place. When the last of them has crossed the line, all are hidden and back where they
// were.
Done scatter(std::vector<Thing> things, const Place& from, const Crossing& end);

} // namespace game
