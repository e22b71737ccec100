#pragma once
#include "game/scenes/map/map/groups/IslandPopupPage.h"

namespace game {
class ContentRetrievalGroup;
}

namespace game::map {

// The page with the button that plays the island, downloads it first, or says that it is coming soon.
class IslandPage : public IslandPopupPage {
public:
    IslandPage();
    ~IslandPage() override;

    void load() override;

private:
    struct Action {
        std::string art; // Empty if the page has no button.
        Callback<Entity&> onClick = {};
    };
    Action chooseAction();
    Story setupButton(Action action);
    void playClicked();
    void downloadClicked();
    void retrievalResponse(bool success);
    Story loadIsland();

    std::string island_;
    Weak<ContentRetrievalGroup> retrieval_;
    bool entering_ = false;
};

} // namespace game::map
