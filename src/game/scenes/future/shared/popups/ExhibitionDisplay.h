#pragma once
#include "game/ui/popup/Popup.h"

namespace game::future {

class THD;

// A friend's case, seen from near. It grows out of the case in the museum, and shrinks back into it.
class ExhibitionDisplay : public Popup {
public:
    // The corner is the upper left one of the case, on the screen. The detector can be tapped as soon as the popup
    // closes.
    ExhibitionDisplay(const std::string& character, Point corner, const Ref<THD>& detector);
    void destroy() override;

private:
    void build() override;
    void closing() override;

    Ref<THD> detector_;
};

} // namespace game::future
