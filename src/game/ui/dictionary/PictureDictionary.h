#pragma once
#include "game/ui/dictionary/dictionaryItems.h"
#include "game/ui/popup/Popup.h"

namespace platform {
template <class T> class ClassOf;
}

namespace game {

// An illustrated word list, browsed by topic or by letter, down to a single word that can be heard. A card opens it by
// its class name, with the name of the dictionary file as the parameter "xml".
class PictureDictionary : public Popup {
public:
    PictureDictionary();

    void destroy() override;

private:
    // --- Set-up
    void build() override;
    Ref<Clip> art(std::string_view path) const { return screen->child<Clip>(path); }
    void layOut();
    void setUpScrollBar();
    Story loadEntries();
    std::string picturePath(const DictionaryItem& item) const;

    // --- Browsing
    void showTopics();
    void showLetters();
    const DictionaryItems& shownItems() const;
    void openItem(Entity& picture, size_t index);
    void goBack(size_t depth);
    void crumbClicked(Entity&, size_t depth) { goBack(depth); }
    void showPath();
    void showGrid(const DictionaryItems& items);
    void showOneItem(const DictionaryItem& word);
    void showTrail();
    Ref<Container> pictureOf(const DictionaryItem& item) const;
    void makeTappable(Container* display, const std::string& name, Callback<Entity&> onClick);
    void sayWord();

    // --- Scrolling
    void moveContent(int step);
    Story swipe();
    void showRowOnKnob();
    void scrollBarDrag();
    void scrollAreaClicked(Entity& track);

    DictionaryItems topics_, letters_;
    bool byLetter_ = false;
    std::vector<const DictionaryItem*> path_; // The topic or letter that is open, and then the word.

    double scale_ = 1;
    Rectangle area_; // Where the grid is shown.
    Thing page_, knob_, topicButton_, azButton_;
    Ref<Container> trail_;
    std::vector<Thing> tappable_; // The entries and crumbs on screen.
    int row_ = 0, rows_ = 0; // The row at the top, and how many can be there: below the last of them lies another one.
    double rowHeight_ = 0;
    Done moving_ = Done::already(), speaking_ = Done::already();
};

void describe(ClassOf<PictureDictionary>&);

} // namespace game
