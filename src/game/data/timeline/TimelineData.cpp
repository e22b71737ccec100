#include "game/data/timeline/TimelineData.h"

namespace game {

const Value& FrameEvent::target() const {
    static const Value none;
    return args.empty() ? none : args.front();
}

int TimelineData::getLabelIndex(std::string_view label) const {
    if (label.empty()) return -1;
    for (const FrameData& frame : frames)
        if (frame.label == label) return frame.index;
    return -1;
}

const FrameData* TimelineData::getFrame(int index) const {
    return index >= 0 && index < duration() ? &frames[static_cast<size_t>(index)] : nullptr;
}

const FrameData* TimelineData::getPreviousLabel(int index) const {
    const FrameData* frame = getFrame(index);
    while (frame && frame->label.empty()) frame = getFrame(--index);
    return frame;
}

const FrameData* TimelineData::getNextLabel(int index) const {
    const FrameData* frame = getFrame(index);
    while (frame && frame->label.empty()) frame = getFrame(++index);
    return frame;
}

} // namespace game
