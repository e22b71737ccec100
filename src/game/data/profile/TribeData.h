#pragma once
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <string>

namespace game {

// A player's tribe, and the jersey that shows it.
class TribeData : public Object {
public:
    TribeData() = default;
    TribeData(int index, std::string id, std::string name, std::string_view jersey = "");

    int index = 0;
    std::string id, name, jersey;

    std::string toString() const;
};
void describe(ClassOf<TribeData>&);

} // namespace game
