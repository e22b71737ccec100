#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::tropical {

// The picnic of the sixteen food cards, a jigsaw that the player completes piece by piece. Opened for a new card, it
// shows that piece, says its word and closes itself.
class Jigsaw : public DragAndDropPopup {
public:
    explicit Jigsaw(std::string newCard = "");

private:
    void build() override;
    void restorePiece(const Thing& piece, const std::string& card);
    Story showNewCard(std::string card);
    void placedEntity(Entity& piece, Entity& slot, bool correct) override;
    void allDropsSatisfied() override;

    std::string newCard_;
};

} // namespace game::tropical
