/*
 * Moves each letter by a damped spring towards its anchor, which itself bobs if `doWave` is set,
 * and pushes it away from the pointer. The steps are per update and ignore the elapsed time.
 */
#include "game/ui/transitions/LoadingScreenLetterSystem.h"

#include "game/components/input/Input.h"

namespace game {

void LoadingScreenLetterSystem::updateNode(LoadingScreenLetterNode& node, double) {
    LoadingScreenLetterComponent& letter = *node.movingLetterComponent;
    Spatial& spatial = *node.spatial;
    const auto* art = node.display->object<Container>();
    if (!art) return;

    letter.waveTime -= letter.waveSpeed;
    const double wave = std::sin(letter.waveTime);
    if (letter.doWave) letter.base = letter.start + Point{0.5 * std::cos(letter.waveTime), wave} * letter.waveMag;
    // At the top of the wave `wave` is -1 and the overlay is fully opaque.
    if (const Ref<DisplayObject> shade = art->getChildByName("overlay")) shade->setAlpha(-wave);

    const Point place = spatial.position();
    Point push = (letter.base - place) * letter.k;
    if (shellApi->inputEntity) {
        const Point away = shellApi->inputEntity->get<Input>()->target - place;
        const double angle = std::atan2(away.y, away.x), near = letter.maxRepelDistance - away.length();
        // A pointer 40 units away gives `near` = 60 and a push of 3 units away from it; from 100
        // units on there is none.
        if (near > 0) push = push - Point{std::cos(angle), std::sin(angle)} * (0.05 * near);
    }
    letter.velocity = (letter.velocity + push) * letter.damp;
    spatial.setPosition(place + letter.velocity);
    spatial.rotation = letter.velocity.x;

    if (!letter.hasBody) return;
    for (const char* part : {"Extrusion", "Outline"})
        if (const Ref<DisplayObject> body = art->parent()->getChildByName(art->name() + part)) {
            // These clips are siblings of the letter, not its children, so they do not follow it
            // by themselves.
            body->setPosition(spatial.position());
            body->setRotation(spatial.rotation);
        }
}

} // namespace game
