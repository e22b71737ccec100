#pragma once
#include "devtools/devtoolsNamespace.h"

#include <string>
#include <vector>

namespace devtools {

// Collects the times of frames and scene changes, and reports them. All times are in milliseconds.
class FrameMeter {
public:
    // A reading of both clocks, or the difference of two. On a busy machine only the processor time means much.
    struct Time {
        double wall = 0;
        double processor = 0; // Of the calling thread.

        static Time now();
        friend Time operator-(Time a, Time b) { return {a.wall - b.wall, a.processor - b.processor}; }
    };

    // Adds the work of a frame outside a scene change. `place` tells the reader where to look for it.
    void addFrame(Time work, std::string place);
    void addSceneChange(Time duration, std::string scene);

    // Returns the percentiles of the frames, the worst of them, all scene changes from the slowest, and the peak
    // memory.
    std::string report() const;

private:
    struct Sample {
        Time time;
        std::string label;
    };
    static void insertSorted(std::vector<Sample>& slowestFirst, Sample sample);
    std::string percentiles(double Time::*clock) const;

    std::vector<Time> frames_;
    std::vector<Sample> worstFrames_, sceneChanges_;
};

} // namespace devtools
