#pragma once
#include "art-compiler/preview/PreviewCanvas.h"
#include "platform/clip/ClipDefinition.h"

#include <filesystem>

namespace art {

// Loads a clip file, or compiles an SVG source as the build would. Throws on failure.
[[nodiscard]] SharedClip loadClip(const std::filesystem::path& path);

struct Tile {
    std::string caption;
    PreviewCanvas picture;
};

// Lays pictures out in rows, each above its caption.
[[nodiscard]] PreviewCanvas contactSheet(const std::vector<Tile>& tiles);

// Returns the scale at which an area fits into a square of the given size.
inline double scaleToFit(const Rectangle& area, double size) { return size / std::max(area.width, area.height); }

} // namespace art
