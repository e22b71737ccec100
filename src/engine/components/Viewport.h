/*
 * Holds the size of the visible area and dispatches a signal when it is set, so that listeners
 * need not poll.
 */
#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Signal.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"
#include "vessa/Node.h"

#include <cmath>

namespace engine {

// Tells an entity how large the visible area is.
class Viewport : public Component {
public:
    explicit Viewport(double width = 0, double height = 0) : width_(width), height_(height) {}

    double width() const { return width_; }
    double height() const { return height_; }
    // NaN leaves a side as it is: after 800 by 600, setDimensions(1024) gives 1024 by 600. Equal
    // values are dispatched too; only a call with two NaNs is not.
    void setDimensions(double width, double height = notGiven) {
        if (std::isnan(width) && std::isnan(height)) return;
        if (!std::isnan(width)) width_ = width;
        if (!std::isnan(height)) height_ = height;
        changed.dispatch(*this);
    }
    Signal<Viewport&> changed;

private:
    double width_, height_;
};

struct ViewportNode : Node {
    Slot<Viewport> viewport;
};

} // namespace engine
