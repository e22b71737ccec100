#pragma once
#include "game/ui/popup/OneShotPopup.h"

namespace game::tropical {

// The island's newspaper, with the player's name in its articles and his face in its photo.
class TropicalIslandNews : public OneShotPopup {
public:
    TropicalIslandNews();

private:
    void build() override;
    void writeName(std::string_view article);
    Story takePhoto();
};

} // namespace game::tropical
