/*
 * Reads the text of a motion into a sorted list of keys per track and computes the state at any
 * frame from them. The constructor splits the text into keyframes, and readKey() spreads each one
 * over the tracks it names, so tracks can have their keys at different frames. place(), color()
 * and outline() find the neighbouring keys through stepAt() and interpolate between them. A track
 * without keys yields its resting value.
 */
#include "art-compiler/svg/keyframes.h"

#include "art-compiler/svg/values.h"

#include <fmt/core.h>

namespace art {

namespace {

double linear(double t) { return t; }
double easeIn(double t) { return t * t; }
double easeOut(double t) { return t * (2 - t); }
// Two parabolas that meet at one half: 0.25 gives 0.125, and 0.75 gives 0.875.
double easeInOut(double t) { return t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); }
double hold(double t) { return t < 1 ? 0 : 1; }

struct Step {
    size_t from, to;
    double fraction;
};

// Returns the two keys around a frame and the eased position between them.
template <class Keys> Step stepAt(const Keys& keys, double frame) {
    // Needs at least one key. Up to the first key its value applies, and from the last one on that
    // key's value holds.
    if (frame <= keys.front().frame) return {0, 0, 0};
    // With linear keys at 1 and 9, frame 3 gives (3 - 1) / (9 - 1) = 0.25; with easeIn it gives
    // 0.0625. The divisor can't be zero, because the constructor makes the frames rise.
    for (size_t i = 1; i < keys.size(); ++i)
        if (frame < keys[i].frame)
            return {i - 1, i, keys[i].ease((frame - keys[i - 1].frame) / (keys[i].frame - keys[i - 1].frame))};
    return {keys.size() - 1, keys.size() - 1, 0};
}

} // namespace

double Motion::rest(Track track) { return track == ScaleX || track == ScaleY || track == Alpha ? 1 : 0; }

Motion::Motion(std::string_view text, const Outline* drawn) {
    double last = 0;
    for (std::string_view key : parts(text, ';')) {
        Scanner scanner(key);
        const double frame = scanner.number();
        scanner.expect(':');
        if (frame <= last) throw BadValue("the frames of a motion must rise, from 1 on");
        last = frame;
        readKey(frame, scanner.rest(), drawn);
    }
}

void Motion::readKey(double frame, std::string_view properties, const Outline* drawn) {
    // Values are collected first and stored after the loop, since an easing word may follow them
    // and applies to the whole keyframe.
    std::vector<std::pair<Track, double>> values;
    std::optional<Outline> outline;
    Ease ease = linear;
    Scanner scanner(properties);
    while (!scanner.done()) {
        const std::string_view word = scanner.word();
        if (word == "x") values.emplace_back(X, scanner.number());
        else if (word == "y") values.emplace_back(Y, scanner.number());
        else if (word == "turn") values.emplace_back(Turn, scanner.number());
        else if (word == "scale") {
            const double across = scanner.number();
            values.emplace_back(ScaleX, across);
            values.emplace_back(ScaleY, scanner.atNumber() ? scanner.number() : across);
        } else if (word == "alpha") values.emplace_back(Alpha, scanner.number());
        else if (word == "tint") {
            scanner.expect('#');
            const Color color = readColor("#" + std::string(scanner.word())).value_or(0);
            values.emplace_back(Red, redOf(color)), values.emplace_back(Green, greenOf(color)),
                values.emplace_back(Blue, blueOf(color));
            // Without a number the tint has full strength.
            values.emplace_back(Tint, scanner.atNumber() ? scanner.number() : 1);
        } else if (word == "in") ease = easeIn;
        else if (word == "out") ease = easeOut;
        else if (word == "inout") ease = easeInOut;
        else if (word == "hold") ease = hold;
        else if (word == "d" && drawn) {
            // Path data takes up the rest of the keyframe, so "d" has to be its last property.
            outline = Outline::ofPath(scanner.rest());
            break;
        } else throw BadValue(fmt::format("a motion can't have \"{}\"", word.empty() ? scanner.rest() : word));
    }
    for (const auto& [track, value] : values) {
        auto& keys = tracks_[track];
        // Relies on Red, Green and Blue being the last tracks of the enum. Tint comes before them
        // and so starts from 0, which lets the colour fade in.
        const bool color = track >= Red; // a tint starts in its own colour, not from black
        // A track first named after frame 1 gets a starting key there: "8: x 30" stores 0 at frame
        // 1 and 30 at frame 8.
        if (keys.empty() && frame > 1) keys.push_back({1, color ? value : rest(track), linear});
        keys.push_back({frame, value, ease});
    }
    if (outline) {
        // The morph starts from the element's drawn outline.
        if (outlines_.empty() && frame > 1) outlines_.push_back({1, *drawn, linear});
        // throws if the commands differ
        if (!outlines_.empty()) Outline::between(outlines_.back().outline, *outline, 0);
        outlines_.push_back({frame, std::move(*outline), ease});
    }
}

double Motion::lastFrame() const {
    double last = outlines_.empty() ? 1 : outlines_.back().frame;
    // readKey() adds a key to each track it creates, so back() has an element to return.
    for (const auto& [track, keys] : tracks_) last = std::max(last, keys.back().frame);
    return last;
}

double Motion::at(Track track, double frame) const {
    const auto found = tracks_.find(track);
    if (found == tracks_.end()) return rest(track);
    const auto [from, to, fraction] = stepAt(found->second, frame);
    // Outside the keys both indices are the same, and the interpolation returns that key's value.
    return std::lerp(found->second[from].value, found->second[to].value, fraction);
}

Matrix Motion::place(const Matrix& rest, double frame) const {
    // Read from the right: scaling and turning happen in the element's own space, then its resting
    // matrix applies, and the movement comes last, in the parent's space.
    return Matrix::moved(at(X, frame), at(Y, frame)) * rest * Matrix::turned(at(Turn, frame)) *
           Matrix::scaled(at(ScaleX, frame), at(ScaleY, frame));
}

ColorTransform Motion::color(double frame) const {
    // A tint mixes the original colour with the target. With a tint of 0.25 and a red of 200, the
    // factor is 0.75 and the offset 50, so a red of 100 becomes 125.
    const double tint = at(Tint, frame);
    ColorTransform color;
    color.redFactor = color.greenFactor = color.blueFactor = static_cast<float>(1 - tint);
    color.redOffset = static_cast<float>(std::round(at(Red, frame) * tint));
    color.greenOffset = static_cast<float>(std::round(at(Green, frame) * tint));
    color.blueOffset = static_cast<float>(std::round(at(Blue, frame) * tint));
    color.alphaFactor = static_cast<float>(at(Alpha, frame));
    return color;
}

Outline Motion::outline(double frame) const {
    // Requires changesOutline(), as stepAt() reads the first key without checking for one.
    const auto [from, to, fraction] = stepAt(outlines_, frame);
    return Outline::between(outlines_[from].outline, outlines_[to].outline, fraction);
}

} // namespace art
