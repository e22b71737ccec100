#pragma once
#include "game/gameNamespace.h"
#include "platform/display/Bitmap.h"
#include "vessa/Component.h"

namespace game {

// The one bitmap that shows the frames of a BitmapSequence in turn.
class BitmapTimeline : public Component {
public:
    explicit BitmapTimeline(Bitmap* bitmap) : bitmap(bitmap) {}
    Ref<Bitmap> bitmap;
    int frame = 0; // that it shows, from 1
};

} // namespace game
