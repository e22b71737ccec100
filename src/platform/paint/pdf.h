#pragma once
#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"

#include <string>

namespace platform {

// A document of one page that a picture fills. The page's size is in points, 72 to an inch.
std::string pdfOf(const Pixels&, Point page);

} // namespace platform
