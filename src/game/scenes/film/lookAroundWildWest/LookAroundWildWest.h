#pragma once
#include "game/scene/template/LookAroundScene.h"
#include "game/scenes/film/FilmEvents.h"

namespace platform {
class Clip;
}
namespace game {
class Input;
}

namespace game::film {

// The Wild West through a camera. The director asks for photos of five actors, one at a time, and there are eight on
// the film. A finger that stays on the screen turns the camera, and a tap on the picture takes the photo.
class LookAroundWildWest : public LookAroundScene {
public:
    LookAroundWildWest();
    void loaded() override;

private:
    void setUpLookAsset(Ref<Container> window) override;
    Character actor(int number) const;

    void press(Input& input);
    void release(Input& input);
    Signal<> pictureTapped_;
    bool pressesPicture_ = false;

    Story takePhotos();
    Story talk(std::string comment, int wanted); // Asks for that actor after the comment.
    bool sees(const Thing& actor) const;

    // --- Photos
    Ref<Surface> photograph() const;
    Story flash();
    void keep(const Ref<Surface>& photo, int number, bool right); // In a frame beside the window.
    Point placeOf(const Thing& photo) const;
    void look(Entity& photo); // Brings it before the window, or puts it back.

    Ref<Container> body_; // Of the camera, around the middle of the screen.
    Ref<Clip> mark_;      // On a photo, right or wrong.
    Thing shutter_, large_;
    Character director_;
    Story talk_;
};

} // namespace game::film
