#pragma once
#include "game/scene/Thing.h"
#include "platform/base/Signal.h"
#include "vessa/Component.h"

namespace game::film {

// A bird that flies to and fro above its prey, and dives at it whenever it may.
class Pterodactyl : public Component {
public:
    // Lets the clip, whose art faces left, hunt.
    static Pterodactyl& hunt(const Thing& bird, const Thing& prey);

    bool dives = false;
    Signal<> caught; // It then hangs in the air until its machine is switched on again.

    void destroy() override { caught.removeAll(); }
};

} // namespace game::film
