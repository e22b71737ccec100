#pragma once
// Art clips are drawn as SVG. docs/art.md says how a source names children, frames and the rest.

#include "platform/clip/definition.h"

#include <filesystem>
#include <stdexcept>

namespace platform {

// The clip that an SVG source describes. `path` is where it lies: links start there, and at `top` when they begin
// with "/". What can't be expressed raises an SvgError: "file:line: reason".
SharedClip readSvg(std::string source, const std::filesystem::path& path = "clip.svg", const std::filesystem::path& top = ".");

class SvgError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

} // namespace platform
