#pragma once
#include "game/ui/popup/RoredorPopup.h"

namespace game::future {

// The story of Zarava's life. Ten of its words are wrong, and a tap corrects them.
class ZaravasBio : public RoredorPopup {
public:
    ZaravasBio();

private:
    void build() override;
    Story correct();
    Story askAfter(Done praise);

    struct Word {
        Thing thing;
        Ref<TextField> field;
        int lineBreaks = 0; // Before it.
    };
    void createWords();
    Word createWord(std::string_view text, int lineBreaks);
    void addMargin(const Word& word);
    void layOut() const;
    void highlight(Entity& word, const Ref<TextField>& field, bool on);

    std::vector<Word> words_;
};

} // namespace game::future
