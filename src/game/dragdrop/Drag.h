#pragma once
#include "game/gameNamespace.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Component.h"

#include <optional>

namespace game {

// A piece of a drag-and-drop puzzle.
class Drag : public Component {
public:
    Drag(DisplayObject* asset, std::string id, std::optional<Point> origin)
        : asset(asset), id(std::move(id)), origin(origin) {}

    Ref<DisplayObject> asset;        // Copies are snapshots of it. If it has frames, they show the stack.
    std::string id;                  // Drop targets accept or refuse it by this.
    std::optional<Point> origin;     // Where it returns to. Without one it stays where it was released.
    bool enabled = true;             // False from its release until it has returned or is taken back.
    std::optional<Point> shownScale; // Its scale before a drop target hid it.
};

} // namespace game
