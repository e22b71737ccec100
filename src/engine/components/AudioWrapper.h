#pragma once
#include "engine/engineNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/numbers.h"
#include "platform/sound/Sound.h"

#include <string>

namespace engine {

// A handle to one sound that an Audio component plays.
class AudioWrapper : public Object {
public:
    std::string url; // Relative to "sound/".
    bool loop = false;
    Signal<> complete; // Dispatched when the sound ends or turns out to be unplayable.

    Map<double> volumeModifiers;      // Named factors whose product is the volume.
    double overrideVolume = notGiven; // If given, replaces that product.
    double fadeTarget = 0, fadeStep = 0;

    Ref<SoundChannel> channel; // Null until the sound plays.
    bool playbackComplete = false;
    bool stopped = false; // May be set before the file has loaded.

    bool carries(const std::string& modifier) const { return modifier.empty() || volumeModifiers.has(modifier); }
    double volume() const { return volume_; }
    double pan() const { return pan_; }
    void applyVolume(); // Call this after changing a volume factor.
    void setPosition(double volume, double pan);
    void handlePlaybackComplete();

private:
    double product() const;
    void apply(double volume);
    double volume_ = 1, pan_ = 0;
};

} // namespace engine
