/*
 * Keeps an effect facing the way of a followed Spatial by comparing the sign of its scaleX before
 * each step and flipping x values in place.
 */
#include "game/effects/MirroredPreset.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void MirroredPreset::turnWith(Spatial* followed) {
    followed_ = followed;
    setMirrored(followed && followed->scaleX < 0);
}

void MirroredPreset::beforeStep() {
    if (followed_) setMirrored(followed_->scaleX <= 0);
}

void MirroredPreset::setMirrored(bool mirrored) {
    // Each flip negates what is there, so a second one for the same side would undo the first.
    if (mirrored == std::exchange(mirrored_, mirrored)) return;
    const auto mirror = [](auto* initializer) {
        if (LineZone* line = initializer ? initializer->zone.template as<LineZone>() : nullptr)
            line->start.x *= -1, line->end.x *= -1;
    };
    mirror(find<particles::Position>());
    mirror(find<particles::Velocity>());
    if (auto* acceleration = find<particles::Accelerate>()) acceleration->x *= -1;
}

} // namespace game
