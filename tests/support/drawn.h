#pragma once
// Builds clips from a few lines of SVG in the format of docs/art.md.

#include "art-compiler/svg/svg.h"
#include "platform/display/Clip.h"

#include <string>

namespace platform {

inline Ref<Clip> drawn(const std::string& inside) {
    return make<Clip>(
        art::readSvg("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 100\">" + inside + "</svg>"));
}

// A moving square, with its labels by frame number: "1: wave; 12: gotoAndPlay(wave)".
inline Ref<Clip> film(int frames, const std::string& labels = "") {
    const Ref<Clip> sheet = drawn("<g id=\"film\" data-frames=\"" + std::to_string(frames) + "\" data-labels=\"" +
                                  labels + "\"><rect id=\"square\" width=\"5\" height=\"5\" data-motion=\"" +
                                  std::to_string(frames) + ": x " + std::to_string(frames) + "\"/></g>");
    return sheet->child<Clip>("film");
}

} // namespace platform
