// Lets the display tree link until the clip reader has landed. Who lands it deletes this file.
#include "platform/clip/definition.h"

namespace platform {

[[gnu::weak]] SharedArt MorphDefinition::at(double) const { return nullptr; }

} // namespace platform
