#pragma once
#include "platform/clip/ClipDefinition.h"
#include "platform/display/Container.h"

namespace platform {

// A container with a timeline of frames. A clip without a definition has one empty frame.
class Clip : public Container {
public:
    Clip();
    explicit Clip(const SharedClip&);      // Instantiates the root timeline of a file.
    explicit Clip(const SharedCharacter&); // Instantiates one timeline of a file.
    ~Clip() override;

    int totalFrames() const;
    int currentFrame() const { return frame_; } // Frames are numbered from 1.
    const std::vector<FrameLabel>& labels() const;
    int frameOf(std::string_view label) const; // Returns 0 for an unknown label.

    // These jump to a frame and create its children immediately. Frame numbers are clamped; an unknown label changes
    // nothing. Changes made by code win over the timeline: it does not move a child that code has positioned, or
    // restore one that code has removed.
    void gotoAndStop(int frame);
    void gotoAndStop(std::string_view label);
    void gotoAndPlay(int frame);
    void gotoAndPlay(std::string_view label);
    void play() { setPlaying(true); }
    void stop() { setPlaying(false); }
    bool playing() const { return playing_; }

    // Advances all playing clips on the stage, at 32 frames per second of real time. The main loop calls it once per
    // frame.
    static void playAll();

private:
    struct TimelineChild; // A child created by the timeline, and its latest placement.
    const TimelineDefinition* timeline() const;
    void showFrame(int frame);
    static void applyPlacement(const TimelineChild&, const Placement& now);
    void removeTimelineChild(const TimelineChild&);
    void insertAbove(const DisplayObject* lower, const Ref<DisplayObject>&);
    void assignMasks();
    void setPlaying(bool);

    SharedCharacter definition_;
    std::vector<TimelineChild> timelineChildren_; // Sorted by depth. A clip with a single frame keeps none.
    int frame_ = 1;
    int64_t lastTick_ = -1; // The tick of its last advance, or −1 while it is off the stage.
    bool playing_ = false;
};

} // namespace platform
