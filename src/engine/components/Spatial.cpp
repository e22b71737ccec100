/*
 * Sets the uniform scale, restores the defaults and describes a Spatial's fields for use by name.
 */
#include "engine/components/Spatial.h"

#include "platform/data/classes.h"

namespace engine {

void Spatial::setScale(double scale) {
    // Mirrored means that the two signs differ: with scaleX -2 and scale 2, setScale(3) gives
    // scaleX -3. A NaN scaleX counts as not mirrored.
    const bool mirrored = !std::isnan(scaleX) && std::signbit(scaleX) != std::signbit(scale_); // Zeros are signed, too.
    scale_ = scale;
    scaleX = mirrored ? -scale : scale;
    scaleY = scale;
}

void Spatial::reset() {
    x = 0;
    y = 0;
    rotation = 0;
    setScale(1);
    width = height = Watched(notGiven);
    // The cleared marks keep this from counting as a written size; invalidate() still requests a
    // render.
    width.marks = height.marks = 0;
    invalidate();
}

void describe(ClassOf<Spatial>& c) {
    c.named("engine.components.Spatial").kind(Kind::Component).takes<double, double>();
    c.field("x", &Spatial::x).field("y", &Spatial::y).field("rotation", &Spatial::rotation);
    c.field("scaleX", &Spatial::scaleX).field("scaleY", &Spatial::scaleY);
    c.field("width", &Spatial::width).field("height", &Spatial::height);
    c.field("scale", &Spatial::scale, &Spatial::setScale);
}

} // namespace engine
