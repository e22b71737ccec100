/*
 * Finds the bitmap for a frame by binary search, as an entry stays visible until the next one
 * begins.
 */
#include "game/components/timeline/BitmapSequence.h"

#include <algorithm>

namespace game {

const BitmapFrameData* BitmapSequence::getFrameData(int frame) const {
    if (frameData.empty()) return nullptr;
    const auto next = std::upper_bound(frameData.begin(), frameData.end(), frame,
                                       [](int frame, auto& data) { return frame < data.frame; });
    // With entries for frames 1, 4 and 9, frame 6 finds 9 and steps back to 4. A frame before the
    // first entry gets the first.
    return next == frameData.begin() ? &*next : &next[-1];
}

} // namespace game
