#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Object.h"
#include "platform/base/geometry.h"
#include "platform/data/numbers.h"

#include <optional>
#include <string>

namespace game {

// The tooltip of something that can be tapped.
class LabelData : public Object {
public:
    explicit LabelData(std::string type = "", std::string text = "") : type(std::move(type)), text(std::move(text)) {}

    std::string type, id, text; // The type names a cursor, such as "click" or "exitLeft".
    double x = notGiven, y = notGiven;
    std::optional<Point> offset;

    std::string toString() const { return "[LabelData type:" + type + " id:" + id + " text:" + text + "]"; }
};

} // namespace game
