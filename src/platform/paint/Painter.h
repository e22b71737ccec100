#pragma once
#include "platform/paint/DrawList.h"
#include "platform/paint/Pixels.h"
#include "platform/paint/Quality.h"

#include <memory>

namespace platform {

// Turns the draw lists of a running show into pixels. Pictures of vector art are kept by art, scale and tint, so
// that a frame mostly composes pictures.
class Painter {
public:
    Painter();
    ~Painter();
    Painter(const Painter&) = delete;

    void paint(const DrawList&, Pixels& onto, Quality = Quality::High);
    void forget(); // gives back the kept pictures
    size_t keptBytes() const;

private:
    std::unique_ptr<class Gallery> gallery_;
};

// One picture by itself, exact in every pixel whatever was painted before: for snapshots, the hit bitmap and tests.
void paintOnce(const DrawList&, Pixels& onto, Quality = Quality::High);

} // namespace platform
