#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

// A command of a frame, or an order that waits for the next step. Many timelines share one, so it never changes.
class FrameEvent : public Object {
public:
    static constexpr std::string_view GOTO_AND_PLAY = "gotoAndPlay"; // with an index or a label
    static constexpr std::string_view GOTO_AND_STOP = "gotoAndStop";
    static constexpr std::string_view PLAY = "play";
    static constexpr std::string_view STOP = "stop";
    static constexpr std::string_view CHILD = "child"; // with the way to another timeline, and the event for it

    explicit FrameEvent(std::string_view type, Value::List args = {}) : type(type), args(std::move(args)) {}
    const std::string type;
    const Value::List args;

    const Value& target() const; // the first argument, or none
    bool operator==(const FrameEvent& other) const { return type == other.type && args == other.args; }
};

struct FrameData {
    int index = 0;          // from 0
    std::string label = ""; // or none
    std::vector<Ref<FrameEvent>> events = {};
};

// The frames of an animation. Timelines that play the same share them.
class TimelineData : public Object {
public:
    std::vector<FrameData> frames;

    int duration() const { return static_cast<int>(frames.size()); }
    int getLabelIndex(std::string_view label) const;    // of the first frame with it, or −1
    const FrameData* getFrame(int index) const;         // none outside
    const FrameData* getPreviousLabel(int index) const; // the nearest labelled frame from there backwards, or forwards
    const FrameData* getNextLabel(int index) const;
};

} // namespace game
