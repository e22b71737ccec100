#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

#include <string>

namespace game {

// A part's position in the character's stacking order. The PartLayerSystem applies changes in the next frame.
class PartLayer : public Component {
public:
    explicit PartLayer(int layer = 0) : layer_(layer) {}

    int layer() const { return layer_; }
    void setLayer(int childIndex) {
        layer_ = childIndex;
        invalidate = true;
    }
    // Moves the part to the index above or below another part's.
    void setInsert(std::string_view partId, bool above = true) {
        if (partId.empty()) return;
        insertPartTarget = partId;
        isAbove = above;
        invalidate = true;
    }
    void clearInsert() { insertPartTarget.clear(); }

    bool invalidate = false;
    std::string insertPartTarget;
    bool isAbove = false;

private:
    int layer_;
};

} // namespace game
