#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

// A command, attached to a frame or queued for the next step. It is immutable because timelines share it.
class FrameEvent : public Object {
public:
    // Takes an index or a label.
    static constexpr std::string_view GOTO_AND_PLAY = "gotoAndPlay";
    static constexpr std::string_view GOTO_AND_STOP = "gotoAndStop";
    static constexpr std::string_view PLAY = "play";
    static constexpr std::string_view STOP = "stop";
    // Rig animations only. These take an aspect and its value, and an eye state and an optional pupil state.
    static constexpr std::string_view SET_PART = "setPart", SET_EYES = "setEyes";
    // Takes the path to another timeline and the event to forward to it.
    static constexpr std::string_view CHILD = "child";

    explicit FrameEvent(std::string_view type, Value::List args = {}) : type(type), args(std::move(args)) {}
    const std::string type;
    const Value::List args;

    const Value& target() const; // Returns the first argument, or none.
    bool operator==(const FrameEvent& other) const { return type == other.type && args == other.args; }
};

struct FrameData {
    int index = 0;          // Counted from 0.
    std::string label = ""; // Empty if the frame has no label.
    std::vector<Ref<FrameEvent>> events = {};
};

// The frames of an animation, shared by all timelines that play it.
class TimelineData : public Object {
public:
    std::vector<FrameData> frames;

    int duration() const { return static_cast<int>(frames.size()); }
    // Returns the index of the first frame with this label, or -1.
    int getLabelIndex(std::string_view label) const;
    const FrameData* getFrame(int index) const; // Returns null if out of range.
    // These return the nearest labelled frame at or before (after) an index, or null.
    const FrameData* getPreviousLabel(int index) const;
    const FrameData* getNextLabel(int index) const;
};

} // namespace game
