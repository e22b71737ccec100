#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/Watched.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

namespace engine {

// Where an entity is, how it is turned and how large. What is not a number is taken from its display object.
class Spatial : public Component {
public:
    Spatial() = default;
    explicit Spatial(double x, double y = notGiven) {
        this->x = x;
        this->y = y;
    }

    // Who looks for changes.
    static constexpr uint8_t forMotion = 1, forRender = 2;

    // In the coordinates of the display object's container. A write wins over the motion, which goes on from there.
    Watched x{notGiven, 0xFF}, y{notGiven, 0xFF};
    Watched rotation{notGiven};                 // degrees, clockwise
    Watched scaleX{notGiven}, scaleY{notGiven}; // a negative scaleX mirrors: a character then faces right
    Watched width{notGiven}, height{notGiven};  // writing one makes the display object that large

    // The last scale written. Writing keeps a mirrored one mirrored; a scaleX of 0 counts as mirrored, so art that
    // grows from nothing is grown by scaleX and scaleY.
    double scale() const { return scale_; }
    void setScale(double);

    void reset();
    Point position() const { return {x, y}; }
    void setPosition(Point p) { x = p.x, y = p.y; }

    // Whether the display object must be written again.
    bool invalid() const {
        return invalidated ||
               ((x.marks | y.marks | rotation.marks | scaleX.marks | scaleY.marks | width.marks | height.marks) &
                forRender);
    }
    void invalidate() { invalidated = true; }
    void rendered() { // written out: it is done for everything that moves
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
