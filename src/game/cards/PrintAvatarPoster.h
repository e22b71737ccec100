#pragma once
#include "game/scene/ScriptedGroup.h"

namespace game {

struct PosterSpec {
    // A clip or an image in the asset folder. A clip may have the text fields "firstName" and "lastName", and a child
    // "foreground" that covers the avatar.
    std::string path;
    double x = notGiven, y = notGiven, rotation = notGiven; // Of the avatar, in the poster.
    double scaleX = notGiven, scaleY = notGiven;            // Relative to the avatar's usual size.
    std::string pose = {};                                  // An animation's short name, such as "Proud".
    uint32_t frame = 0;                                     // Where the pose stops.
    std::string eyeState = {};
    double pupilAngle = notGiven;
    bool angry = false; // Gives it the angry mouth.
};

// Prints a poster with a posed copy of the avatar. It starts when it is added to a scene, shows nothing on screen, and
// removes itself in every case.
class PrintAvatarPoster : public ScriptedGroup {
public:
    explicit PrintAvatarPoster(PosterSpec spec) : spec_(std::move(spec)) {}

    void added() override;

private:
    Story print();
    Ref<Container> loadedPoster() const;
    Story pose(Ref<Entity> avatar, Anim animation);

    PosterSpec spec_;
};

} // namespace game
