#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/Watched.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

namespace engine {

// An entity's position, rotation and size. A value that is NaN is initialised from the display object.
class Spatial : public Component {
public:
    Spatial() = default;
    explicit Spatial(double x, double y = notGiven) {
        this->x = x;
        this->y = y;
    }

    // Dirty-flag bits, one for each reader.
    static constexpr uint8_t forMotion = 1, forRender = 2;

    // The position in the display object's container. A write overrides the Motion, which continues from there.
    Watched x{notGiven, 0xFF}, y{notGiven, 0xFF};
    Watched rotation{notGiven};                 // Degrees, clockwise.
    Watched scaleX{notGiven}, scaleY{notGiven}; // A negative scaleX mirrors the art; a character then faces right.
    Watched width{notGiven}, height{notGiven};  // Writing one resizes the display object.

    // The last uniform scale set. Setting it preserves mirroring, even through 0.
    double scale() const { return scale_; }
    void setScale(double scale);

    void reset();
    Point position() const { return {x, y}; }
    void setPosition(Point p) { x = p.x, y = p.y; }

    // Whether the display object is out of date.
    bool invalid() const {
        return invalidated ||
               ((x.marks | y.marks | rotation.marks | scaleX.marks | scaleY.marks | width.marks | height.marks) &
                forRender);
    }
    void invalidate() { invalidated = true; }
    void rendered() { // Clears the render system's dirty flags.
        x.seenBy(forRender), y.seenBy(forRender), rotation.seenBy(forRender);
        scaleX.seenBy(forRender), scaleY.seenBy(forRender);
        width.seenBy(forRender), height.seenBy(forRender);
        invalidated = false;
    }

private:
    bool invalidated = true;
    double scale_ = 1;
};

} // namespace engine
