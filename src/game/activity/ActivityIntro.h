#pragma once
#include "game/ui/popup/Popup.h"

namespace game {

// Shows a game's title, picture and directions over its board. The start button removes it.
class ActivityIntro : public Popup {
public:
    static constexpr char art[] = "activity/activityIntro";

    // The kind of game chooses the picture.
    ActivityIntro(Container* container, std::string title, std::string directions, std::string kind);

    // Returns the directions as a touch screen shows them, with "tap" for each lower-case "click".
    static std::string forTouchScreen(std::string directions);

private:
    void build() override;
    void start();

    std::string title_, directions_, kind_;
};

} // namespace game
