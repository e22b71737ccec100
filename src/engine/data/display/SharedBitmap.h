#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/Bitmap.h"

namespace engine {

// Pixels that several bitmaps show. Each holds a claim, so one that goes takes nothing from the others.
class SharedBitmapData : public Surface {
public:
    using Surface::Surface;
    int bitmapsAddedTo() const { return bitmaps_; }

private:
    friend class SharedBitmap;
    int bitmaps_ = 0;
};

class SharedBitmap : public Bitmap {
public:
    explicit SharedBitmap(Ref<Surface> pixels = nullptr, bool smooth = false);
    ~SharedBitmap() override;
    void setSurface(Ref<Surface>) override;
    void destroy() override; // gives up its claim

private:
    void count(Surface*, int change);
};

} // namespace engine
