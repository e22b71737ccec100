#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

namespace engine {

// How far an entity reaches around its position, as a box: what it collides with. The left and top are negative as a
// rule, and the bottom is where its feet are.
class Edge : public Component {
public:
    explicit Edge(double x = 0, double y = 0, double width = 0, double height = 0)
        : unscaled{x, y, width, height}, rectangle(unscaled) {}
    explicit Edge(const Rectangle& unscaled) : unscaled(unscaled), rectangle(unscaled) {}

    Rectangle unscaled;
    Rectangle rectangle; // as its art is scaled and mirrored now; worked out when a scale is written

    double scaleX() const { return scaleX_; }
    double scaleY() const { return scaleY_; }
    void setScaleX(double);
    void setScaleY(double);
    void setScale(double both) {
        setScaleX(both);
        setScaleY(both);
    }

private:
    double scaleX_ = 1, scaleY_ = 1;
};

} // namespace engine
