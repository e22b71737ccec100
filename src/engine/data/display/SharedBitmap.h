#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/Bitmap.h"

namespace engine {

// Pixels shared by several bitmaps. They are reference counted, so destroying one bitmap does not affect the others.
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
    void destroy() override; // Releases this bitmap's reference.

private:
    void count(Surface*, int change);
};

} // namespace engine
