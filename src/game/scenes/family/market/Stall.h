#pragma once

#include "game/ui/popup/DragAndDropPopup.h"

namespace game::family {

// A market stall with four goods, under which the player drags their labels. A complete one shows its praise
// until the player taps that or the close button.
class Stall : public DragAndDropPopup {
public:
    static constexpr int COUNT = 3;

    explicit Stall(int number = 1); // From 1 to COUNT.

    static std::string completeEvent(int number); // Is stored when that stall has all its labels.

private:
    void build() override;
    void addLabel(const std::string& word, int slot, const Rectangle& area);
    void placedEntity(Entity& piece, Entity& target, bool correct) override;
    void allDropsSatisfied() override;

    int number_;
};

} // namespace game::family
