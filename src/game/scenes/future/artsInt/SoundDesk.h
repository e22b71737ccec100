#pragma once
#include "game/scene/Scene.h"

namespace game::future {

// Six sliders, which are numbered from 1. Each plays an instrument, the louder the higher it is pushed. The lamp above
// it shows a note, until the player knows what he has heard.
//
//     await(desk->pushed());
//     if (desk->slider() == 5) …
//     desk->reveal(desk->slider());
class SoundDesk : public Object {
public:
    explicit SoundDesk(Scene& scene); // Its sliders are locked at first.

    void enable(bool enable = true);
    Done pushed();                         // Completes when the player lets a slider go at the very top,
    int slider() const { return slider_; } // and this is it. It stays there
    void returnSlider(int slider);         // until this is called. All others slide back by themselves.
    void reveal(int slider);               // Shows the instrument that it plays.

private:
    struct Slider {
        Thing knob, lamp;
    };
    Slider createSlider(Scene& scene, int number);
    void playSound(Entity& knob, int number);
    void releaseSlider(Entity& knob, int number);
    void slideBack(const Ref<Entity>& knob);

    const ShellApi& shellApi_;
    bool enabled_ = false;
    std::vector<Slider> sliders_;
    Done pushed_ = Done::already();
    int slider_ = 0;
};

} // namespace game::future
