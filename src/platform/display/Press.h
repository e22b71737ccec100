#pragma once
#include "platform/display/DisplayObject.h"

#include <vector>

namespace platform {

// The latest press of the finger or of the mouse's button, until the next one begins. Whoever wants to know what a
// press means asks it, or hears the Click that the Pointer sends if it was a tap. The game's PressSystem decides when
// it leads the player instead; the rules stand there.
class Press {
public:
    // How far a finger may stray in a tap, and how soon the second half of a double tap follows.
    static constexpr double fingertip = 1. / 16; // Of the stage's height.
    static constexpr double doubleTapTime = 0.4; // In seconds.

    int number() const { return number_; } // Tells it from the next one; 0 before the first.
    // Quick presses at one place, such as a double tap, are a series. Its number is that of the first.
    int series() const { return series_; }
    bool repeats() const { return series_ != number_; } // It is not the first of its series.
    bool isDown() const { return isDown_; }
    Point place() const { return place_; } // Where it began, on the stage.
    double seconds() const; // How long it has lasted.
    bool strays() const { return strays_; } // It has left that place by more than a fingertip.

    // Whether it can still be a tap. It is one if it ends where it began (Pointer), unless a story or a popup has come
    // between, or it has led somebody.
    bool mayTap() const { return mayTap_; }
    void interrupt() { mayTap_ = false; }
    // It moves what is under it, and leads nobody.
    bool drags() const { return drags_; }
    void drag() { drags_ = true; }
    // It pulls something like a lever, which is tapped wherever the finger lifts.
    void pull() { drags_ = pulls_ = true; }

    bool beganIn(const DisplayObject&) const;   // On it or on something in it.
    bool beganOnStage() const;                  // On something that is still there.
    bool beganOnTappable() const { return onTappable_; } // On something that heard presses then.

    Press() = default;

private:
    friend class Pointer;
    using Path = std::vector<Weak<DisplayObject>>;
    Press(int number, int series, int64_t time, Point place, Path);

    Path path_;                 // What was under it when it began, innermost first.
    Weak<DisplayObject> taker_; // The first of them that heard the pointer.
    Point place_;
    int64_t began_ = 0, ended_ = 0; // In milliseconds of the clock.
    int number_ = 0, series_ = 0;
    bool isDown_ = false, strays_ = false, mayTap_ = false, drags_ = false, pulls_ = false, onTappable_ = false;
};

} // namespace platform
