#pragma once
// A character, as a scene refers to it:
//
//     Character rita = character("rita");
//     await(rita.walkTo(thing("door2")));
//     rita.face(player());
//     await(rita.wear("item", "book"));
//     await(rita.animate(Anim::Wave));
//
// A character stays awake off screen while a scene waits for it. One that is missing logs each call, and completes it
// immediately.

#include "game/data/animation/Anim.h"
#include "game/scene/Thing.h"
#include "platform/data/Value.h"

namespace game {

class LookData;

class DialogEntry;

enum class Facing : bool { Left, Right };

struct WalkOptions {
    std::optional<Facing> face = {};          // On arrival.
    std::optional<Point> minTargetDelta = {}; // How near counts as arrived.
    bool interruptible = false;               // A tap cancels the player's walk.
    bool dropThrough = false;                 // It may drop through its platform to reach a point below.
    double speed = notGiven;                  // Its top speed during this walk, in pixels per second.
};

class Character : public Thing {
public:
    using Thing::Thing;
    explicit Character(const Thing& thing) : Thing(thing) {}

    // These complete when the walk has ended, whether by arrival or not.
    Done walkTo(const Place& place, const WalkOptions& options = {}) const;
    Done walkPath(std::vector<Point> path, const WalkOptions& options = {}) const;
    void follow(const Thing& leader, Point distance = {100, 30}) const; // Keeps within that distance of the leader.
    void stopFollowing() const;

    // Says the line, random set or conversation with that id in "dialog.xml", in place of a line that it is saying.
    // Completes when that has ended with all that follows from it: linked lines, the chosen question and its answer.
    Done say(std::string_view id) const;
    // Says what it would say if the player tapped it.
    Done sayCurrent() const;
    // Chooses what it says at a tap from now on.
    void setCurrent(std::string_view id) const;
    // Completes when the next line that it speaks has ended.
    Done lineEnds() const;
    bool isSpeaking() const; // True from the request for a line to its end.
    // Returns the text of a statement, for a popup that shows it instead of saying it.
    std::string lineText(std::string_view id) const;
    void turnsToSpeaker(bool turns) const; // Whether it faces the player when it speaks, as it does by default.

    // Places its feet.
    void standAt(const Place& place) const;
    void face(Facing facing) const;
    void face(const Place& place) const;

    // Plays an animation from its start, and completes at its last frame. Afterwards the character returns to what it
    // was doing; a looping animation plays on until another one is asked for.
    Done animate(Anim animation) const;
    // Plays several animations in turn, and completes at the end of the last.
    Done animate(std::vector<Anim> animations) const;
    // Completes at a label of the animation asked for last, or when that animation is replaced.
    Done reaches(std::string_view label) const { return Thing::reaches(label); }

    // These complete when the change is visible. The player wears it in this scene only; the saved look stays.
    Done wear(std::string_view aspect, const Value& part) const;
    Done wear(const LookData& look) const;
    // Likewise for good. The player's change is saved.
    Done keepWearing(std::string_view aspect, const Value& part) const;
    // Goes back to the permanent value of an aspect.
    Done takeOff(std::string_view aspect) const { return wear(aspect, "default"); }

    // Completes when the character has loaded, or has finished changing after an event.
    Done loaded() const;

private:
    Done speak(const Ref<DialogEntry>& entry) const;
    // Logs and returns null if the character has no such entry.
    Ref<DialogEntry> findLine(std::string_view id) const;
    // Logs and returns false if the character is missing or has not been built from a rig.
    bool checkRig(std::string_view action) const;
};

} // namespace game
