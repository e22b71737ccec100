#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Done.h"
#include "platform/display/Container.h"

namespace platform {
class Tweening;
}

namespace engine {

// A box of one colour over the screen. Each scene comes out of one and goes into it:
//
//     await(screenEffects->fadeToBlack(0.7));
//
// Fades run in real time, also while the scene is paused. A new one ends the one before it.
class ScreenEffects : public Object {
public:
    // Covers its container at once.
    ScreenEffects(Container*, double width, double height, double darkenAlpha = 1, Color = 0, Point corner = {});

    const Ref<Container>& box() const { return box_; }
    double darkenAlpha; // of the box when it is fully dark

    Done fadeFromBlack(double seconds = 0);
    Done fadeToBlack(double seconds = 0); // 0 does not darken
    void show() { box_->setVisible(true); }
    void hide() { box_->setVisible(false); }

    static Done screenFlash(Container*, double width, double height, Color = 0xFFFFFF, double seconds = 1);

    // To be put somewhere.
    static Ref<Container> createBox(double width, double height, Color = 0, Point corner = {});
    static Ref<Container> createVignette(double width, double height, Color = 0); // clear in the middle

private:
    Done fade(double seconds, double from, double to);
    void fadedOut(int fade);

    Ref<Container> box_;
    Ref<Tweening> fade_;
    Done fading_;
    int fades_ = 0;
};

} // namespace engine
