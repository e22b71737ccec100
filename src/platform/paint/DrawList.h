#pragma once
// What a picture is made of, flat and in painting order. The display tree writes it, the painter reads it; a
// painter on a graphics card could stand in without touching the tree.

#include "platform/paint/Art.h"
#include "platform/paint/Filter.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace platform {

class DrawList {
public:
    enum class Kind : uint8_t {
        Art,     // vector art
        Picture, // pixels
        Layer,   // what follows up to its End is painted as a whole, then goes through the layer's colour
        Mask,    // what follows up to Masked is a mask, not seen itself; only its fills cut, whatever their alpha
        Masked,  // what follows up to its End shows only where the fills of the mask are painted
        End
    };
    struct Layer {
        Blend blend = Blend::Normal;
        const Filters* filters = nullptr;
        // Who is painted, and a number that changes with each change of its look (its own place left aside): the
        // painter keeps the finished picture. 0: do not keep.
        uint64_t object = 0, look = 0;
        Bounds bounds; // of the content in its own space, without filters
    };
    struct Command {
        Kind kind = Kind::End;
        bool smooth = true; // of a picture
        Matrix matrix;      // from the object's own space to the target's pixels
        ColorTransform color;
        std::shared_ptr<const Art> art;
        std::shared_ptr<const Pixels> picture;
        uint64_t pictureLook = 0; // changes when the pixels do
        Layer layer;
    };

    std::vector<Command> commands;
    double scale = 1; // target pixels for one design unit: the lengths of filters are multiplied by it
};

} // namespace platform
