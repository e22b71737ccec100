#pragma once
#include "game/gameNamespace.h"
#include "platform/paint/Surface.h"
#include "vessa/Component.h"

#include <vector>

namespace game {

// One frame as a picture, and where that lies in its clip.
struct BitmapFrameData {
    int frame; // from 1
    Ref<Surface> data;
    double x, y;
};

// The frames of a clip as pictures. Entities may share one; its pictures go with the last of them.
class BitmapSequence : public Component {
public:
    explicit BitmapSequence(double quality = 1) : quality(quality) {}
    const double quality; // pixels for a unit of the clip

    std::vector<BitmapFrameData> frameData;               // those that differ from the frame before, in order
    const BitmapFrameData* getFrameData(int frame) const; // that shows a frame; none when there are none
    void destroy() override { frameData.clear(); }
};

} // namespace game
