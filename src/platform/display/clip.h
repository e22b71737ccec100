#pragma once
#include "platform/clip/definition.h"
#include "platform/display/container.h"

namespace platform {

// A container with frames. One made empty in code has one.
class Clip : public Container {
public:
    Clip();
    explicit Clip(SharedClip);      // an instance of a file's art
    explicit Clip(SharedCharacter); // of a Timeline in it

    int totalFrames() const;
    int currentFrame() const { return frame_; } // from 1
    const std::vector<FrameLabel>& labels() const;
    int frameOf(std::string_view label) const; // 0: none

    // The new frame's children are there at once. Numbers outside show the first or last frame; an unknown label
    // changes nothing.
    void gotoAndStop(int frame);
    void gotoAndStop(std::string_view label);
    void gotoAndPlay(int frame);
    void gotoAndPlay(std::string_view label);
    void play();
    void stop();
    bool playing() const { return playing_; }

    // Lets all clips on the stage that play by themselves go on, at 32 frames a second of real time.
    static void playAll(DisplayObject& stage, int64_t milliseconds);

protected:
    void childLeft(DisplayObject*) override;

private:
    void show(int frame);
    SharedCharacter definition_;
    struct Held;               // which placement each child stands for
    std::vector<Held> held_;
    int frame_ = 1;
    bool playing_ = true;
};

} // namespace platform
