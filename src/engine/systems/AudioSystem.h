#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "vessa/ListIteratingSystem.h"

namespace engine {

struct AudioNode : Node {
    Slot<Audio> audio;
};

// Does what the Audio components were asked for, as loud as the player wants each kind of sound, and moves their fades.
// Sounds run on while their group is paused and their entity sleeps.
class AudioSystem : public ListIteratingSystem<AudioNode>, public NeedsShellApi {
public:
    AudioSystem();

    double getVolume(const std::string& category) const; // not a number for another category
    void setVolume(double, const std::string& category);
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
