#pragma once
#include "platform/clip/definition.h"
#include "platform/display/container.h"

namespace platform {

// A container with frames. One made empty in code has one.
class Clip : public Container {
public:
    Clip();
    explicit Clip(const SharedClip&);      // an instance of a file's art
    explicit Clip(const SharedCharacter&); // of a timeline in it
    ~Clip() override;

    int totalFrames() const;
    int currentFrame() const { return frame_; } // from 1
    const std::vector<FrameLabel>& labels() const;
    int frameOf(std::string_view label) const; // 0: none

    // The new frame's children are there at once. Numbers outside show the first or last frame; an unknown label
    // changes nothing. What code did to a child lasts: frames move no child that code has placed, and bring none
    // back that it took out.
    void gotoAndStop(int frame);
    void gotoAndStop(std::string_view label);
    void gotoAndPlay(int frame);
    void gotoAndPlay(std::string_view label);
    void play();
    void stop();
    bool playing() const { return playing_; }

    // Once a pass of the loop: clips on the stage that play by themselves go on, at 32 frames a second of real time.
    static void playAll();

private:
    struct Held; // a child and the placement that it stands for
    const Timeline* timeline() const;
    void show(int frame);
    Ref<DisplayObject> instance(const Placement&) const;
    void maskHeld();
    void enlist();

    SharedCharacter definition_;
    std::vector<Held> held_; // empty when there is one frame only: nothing moves them any more
    int frame_ = 0;
    int enlisted_ = -1; // its place among the clips that play
    int64_t since_ = 0; // the tick at which the stage last saw it; 0: not seen yet
    bool playing_ = true;
};

} // namespace platform
