#pragma once
#include "engine/ShellApi.h"

namespace engine {

// Measures a scene's frame rate while the app is in the foreground.
class PerformanceMonitorSystem : public System, public NeedsShellApi {
public:
    double averageFrameRate() const { return frames_ ? frames_ / seconds_ : 0; }
    bool showEntityCount = false; // Prints a report to the console whenever the entity count changes.

    // Lists the waiting stories, the live objects and the sleeping entities.
    static std::string report(const ShellApi&);
    // Returns where the stories of all groups are suspended: "Street Street.cpp:42".
    static std::vector<std::string> waitingStories(const ShellApi&);

    void update(double time) override;

private:
    int frames_ = 0;
    double seconds_ = 0;
    size_t entities_ = 0;
};

} // namespace engine
