#pragma once
// Compiles SVG into clips. docs/art.md describes how a source declares children, frames and motion.

#include "art-compiler/names.h"
#include "platform/clip/ClipDefinition.h"

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

namespace art {

// Compiles an SVG source. Links are relative to `path`; one that begins with "/" is searched for in each parent folder
// in turn. Unsupported input throws an SvgError, "file:line: reason". `linked` receives the files that the clip depends
// on.
SharedClip readSvg(std::string source, const std::filesystem::path& path = "clip.svg",
                   std::vector<std::filesystem::path>* linked = nullptr);

class SvgError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

} // namespace art
