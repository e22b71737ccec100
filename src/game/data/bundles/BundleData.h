#pragma once
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <string>

namespace game {

// A set of cards, as profiles before version "1.2" store it. Later ones keep only its id.
class BundleData : public Object {
public:
    std::string id;
};
void describe(ClassOf<BundleData>&);

} // namespace game
