#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

#include <optional>

namespace engine {

// Lets an entity sleep while it is off screen, where systems skip it. Its children sleep with it unless they have a
// Sleep of their own.
class Sleep : public Component {
public:
    explicit Sleep(bool sleeping = false, bool ignoreOffscreenSleep = false)
        : sleeping(sleeping), ignoreOffscreenSleep(ignoreOffscreenSleep) {}

    bool sleeping;
    bool ignoreOffscreenSleep;     // When true, only the owner sets `sleeping`.
    bool absent = false;           // Sleeps for as long as this is true, whatever else would wake it.
    bool useEdgeForBounds = false; // The visibility test uses the Edge in place of the art.
    // If set, the visibility test uses this area of the scene, wherever the entity is.
    std::optional<Rectangle> zone;

    int keepAwakeCount = 0; // The entity stays awake while this count of pending waits is above zero.
    void releaseKeepAwake() { --keepAwakeCount; }
};

} // namespace engine
