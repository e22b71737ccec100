#pragma once
#include "game/ui/popup/RoredorPopup.h"

namespace game::tropical {

// The governor describes Bob-a-Job's three helpers, and the player puts their pictures together: eyes, mouth, hair and
// its colour. The third mistake ends it.
class Email : public RoredorPopup {
public:
    Email();

private:
    void build() override { drawPictures(); }
    Story drawPictures();
    Story choose(std::string attribute, int right);
    Story refuse(Thing choice);
    void startPicture(int crony);

    int mistakes_ = 0;
};

} // namespace game::tropical
