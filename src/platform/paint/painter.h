#pragma once
#include "platform/paint/drawlist.h"
#include "platform/paint/pixels.h"

#include <memory>

namespace platform {

enum class Quality : uint8_t { Low, Medium, High, Best }; // the effort of smoothing edges

// Turns draw lists into pixels: for the screen, for snapshots, for the hit bitmap and for tests. Pictures of
// vector art are kept by art, scale and tint, so that a frame mostly composes pictures.
class Painter {
public:
    Painter();
    ~Painter();

    void paint(const DrawList&, Pixels& onto, Quality = Quality::High);
    void forget(); // gives back the kept pictures
    size_t keptBytes() const;

private:
    struct Kept;
    std::unique_ptr<Kept> kept_;
};

} // namespace platform
