#pragma once
#include "game/gameNamespace.h"
#include "platform/paint/Surface.h"
#include "vessa/Component.h"

#include <vector>

namespace game {

// One rasterised frame, and its offset within the clip.
struct BitmapFrameData {
    int frame; // Counted from 1.
    Ref<Surface> data;
    double x, y;
};

// The rasterised frames of a clip. Entities may share one sequence, which is freed with the last of them.
class BitmapSequence : public Component {
public:
    explicit BitmapSequence(double quality = 1) : quality(quality) {}
    const double quality; // Pixels per unit of the clip.

    // The frames that differ from their predecessor, in order.
    std::vector<BitmapFrameData> frameData;
    // Returns the bitmap that is visible on a frame, or null if the sequence is empty.
    const BitmapFrameData* getFrameData(int frame) const;
    void destroy() override { frameData.clear(); }
};

} // namespace game
