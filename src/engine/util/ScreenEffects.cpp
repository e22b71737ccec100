/*
 * Fades a coloured box over a container by tweening its alpha, and reports the end through a Done.
 * Each start first cancels the running fade and takes a new number, by which late completions are
 * recognised as stale.
 */
#include "engine/util/ScreenEffects.h"

#include "platform/base/Loop.h"
#include "platform/tween/Tweening.h"

namespace engine {

ScreenEffects::ScreenEffects(Container* container, double width, double height, double darkenAlpha, Color color,
                             Point corner)
    : darkenAlpha(darkenAlpha), box_(createBox(width, height, color, corner)) {
    box_->setAlpha(darkenAlpha);
    container->add(box_);
}

Done ScreenEffects::fadeFromBlack(double seconds) {
    if (seconds > 0) {
        Done done = fade(seconds, darkenAlpha, 0);
        // The number is read after fade() has raised it, so it belongs to this fade.
        done.then(this, &ScreenEffects::fadedOut, fades_);
        return done;
    }
    hide();
    return Done::already();
}

Done ScreenEffects::fadeToBlack(double seconds) {
    if (seconds > 0) return fade(seconds, 0, darkenAlpha);
    // Cancelling first keeps a running tween from overwriting the alpha set here.
    cancelFade();
    box_->setAlpha(darkenAlpha);
    show();
    return Done::already();
}

void ScreenEffects::cancelFade() {
    if (fade_) {
        fade_->kill();
        // A killed tween would leave its waiters hanging, so their Done is finished here, through
        // later(). That also triggers fadedOut for a fade from black, and the raised number then
        // stops it from hiding the box.
        later(fading_.finisher());
    }
    ++fades_;
}

Done ScreenEffects::fade(double seconds, double from, double to) {
    cancelFade();
    // A fresh Done separates this fade's waiters from those of the cancelled one.
    fading_ = Done();
    fade_ = Tweening::fromTo(box_, seconds, {{"alpha", from}}, {{"alpha", to}},
                             {.ease = Ease::Linear, .done = fading_.finisher()});
    fade_->run();
    show();
    return fading_;
}

void ScreenEffects::fadedOut(int fade) {
    if (fade == fades_) hide(); // Otherwise a newer fade is using the box.
}

Done ScreenEffects::screenFlash(Container* container, double width, double height, Color color, double seconds) {
    Done done;
    const Ref<Container> flash = container->add(createBox(width, height, color));
    // The flash removes its own box at the end, independently of the fades.
    done.then(flash.get(), &DisplayObject::removeFromParent);
    Tweening::to(flash, seconds, {{"alpha", 0}}, {.ease = Ease::Linear, .delay = 0.1, .done = done.finisher()})->run();
    return done;
}

Ref<Container> ScreenEffects::createBox(double width, double height, Color color, Point corner) {
    auto box = make<Container>();
    box->drawing().beginFill(color).rectangle(corner.x, corner.y, width, height).endFill();
    return box;
}

Ref<Container> ScreenEffects::createVignette(double width, double height, Color color) {
    const Rectangle all{0, 0, width, height};
    auto frame = make<Container>();
    frame->drawing().beginFill(radialGradient(all, {{color, 0, 0}, {color, 1, 255}}));
    frame->drawing().rectangle(0, 0, width, height).endFill();
    // The frame covers the full area, so it must not take pointer input from what lies beneath.
    frame->setPointerEnabled(false);
    return frame;
}

} // namespace engine
