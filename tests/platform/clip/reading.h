/*
 * Wraps tags into a clip, reads it and hands out its main timeline, the children of a frame or
 * character 1. A clip that can't be read ends the test with the reader's reason.
 */
#pragma once
#include "platform/clip/reader.h"
#include "support/clip_parts.h"

#include <doctest/doctest.h>

namespace platform {

inline SharedClip readWell(const File& file) {
    std::string error;
    SharedClip clip = readClip(file, error);
    REQUIRE_MESSAGE(clip, error);
    return clip;
}

inline const TimelineDefinition& rootOf(const SharedClip& clip) {
    return std::get<TimelineDefinition>(clip->root->content);
}

// Frames count from 1. The pointers lead into the timeline, which must outlive them.
inline std::vector<const Placement*> childrenOf(const TimelineDefinition& timeline, int frame) {
    std::vector<const Placement*> children;
    const TimelineDefinition::Frame& shown = timeline.frames.at(frame - 1);
    for (uint32_t i = 0; i < shown.count; ++i)
        children.push_back(&timeline.placements[timeline.shown[shown.first + i]]);
    return children;
}

// What the tags define as number 1.
inline SharedCharacter readPart(const std::string& tags) {
    const SharedClip clip = readWell(clipFile(tags + place({.depth = 1, .character = 1}) + showFrame + endTag));
    return childrenOf(rootOf(clip), 1).at(0)->character;
}

} // namespace platform
