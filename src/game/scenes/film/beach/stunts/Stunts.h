#pragma once
#include "game/scene/Character.h"
#include "game/ui/popup/Popup.h"

namespace game::film {

// Four people who are looking for work, through the viewfinder: one rides, one swims, one surfs and one sails. The
// arrows turn it to the next one.
class Stunts : public Popup {
public:
    Stunts();

private:
    void build() override;
    Story bringIn();
    Story lookAround();
    Story swim(Character swimmer);
};

} // namespace game::film
