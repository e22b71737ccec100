#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Done.h"
#include "platform/display/Container.h"

namespace platform {
class Tweening;
}

namespace engine {

// A full-screen box of one colour, used to fade scenes in and out:
//
//     await(screenEffects->fadeToBlack(0.7));
//
// Fades run in real time, even while the scene is paused. Starting a fade ends the previous one.
class ScreenEffects : public Object {
public:
    // The box covers its container from the start.
    ScreenEffects(Container*, double width, double height, double darkenAlpha = 1, Color = 0, Point corner = {});

    const Ref<Container>& box() const { return box_; }
    double darkenAlpha; // The box's alpha when it is fully dark.

    Done fadeFromBlack(double seconds = 0);
    Done fadeToBlack(double seconds = 0); // A duration of 0 darkens the screen at once.
    void show() { box_->setVisible(true); }
    void hide() { box_->setVisible(false); }

    static Done screenFlash(Container*, double width, double height, Color = 0xFFFFFF, double seconds = 1);

    // These create a display object without adding it to a container.
    static Ref<Container> createBox(double width, double height, Color = 0, Point corner = {});
    // The vignette is clear in the middle.
    static Ref<Container> createVignette(double width, double height, Color = 0);

private:
    void cancelFade();
    Done fade(double seconds, double from, double to);
    void fadedOut(int fade);

    Ref<Container> box_;
    Ref<Tweening> fade_;
    Done fading_;
    int fades_ = 0;
};

} // namespace engine
