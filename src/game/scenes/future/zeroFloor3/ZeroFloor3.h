#pragma once
#include "game/scenes/future/shared/ExhibitionFloor.h"

namespace game::future {

// The third floor of the museum, in the evening. The last case stands behind a curtain until all friends are safe: it
// waits for the player. Serena then gives him a vest that locks him in time.
class ZeroFloor3 : public ExhibitionFloor {
public:
    void loaded() override;

private:
    Story meetSerena();
};

} // namespace game::future
