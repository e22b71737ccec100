#pragma once
#include "game/data/ui/ToolTipType.h"
#include "platform/base/geometry.h"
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
    bool showing = false;      // The icon is visible.
    bool loadingAsset = false; // The icon's art is loading.
};

// The mouse cursor reacts to an entity's tooltip only while the entity has this component.
class ToolTipActive : public Component {
public:
    bool useParentDisplayForHitTest = true; // Hit-tests the parent entity's art, if there is a parent.
};

// Marks a tooltip that is shown as an icon in the scene.
class FloatingToolTip : public Component {
public:
    Point tip; // Where it points, from the place of its thing.
};

} // namespace game
