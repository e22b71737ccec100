/*
 * Keeps the wall and processor time of every frame for the percentiles, but labels only the
 * slowest frames and the scene changes. Callers subtract two clock readings and hand in the
 * difference. The lists are kept sorted as samples arrive, while the percentiles are worked out
 * anew for each report.
 */
#include "devtools/script/FrameMeter.h"

#include <algorithm>
#include <ctime>
#include <fmt/core.h>
#include <sys/resource.h>

namespace devtools {

// The second clock counts only the calling thread, so both readings of a difference must come from
// the same thread. A reading of 2 s and 500,000 ns becomes 2000.5 ms.
FrameMeter::Time FrameMeter::Time::now() {
    const auto read = [](clockid_t clock) {
        timespec time{};
        clock_gettime(clock, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    return {read(CLOCK_MONOTONIC), read(CLOCK_THREAD_CPUTIME_ID)};
}

// The sample goes before the first one that is strictly faster, so equal times stay in order of
// arrival.
void FrameMeter::insertSorted(std::vector<Sample>& slowestFirst, Sample sample) {
    const auto faster = [&](const Sample& other) { return other.time.wall < sample.time.wall; };
    slowestFirst.insert(std::ranges::find_if(slowestFirst, faster), std::move(sample));
}

void FrameMeter::addFrame(Time work, std::string place) {
    constexpr size_t listed = 10;
    frames_.push_back(work);
    insertSorted(worstFrames_, {work, std::move(place)});
    // The new frame is sorted in first, so the one dropped is the fastest of the eleven.
    if (worstFrames_.size() > listed) worstFrames_.pop_back();
}

void FrameMeter::addSceneChange(Time duration, std::string scene) {
    insertSorted(sceneChanges_, {duration, std::move(scene)});
}

std::string FrameMeter::percentiles(double Time::*clock) const {
    std::vector<Time> sorted = frames_;
    std::ranges::sort(sorted, {}, clock);
    const auto at = [&](size_t percent) {
        // The index rounds down: of 200 frames, the median is at 99, the 99th percentile at 197
        // and the worst at 199. Without frames all three are 0.
        return sorted.empty() ? 0 : sorted[(sorted.size() - 1) * percent / 100].*clock;
    };
    return fmt::format("median {:.2f} ms, 99th percentile {:.2f} ms, worst {:.2f} ms", at(50), at(99), at(100));
}

std::string FrameMeter::report() const {
    std::string text = fmt::format("{} frames: {}\nprocessor time of the game thread: {}\n", frames_.size(),
                                   percentiles(&Time::wall), percentiles(&Time::processor));
    const auto list = [&](std::string_view kind, const std::vector<Sample>& samples) {
        for (const auto& [time, label] : samples)
            text += fmt::format("{} {:.1f} ms (processor {:.1f}) {}\n", kind, time.wall, time.processor, label);
    };
    list("frame", worstFrames_);
    list("scene", sceneChanges_);
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // Linux gives ru_maxrss in kilobytes.
    return text + fmt::format("peak memory: {} MB\n", usage.ru_maxrss / 1024);
}

} // namespace devtools
