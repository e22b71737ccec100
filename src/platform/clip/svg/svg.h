#pragma once
// Art clips are drawn as SVG. docs/art.md says how a source names children, frames and the rest.

#include "platform/clip/definition.h"

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

namespace platform {

struct SvgPlace {
    std::filesystem::path path = "clip.svg"; // of the source: links start beside it,
    std::filesystem::path top = ".";         // and here when they begin with "/"
};

// The clip that an SVG source describes. What can't be expressed raises an SvgError: "file:line: reason".
// `linked` gets the other files that it is made of.
SharedClip readSvg(std::string source, const SvgPlace& = {}, std::vector<std::filesystem::path>* linked = nullptr);

class SvgError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

} // namespace platform
