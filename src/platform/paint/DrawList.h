#pragma once
// A flat list of draw commands in painting order. The display tree writes it and the painter reads it, so a GPU
// renderer could replace the painter without touching the tree.

#include "platform/paint/Art.h"
#include "platform/paint/Filter.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace platform {

class CustomPaint;

class DrawList {
public:
    enum class Kind : uint8_t {
        Art,     // Draws vector art.
        Picture, // Draws an image.
        Custom,  // Draws content that paints itself. It is in target pixels already, so `matrix` is unused.
        Layer,   // The commands up to End are rendered offscreen, then composited as one image.
        Mask,    // The commands up to Masked define a mask. Only fills count, whatever their alpha.
        Masked,  // The commands up to End are clipped by that mask.
        End
    };
    struct Layer {
        Blend blend = Blend::Normal;
        const Filters* filters = nullptr;
        // The cache key: the object's identity, and a revision that changes with its appearance but not with its
        // position. An object of 0 is not cached.
        uint64_t object = 0, revision = 0;
        Bounds bounds; // The content's bounds in local space, without filters.
    };
    struct Command {
        Kind kind = Kind::End;
        bool smooth = true; // Whether an image is filtered bilinearly.
        Matrix matrix;      // Maps local space to target pixels.
        ColorTransform color;
        std::shared_ptr<const Art> art;
        std::shared_ptr<const Pixels> picture;
        uint64_t pictureRevision = 0; // Changes whenever the image's pixels do.
        std::shared_ptr<const CustomPaint> custom;
        Layer layer;
    };

    std::vector<Command> commands;
    double scale = 1; // Target pixels per design unit; filter lengths are multiplied by it.
};

} // namespace platform
