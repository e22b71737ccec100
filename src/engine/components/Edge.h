#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

namespace engine {

// An entity's collision box, relative to its position. Left and top are usually negative; the bottom is at its feet.
class Edge : public Component {
public:
    explicit Edge(double x = 0, double y = 0, double width = 0, double height = 0)
        : unscaled{x, y, width, height}, rectangle(unscaled) {}
    explicit Edge(const Rectangle& unscaled) : unscaled(unscaled), rectangle(unscaled) {}

    Rectangle unscaled;
    Rectangle rectangle; // The box with the current scale and mirroring applied. Setting a scale recomputes it.

    double scaleX() const { return scaleX_; }
    double scaleY() const { return scaleY_; }
    void setScaleX(double scale);
    void setScaleY(double scale);
    void setScale(double both) {
        setScaleX(both);
        setScaleY(both);
    }

private:
    double scaleX_ = 1, scaleY_ = 1;
};

} // namespace engine
