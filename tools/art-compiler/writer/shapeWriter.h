#pragma once
#include "art-compiler/writer/ClipBytes.h"
#include "platform/paint/Art.h"

#include <functional>

namespace platform {

using PictureId = std::function<int(const std::shared_ptr<const Pixels>&)>;

// Writes the body of a shape tag, after its id.
void writeShape(ClipBytes&, const Art&, const PictureId&);

} // namespace platform
