#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

namespace platform {
class Container;
}
namespace engine {
class Group;
}

namespace game::ProgressBarCreator {

// Makes a bar of art that has a child "bar". The art stays where it is and never fades.
Ref<Entity> createFromDisplay(Container* art, Group* group = nullptr);

struct Options {
    Ref<Entity> followed = {}; // The bar becomes this entity's child and travels with it.
    Point offset = {};         // From the followed entity.
    std::string asset = "ui/general/progressBar";
};
// Loads a bar that is visible only while it moves. The entity is returned at once and gets its art later.
Ref<Entity> create(Group* group, Container* container, const Options& options = {});

} // namespace game::ProgressBarCreator
