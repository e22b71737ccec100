#pragma once
#include "game/scenes/film/shared/StarTrailer.h"

namespace game::film {

// Vidodovo's trailer. He lies in his bed, below the blanket, until everybody is at the beach.
class TrailerVidodovo : public StarTrailer {
public:
    void loaded() override;

private:
    void wakeUp() { vidodovo_.sayCurrent(); }
    void leaveBed();

    Character vidodovo_;
};

} // namespace game::film
