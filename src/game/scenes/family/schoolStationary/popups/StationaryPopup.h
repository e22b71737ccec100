#pragma once
#include "game/ui/popup/Popup.h"

namespace game::family {

// What the checklist shows.
struct Checklist {
    std::vector<std::string> correct = {}; // The kinds of which the player has exactly enough.
    std::string right = {};                // The one of them that has just been completed.
    bool wrong = false;                    // The player has just taken something that the list does not ask for.
};

// Miss Campbell's list of missing stationery. After it has shown a new check mark or a cross, it closes by itself.
class StationaryPopup : public Popup {
public:
    explicit StationaryPopup(Checklist checklist = {});

private:
    void build() override;
    Story showVerdict(Thing mark, std::string soundPath);

    Checklist checklist_;
};

} // namespace game::family
