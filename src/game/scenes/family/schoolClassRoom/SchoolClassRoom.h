#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The classroom, with a learning game on its computer.
class SchoolClassRoom : public FamilyScene {
public:
    SchoolClassRoom() : FamilyScene(FOUND_RITA) {}
    void loaded() override;

private:
    void finishedActivity(const ActivityResult& result) override;
};

} // namespace game::family
