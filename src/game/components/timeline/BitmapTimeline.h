#pragma once
#include "game/gameNamespace.h"
#include "platform/display/Bitmap.h"
#include "vessa/Component.h"

namespace game {

// The bitmap that displays the current frame of a BitmapSequence.
class BitmapTimeline : public Component {
public:
    explicit BitmapTimeline(Bitmap* bitmap) : bitmap(bitmap) {}
    Ref<Bitmap> bitmap;
    int frame = 0; // The displayed frame, counted from 1.
};

} // namespace game
