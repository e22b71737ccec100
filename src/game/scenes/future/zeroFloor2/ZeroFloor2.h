#pragma once
#include "game/scenes/future/shared/ExhibitionFloor.h"

namespace game::future {

// The second floor of the museum, at noon. Its clock has thirteen hours.
class ZeroFloor2 : public ExhibitionFloor {
public:
    void loaded() override;
};

} // namespace game::future
