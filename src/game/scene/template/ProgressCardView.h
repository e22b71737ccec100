#pragma once
// The base of cards on which progress leaves marks, such as badges or check marks. A new mark is celebrated the first
// time that the player sees the card:
//
//     void Bracelet::build(CardItem& card) {
//         for (const auto charm : charms) burst(card, "charms", charm);
//         if (draw(card, "content.lion_line", "lion_delivered", "lion_shown")) clip("content.lion_icon").hide();
//     }
//
// A mark that needs no celebration is one line: clip("badges.compass").show(has("compass")).

#include "game/cards/CardContentView.h"

namespace game {

class ProgressCardView : public CardContentView {
public:
    using CardContentView::CardContentView;

protected:
    // The holder's child that is named like the event appears in a burst of stars. Until then it is invisible, or as
    // drawn if `hide` is false. The event "<event>_shown" remembers that it has been seen.
    void burst(CardItem&, std::string_view holder, std::string_view event, double delay = 1, bool hide = true);

    // The clip draws itself, and rests on its last frame from then on. It is removed if the event is not stored.
    // Returns whether that is.
    bool draw(CardItem&, std::string_view clip, const std::string& event, const std::string& shownEvent);
};

} // namespace game
