#pragma once
// The full-screen popup that shows the player's cards, a page at a time, in a grid that scrolls sideways. A tap on a card
// enlarges it, and one on its button acts at once, in either size. A scene that reacts to such a button waits for the
// inventory to go:
//
//     if (const Ref<Group> inventory = getGroupById(Inventory::GROUP_ID)) await(inventory->removed);

#include "game/ui/inventory/InventoryPage.h"
#include "game/ui/popup/Popup.h"

#include <deque>

namespace engine {
class ScreenEffects;
}

namespace game {

class CardGroup;
class CardView;
class GridControlScrollable;
class MultiStateToggleButton;
class Ratio;

class Inventory : public Popup {
public:
    static constexpr char GROUP_ID[] = "inventory";
    static constexpr char ISLAND[] = "island", STORE[] = "store", CUSTOM[] = "custom"; // The ids of the pages.
    static constexpr char TABLEAU_ID[] = "cardTableau";                                // The id of the grid's entity.
    static constexpr char OPEN_SATCHEL_AUDIO[] = "effects/ui_open_bag.mp3";

    explicit Inventory(Container* container = nullptr);
    ~Inventory() override;

    bool makeCloseButton = true; // It must be set before init.

    // The id of the page that is shown. The profile keeps it, and the sub-type, from one opening to the next.
    const std::string& currentType() const { return currentType_; }
    std::string currentSubType;

    void init(Container* parent = nullptr) override;
    void load() override;
    void loaded() override;

protected:
    static constexpr char EMPTY_ISLAND_CARDS_MESSAGE[] =
        "Your inventory is empty.\nExplore the island and see what you can find!";

    virtual void createPages(); // The first one is ISLAND.
    void createInventoryPage(const std::string& pageId, std::string_view defaultTitle, std::string emptyMessage);
    void handleCloseClicked() override;

private:
    // --- The screen
    Ref<Clip> art(std::string_view name) const; // Throws if it is missing, which removes the popup.
    void layOut();
    void setupLabels();
    Story openPopup();
    void track(const std::string& event);

    // --- Pages
    InventoryPage& pageNamed(std::string_view pageId); // An unknown id gives the first page.
    void changePage(const std::string& pageId);
    std::vector<CardSet> cardSetsOf(const std::string& pageId) const;
    void prepareCards(InventoryPage& page) const;

    // --- The grid
    void createGrid();
    void setupSlider();
    void arrangeCards(int rows);
    void switchLayout();
    void onBarClicked();
    Story swipe();
    void saveScrollPosition();
    void lockSlide(bool lock = true);
    void allowScrolling();

    // --- Cards
    void onCardActivated(Entity& entity, const Weak<CardView>& view);
    void onCardDeactivated(Entity& entity, const Weak<CardView>& view);
    void cardItemLoaded(const Ref<CardItem>& card);
    void showCard(CardView& view);
    Story captureCards();
    double slotScale() const;
    Ref<CardView> viewHolding(const CardItem& card) const; // Returns null if the card is out of view.
    void cardClicked(Entity& entity, const Weak<CardView>& view);
    void onDarkeningClicked();
    void closeSelectionCard();
    void onCardAction(const std::vector<CardAction>& actions, bool blockClose);

    std::vector<InventoryPage> pages_;
    InventoryPage* activePage_ = nullptr;
    std::string currentType_ = ISLAND;

    Rectangle portHole_; // The area in which cards are seen.
    Ref<Entity> tableau_, knob_;
    Ref<GridControlScrollable> grid_;
    Ref<Ratio> ratio_; // The scroll position, which the grid and the slider share.
    Ref<MultiStateToggleButton> layoutButton_;
    Ref<TextField> message_;

    Weak<CardGroup> cardGroup_;
    std::vector<Weak<CardView>> views_;     // A fixed pool, which serves any number of cards.
    Weak<CardView> selection_, hiddenView_; // The enlarged card, and the card of the grid that it stands for.
    bool buttonPressed_ = false;            // In the grid. The same click reaches the card next, which stays there.
    std::deque<Ref<CardItem>> uncaptured_;  // The cards that wait for their picture.
    Ref<BitmapWrapper> loadingCard_, loadingWheel_;
    Ref<ScreenEffects> darkening_;
};

} // namespace game
