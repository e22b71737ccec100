#pragma once
#include "art-compiler/writer/BitWriter.h"
#include "platform/paint/Art.h"

#include <functional>

namespace art {

using PictureId = std::function<int(const std::shared_ptr<const Pixels>&)>;

// Writes the body of a shape tag, after its id.
void writeShape(BitWriter&, const Art&, const PictureId&);

} // namespace art
