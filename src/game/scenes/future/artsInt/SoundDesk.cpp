/*
 * Builds the sliders and turns a drag into sound and a drop into an answer. A drag starts the
 * sound silently, and AudioSliderSystem then makes it follow the knob's ratio. A drop finishes
 * pushed_ only at the very top and only while somebody waits for it. Otherwise the knob slides
 * back.
 */
#include "game/scenes/future/artsInt/SoundDesk.h"

#include "engine/components/Audio.h"
#include "engine/components/Interaction.h"
#include "engine/util/TweenUtils.h"
#include "game/components/motion/Draggable.h"
#include "game/creators/ui/SliderCreator.h"
#include "game/scene/asking.h"
#include "game/scenes/future/artsInt/AudioSliderSystem.h"
#include "game/util/hearing.h"
#include "platform/display/Clip.h"

namespace game::future {

namespace {
constexpr const char* sounds[] = {"effects/piano_01.mp3",           "effects/violin_01.mp3",
                                  "effects/electric_guitar_01.mp3", "effects/drumming_01.mp3",
                                  "effects/harmonica_01.mp3",       "effects/saxophone_01.mp3"};
}

SoundDesk::SoundDesk(Scene& scene) : shellApi_(*scene.shellApi) {
    scene.addSystem<AudioSliderSystem>();
    for (int number = 1; number <= std::ssize(sounds); ++number) sliders_.push_back(createSlider(scene, number));
    enable(false);
}

SoundDesk::Slider SoundDesk::createSlider(Scene& scene, int number) {
    constexpr double travel = 90;
    const Ref<Clip> art = scene.hitContainer()->child<Clip>("drag" + std::to_string(number));
    const Thing lamp = scene.clip("lamp" + std::to_string(number));
    // The knob is drawn at the lower end of its travel. With y at 400 it moves between 400, ratio
    // 0, and 310, ratio 1.
    const Thing knob = SliderCreator::create(art, &scene, {art->x(), art->y() - travel, 0, travel},
                                             {.vertical = true, .inverse = true});
    knob->add<Audio>();
    knob->add<AudioSlider>(lamp);
    const Ref<Draggable> draggable = knob->get<Draggable>();
    draggable->forward = false; // It stays behind the people.
    draggable->drag.add(this, &SoundDesk::playSound, number);
    draggable->drop.add(this, &SoundDesk::releaseSlider, number);
    keepInSight(knob);
    keepInSight(lamp);
    return {knob, lamp};
}

void SoundDesk::enable(bool enable) {
    enabled_ = enable;
    for (const Slider& slider : sliders_) slider.knob->get<Interaction>()->lock = !enable;
}

void SoundDesk::playSound(Entity& knob, int number) {
    knob.get<Audio>()->play(sounds[number - 1], {.baseVolume = 0});
    // Who cannot hear the sound sees at once which instrument it is.
    if (!canHear(shellApi_)) sliders_[number - 1].lamp.stop("instrument");
}

void SoundDesk::releaseSlider(Entity& knob, int number) {
    // pushed_ is over before the first call of pushed() and after each answer. A second slider let
    // go at the top thus cannot overwrite slider_.
    if (knob.get<Ratio>()->decimal() < 1 || pushed_.isOver()) return slideBack(&knob);
    slider_ = number;
    pushed_.finish();
}

// Each call replaces the last Done, so only one caller at a time can wait here.
Done SoundDesk::pushed() { return pushed_ = Done(); }

void SoundDesk::reveal(int slider) {
    sliders_[slider - 1].lamp.stop("instrument");
    sliders_[slider - 1].knob->get<Interaction>()->lock = true; // It has answered.
}

void SoundDesk::returnSlider(int slider) {
    const Thing& knob = sliders_[slider - 1].knob;
    slideBack(knob);
    // Looks at enabled_ instead of simply unlocking, as the desk may have been switched off since
    // reveal().
    knob->get<Interaction>()->lock = !enabled_;
}

// The higher it stands, the longer it takes. Its sound fades with it.
void SoundDesk::slideBack(const Ref<Entity>& knob) {
    TweenUtils::entityTo<Ratio>(knob, knob->get<Ratio>()->decimal(), {{"decimal", 0}});
}

} // namespace game::future
