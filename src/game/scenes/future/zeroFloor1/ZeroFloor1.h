#pragma once
#include "game/scenes/future/shared/ExhibitionFloor.h"

namespace game::future {

// The first floor of Zendell's museum, where the island begins: an old man with a white mustache brings the player
// here, gives him the time-hole detector, and leaves. Nobody notices that he is Zendell.
class ZeroFloor1 : public ExhibitionFloor {
public:
    void init(Container* parentContainer = nullptr) override;
    void loaded() override;

private:
    Story arriveWithOldMan();
    void giveWhatIsMissing();

    Character oldMan_;
    Thing timeMachine_;
};

} // namespace game::future
