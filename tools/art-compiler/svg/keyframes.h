#pragma once
#include "art-compiler/svg/pathData.h"
#include "platform/paint/color.h"

#include <functional>
#include <map>

namespace platform::svg {

// How something moves from frame to frame: "1: turn -5; 8: turn 5 inout; 16: turn -5 inout". Each property runs
// between the frames that name it, from its rest on.
class Motion {
public:
    Motion() = default;
    Motion(std::string_view text, const Outline* drawn); // of a path, which may change into others

    bool empty() const { return tracks_.empty() && outlines_.empty(); }
    double lastFrame() const;
    bool fades() const { return tracks_.count(Alpha); }
    bool changesOutline() const { return !outlines_.empty(); }

    // Frames count from 1.
    Matrix place(const Matrix& rest, double frame) const; // moves in the space outside, turns and scales in its own
    ColorTransform color(double frame) const;
    Outline outline(double frame) const;

private:
    enum Track : uint8_t { X, Y, Turn, ScaleX, ScaleY, Alpha, Tint, Red, Green, Blue };
    using Ease = double (*)(double);
    struct Key {
        double frame, value;
        Ease ease; // on the way to it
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

} // namespace platform::svg
