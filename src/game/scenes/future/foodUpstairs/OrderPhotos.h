#pragma once
#include "game/ui/popup/RoredorPopup.h"

namespace game::future {

// Dee's seven photos. She tells what happened, and the player taps one photo after another. The third mistake ends it.
class OrderPhotos : public RoredorPopup {
public:
    OrderPhotos();

    const Done won; // Completes with the last photo. The popup closes when Dee has commented on it.

private:
    void build() override;
    Story play();
    Story request(std::string comment = "");
    void enlarge(const Thing& photo);
    void shrink(const Thing& photo);
    void place(int photo);

    std::vector<Thing> photos_;
    int current_ = 0; // The photo that Dee asks for.
    Story request_;
};

} // namespace game::future
