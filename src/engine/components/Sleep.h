#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

#include <optional>

namespace engine {

// Lets an entity sleep while it is off screen: systems pass it over, and it is hidden. Its children sleep with it,
// unless they have a Sleep of their own.
class Sleep : public Component {
public:
    explicit Sleep(bool sleeping = false, bool ignoreOffscreenSleep = false)
        : sleeping(sleeping), ignoreOffscreenSleep(ignoreOffscreenSleep) {}

    bool sleeping;
    bool ignoreOffscreenSleep;     // `sleeping` is set by hand
    bool useEdgeForBounds = false; // its Edge is looked for on the screen, not its art
    std::optional<Rectangle> zone; // of the scene, that is looked for instead, wherever the entity is

    int errands = 0; // it stays awake until they are done: somebody waits for it
    void errandDone() { --errands; }
};

} // namespace engine
