#pragma once
// Art clips are drawn as SVG. docs/art.md says how a source names children, frames and the rest.

#include "platform/clip/ClipDefinition.h"

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

namespace platform {

// The clip that an SVG source describes. Links start beside `path`; one that begins with "/" starts in the nearest
// folder above that has it. What can't be expressed raises an SvgError: "file:line: reason". `linked` gets the other
// files that the clip is made of.
SharedClip readSvg(std::string source, const std::filesystem::path& path = "clip.svg",
                   std::vector<std::filesystem::path>* linked = nullptr);

class SvgError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

} // namespace platform
