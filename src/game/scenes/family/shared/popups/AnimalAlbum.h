#pragma once
#include "game/ui/popup/Popup.h"

namespace game::family {

// The album of the sixteen animal cards. The player leafs through it and taps a card to hear its name. Opened for a new
// card, it fades that card in, speaks its name and closes itself.
class AnimalAlbum : public Popup {
public:
    explicit AnimalAlbum(std::string newCard = "");

private:
    static constexpr int CARDS_PER_PAGE = 4;
    struct AlbumCard {
        std::string imageId;  // The label of its picture in a slot.
        std::string itemId;   // The event that is stored once the card is gained.
        std::string audioURL; // Below the speech folder, without ".mp3".
    };

    void build() override;
    void readPages();
    void showPage(int page);
    void turnPage(int step);
    Done sayName(int slot);
    void cardTapped(int slot);
    Story showNewCard(int page, int slot);

    std::string newCard_;
    std::vector<std::vector<AlbumCard>> pages_;
    std::vector<Thing> slots_;
    Thing back_, forward_; // The buttons that turn the page.
    int page_ = 0;
    Done speaking_ = Done::already(); // The name of the card that was tapped.
};

} // namespace game::family
