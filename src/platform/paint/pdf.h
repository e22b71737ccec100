#pragma once
#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"

#include <string>

namespace platform {

// Returns a one-page PDF file filled by the image. The page size is in points, 72 to an inch.
std::string pdfOf(const Pixels&, Point page);

} // namespace platform
