#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

#include <algorithm>

namespace game {

// Signals when a collider starts or stops touching a hit. It needs an EntityIdList and the HitTestSystem.
//
//     ledge->add<HitTest>()->onEnter.addOnce(this, &Cave::crumble);
class HitTest : public Component {
public:
    Signal<Entity&, const std::string&> onEnter, onExit; // Each carries the hit, then the collider's id.
    bool hit = false;                                    // Some collider touched it at the last update.
    std::vector<std::string> hitIds;                     // The ids of those colliders.

    bool isHitting(std::string_view id) const { return std::ranges::find(hitIds, id) != hitIds.end(); }
};

} // namespace game
