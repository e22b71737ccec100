#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "vessa/ListIteratingSystem.h"

namespace engine {

struct AudioNode : Node {
    Slot<Audio> audio;
};

// Carries out the requests of Audio components, applies the player's category volumes and advances fades. Sounds keep
// playing while their group is paused or their entity sleeps.
class AudioSystem : public ListIteratingSystem<AudioNode>, public NeedsShellApi {
public:
    AudioSystem();

    double getVolume(const std::string& category) const; // Returns NaN for an unknown category.
    void setVolume(double volume, const std::string& category);
    void muteSounds();
    void unMuteSounds();

    void addToEngine(Engine&) override;
    void update(double time) override;

private:
    void updateNode(AudioNode&, double time) override;
    void nodeRemoved(AudioNode& node) override { node.audio->stopAllNow(); }
    void applyVolumes(Audio&) const;
    void start(Audio&) const;
    void stop(Audio&) const;
    bool fade(Audio&) const;
    void dropFinished(Audio&) const;

    Map<double> volumes_;
    bool muted_ = false, changed_ = true;
};

} // namespace engine
