/*
 * Turns an animal's two pupils together towards random directions, thirty times a second, until
 * the animal is gone.
 */
#include "game/scenes/film/wildLife/dartingEyes.h"

#include "platform/display/Container.h"

namespace game::film {

Story dartEyes(ScriptedGroup& scene, Thing animal, bool facesRight) {
    constexpr double step = 1. / 30, chanceToLookElsewhere = 1. / 50;
    const auto lookElsewhere = [] { return 180 * randomUnit() - 90; };
    double aim = lookElsewhere(), angle = 0;
    while (animal) {
        if (randomUnit() < chanceToLookElsewhere) aim = lookElsewhere();
        // Goes a quarter of the remaining way per step: from 0 towards 80 it passes 20, 35 and
        // 46.25, so the pupils slow down as they arrive.
        angle += ((facesRight ? -aim : aim) - angle) / 4;
        for (const char* pupil : {"head.eye1.pupil", "head.eye2.pupil"})
            if (const auto art = animal.art()->child<DisplayObject>(pupil)) art->setRotation(angle);
        await(scene.wait(step));
    }
}

} // namespace game::film
