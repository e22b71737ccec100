#pragma once
#include "game/scenes/future/atlantis/PlansPopup.h"

namespace game::future {

// The map of the new city. Trevor says where each model belongs, and the map shows it there.
class LayoutPlans : public PlansPopup {
public:
    LayoutPlans();

private:
    void build() override;
    void placedEntity(Entity& model, Entity& place, bool correct) override;
};

} // namespace game::future
