#pragma once
#include "game/gameNamespace.h"
#include "platform/display/TextField.h"
#include "vessa/Component.h"

namespace game {

// The text above the mouse cursor, which shows the label of the tooltip under it.
class CursorLabel : public Component {
public:
    explicit CursorLabel(TextField* textField) : textField(textField) {}
    Ref<TextField> textField;
    int offsetY = -17; // From the entity's position to the centre of the text.
};

} // namespace game
