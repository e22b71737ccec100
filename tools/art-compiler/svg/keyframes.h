#pragma once
#include "art-compiler/svg/pathData.h"
#include "platform/paint/color.h"

#include <functional>
#include <map>

namespace art {

// A keyframe animation, such as "1: turn -5; 8: turn 5 inout; 16: turn -5 inout". Each property is interpolated between
// the keyframes that name it, starting from its default.
class Motion {
public:
    Motion() = default;
    // `drawn` is the element's outline if it is a path, which may morph, and otherwise null.
    Motion(std::string_view text, const Outline* drawn);

    bool empty() const { return tracks_.empty() && outlines_.empty(); }
    double lastFrame() const;
    bool fades() const { return tracks_.count(Alpha); }
    bool changesOutline() const { return !outlines_.empty(); }

    // Frames count from 1.
    // Translates in the parent's space; rotates and scales in the element's own.
    Matrix place(const Matrix& rest, double frame) const;
    ColorTransform color(double frame) const;
    Outline outline(double frame) const;

private:
    enum Track : uint8_t { X, Y, Turn, ScaleX, ScaleY, Alpha, Tint, Red, Green, Blue };
    using Ease = double (*)(double);
    struct Key {
        double frame, value;
        Ease ease; // The easing of the interval that ends at this key.
    };
    struct OutlineKey {
        double frame;
        Outline outline;
        Ease ease;
    };
    static double rest(Track);
    double at(Track, double frame) const;
    void readKey(double frame, std::string_view properties, const Outline* drawn);

    std::map<Track, std::vector<Key>> tracks_;
    std::vector<OutlineKey> outlines_;
};

} // namespace art
