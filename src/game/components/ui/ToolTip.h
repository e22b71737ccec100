#pragma once
#include "game/data/ui/ToolTipType.h"
#include "vessa/Component.h"

#include <string>

namespace game {

// Tells what a tap on an entity does. It sits on the entity itself (the mouse pointer shows it) or on a child that
// follows it, so that touch devices can show an icon there.
class ToolTip : public Component {
public:
    explicit ToolTip(std::string type = ToolTipType::CLICK, std::string label = "")
        : type(std::move(type)), label(std::move(label)) {}

    std::string type, label;
    bool showing = false;      // the icon has come up
    bool loadingAsset = false; // its art is on the way
};

// As long as an entity has it, the mouse pointer reacts to its tooltip.
class ToolTipActive : public Component {
public:
    bool useParentDisplayForHitTest = true; // to the parent entity's art, where there is one
};

// Marks a tooltip that is an icon of its own.
class FloatingToolTip : public Component {};

} // namespace game
