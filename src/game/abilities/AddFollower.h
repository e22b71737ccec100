#pragma once
#include "game/abilities/SpecialAbility.h"

namespace platform {
class Clip;
class Sound;
} // namespace platform

namespace game {

class Follower;
class Timeline;

// Gives the holder a pet, which may answer a tap with an animation, a sound and a line. Parameters: filePath,
// disableFlip, flipClip, swapClip, clickableAnimation, clickableAudioPath, text1… or clickableText1…,
// clickableTextsCycle, and campaignId for a sponsored pet, which in a web page goes when its campaign has ended.
class AddFollower : public SpecialAbility {
public:
    AddFollower();
    ~AddFollower() override;

    // The pet, once its art has arrived.
    Weak<Entity> followerEntity;

    void init() override;
    void activate() override;
    void deactivate() override;

private:
    bool campaignHasEnded() const;
    bool isOn(std::string_view parameter) const;
    void createFollower(const Content& file);
    void animate(Clip& art, Follower&);
    void soundLoaded(const Content& file);
    void soundFinished() { soundBusy_ = false; }
    void tapped();
    const std::string& nextLine();

    Ref<Timeline> tapAnimation_;
    Ref<Sound> sound_;
    bool soundBusy_ = false; // It is loading or playing.
    std::vector<std::string> lines_;
    size_t nextLine_ = 0;
};

} // namespace game
