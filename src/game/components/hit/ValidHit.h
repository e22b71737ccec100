#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Map.h"
#include "vessa/Component.h"

namespace game {

// Limits the hits that a collider accepts. A hit without an Id is always accepted.
//
//     ghost->add<ValidHit>("wall1", "wall2")->inverse = true; // everything but these two
class ValidHit : public Component {
public:
    template <std::convertible_to<std::string_view>... Ids> explicit ValidHit(const Ids&... ids) {
        ((hitIds[ids] = true), ...);
    }

    bool inverse = false; // The listed ids are refused instead of accepted.
    Map<bool> hitIds;

    // Accepts or refuses one hit, whatever `inverse` is.
    void setHitValidState(std::string_view id, bool valid = true) { hitIds[id] = valid != inverse; }
    bool accepts(std::string_view id) const { return hitIds[id] != inverse; }
};

} // namespace game
