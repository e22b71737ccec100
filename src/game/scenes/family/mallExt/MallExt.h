#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The street in front of the mall. Oscar introduces his family, and a learning game earns an ice cream.
class MallExt : public FamilyScene {
public:
    MallExt() : FamilyScene(FOUND_MILLIE) {}
    void loaded() override;

private:
    void finishedActivity(const ActivityResult& result) override;
    void showBusSign();
    void putLadyIntoVan();
    Story introduceFamily();
};

} // namespace game::family
