#pragma once
#include "game/ui/popup/Popup.h"

namespace game::future {

// A friend's case, seen from near. It grows out of the case in the museum, and shrinks back into it.
class ExhibitionDisplay : public Popup {
public:
    // The corner is the upper left one of the case, on the screen.
    ExhibitionDisplay(const std::string& character, Point corner);

private:
    void build() override;
    void closing() override;
};

} // namespace game::future
