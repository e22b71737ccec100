#pragma once
#include "platform/clip/ClipDefinition.h"

#include <string>
#include <vector>

namespace check {

// Expands "lamp1-3on" to lamp1on, lamp2on and lamp3on. A name without a range stays as it is.
std::vector<std::string> expandRange(const std::string& name);

// A recursive-descent matcher for what a clip must contain: "(3f)[label, label]{child[label], lamp1-3{bulb}}" asks
// for at least three frames, two labels, and children with contents of their own.
class ClipPattern {
public:
    // Returns a message for each thing that is missing, and for a syntax error.
    static std::vector<std::string> match(const platform::TimelineDefinition& clip, std::string_view pattern);

private:
    using Clips = std::vector<const platform::TimelineDefinition*>; // Null stands for a child without a timeline.

    void matchContents(const Clips& clips, const std::string& path);
    void matchFrameCount(const Clips& clips, const std::string& path);
    void matchLabel(const Clips& clips, const std::string& path);
    void matchChild(const Clips& clips, const std::string& path);
    std::string word();
    bool take(char mark);
    void expect(char mark);

    std::string rest_;
    std::vector<std::string> mismatches_;
};

} // namespace check
