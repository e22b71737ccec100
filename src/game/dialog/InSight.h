#pragma once
#include "game/gameNamespace.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Component.h"
#include "vessa/Node.h"

namespace game {

// Word balloons keep off this art, for as long as it shows.
class InSight : public Component {
public:
    explicit InSight(DisplayObject* art = nullptr) : art(art) {}
    Weak<DisplayObject> art;
};

struct InSightNode : Node {
    Slot<InSight> inSight;
};

} // namespace game
