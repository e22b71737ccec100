#pragma once
// Shows one picture with a close button. Item cards open it by name, with the parameters "screenAsset" and
// "groupPrefix".
//
//     await(open<OneShotPopup>("scenes/family/street/poster")->removed);

#include "game/ui/popup/Popup.h"

namespace game {

class OneShotPopup : public Popup {
public:
    explicit OneShotPopup(std::string art = "", bool fill = true);

    bool fill; // Fits the art's "content" to the screen, with black bars. Otherwise it is only centred.

    void init(Container* parent = nullptr) override;

protected:
    void preparePopup() override;
};

// Registers the popups that data files can name and that belong to no island.
void registerPopups();

} // namespace game
