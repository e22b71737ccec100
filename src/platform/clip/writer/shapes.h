#pragma once
#include "platform/clip/writer/bytes.h"
#include "platform/paint/art.h"

#include <functional>

namespace platform {

using PictureId = std::function<int(const std::shared_ptr<const Pixels>&)>;

// What follows the number of a shape in its tag.
void writeShape(ClipBytes&, const Art&, const PictureId&);

} // namespace platform
