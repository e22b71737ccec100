#pragma once
#include "engine/ShellApi.h"

namespace engine {

// Watches how fast a scene runs, while the app is in the foreground.
class PerformanceMonitorSystem : public System, public NeedsShellApi {
public:
    double averageFrameRate() const { return frames_ ? frames_ / seconds_ : 0; }
    bool showEntityCount = false; // the console shows a report whenever the number of entities changes

    // What the stories wait for, which objects there are, and which entities sleep.
    static std::string report(const ShellApi&);

    void update(double time) override;

private:
    int frames_ = 0;
    double seconds_ = 0;
    size_t entities_ = 0;
};

} // namespace engine
