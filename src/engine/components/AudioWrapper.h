#pragma once
#include "engine/engineNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/numbers.h"
#include "platform/sound/Sound.h"

#include <string>

namespace engine {

// One sound that an Audio component has been asked for.
class AudioWrapper : public Object {
public:
    std::string url; // below "sound/"
    bool loop = false;
    Signal<> complete; // it has been heard to its end, or can't be heard at all

    Map<double> volumeModifiers;      // named factors
    double overrideVolume = notGiven; // instead of their product
    double fadeTarget = 0, fadeStep = 0;

    Ref<SoundChannel> channel; // once it plays
    bool playbackComplete = false;
    bool stopped = false; // perhaps before its file was there

    bool carries(const std::string& modifier) const { return modifier.empty() || volumeModifiers.has(modifier); }
    double volume() const { return volume_; }
    double pan() const { return pan_; }
    void applyVolume(); // after a change of a factor
    void setPosition(double volume, double pan);
    void handlePlaybackComplete();

private:
    double product() const;
    void apply(double volume);
    double volume_ = 1, pan_ = 0;
};

} // namespace engine
