#pragma once
#include "game/ui/popup/Popup.h"

namespace game::family {

// What the list says to the last piece.
struct Checklist {
    std::string right = {}; // The kind of which the player has just got enough.
    bool wrong = false;     // The player has just taken something that the list does not ask for.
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
