#pragma once
#include <cstdint>

namespace fetchwell {

struct LoadFigures {         // Times are in milliseconds, speeds in kilobytes per second.
    double latency = 0;      // From start to open; for a group, the mean over its children.
    double speed = 0;        // since the last update
    double averageSpeed = 0; // since the last open
    double progress = 0;     // in percent
    double bytesLoaded = 0, bytesTotal = 0;
};

// Measures one load.
class LoaderStats : public LoadFigures {
public:
    void start();
    void open();
    void update(double loaded, double total);
    void done();
    void reset() { *this = {}; }

    double totalTime = 0; // from start to done

private:
    int opens_ = 0;
    double totalLatency_ = 0;
    int64_t started_ = 0, opened_ = 0, updated_ = 0;
};

} // namespace fetchwell
