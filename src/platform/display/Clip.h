#pragma once
#include "platform/clip/ClipDefinition.h"
#include "platform/display/Container.h"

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
    void play() { setPlaying(true); }
    void stop() { setPlaying(false); }
    bool playing() const { return playing_; }

    // Once a pass of the loop: clips on the stage that play by themselves go on, at 32 frames a second of real time.
    static void playAll();

private:
    struct Held; // a child that frames brought, and its latest placement
    const TimelineDefinition* timeline() const;
    void show(int frame);
    static void place(const Held&, const Placement& now);
    void leave(const Held&);
    void insertAbove(const DisplayObject* lower, const Ref<DisplayObject>&);
    void maskHeld();
    void setPlaying(bool);

    SharedCharacter definition_;
    std::vector<Held> held_; // by rising depth. Empty when there is one frame only: nothing moves them any more
    int frame_ = 1;
    int64_t seen_ = -1; // the tick at which it last went on; −1: not on the stage yet
    bool playing_ = false;
};

} // namespace platform
