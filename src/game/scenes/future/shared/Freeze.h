#pragma once
#include "game/effects/EmitterPreset.h"

namespace game::future {

// The slow drizzle of blue blobs around somebody who is frozen.
class Freeze : public EmitterPreset {
public:
    void init(double blobSize, double radius);
};

} // namespace game::future
