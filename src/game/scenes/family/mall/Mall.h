#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// Inside the mall. Fenella's photos blow away; who finds and sorts them gets her camera, which lures Millie out of the
// chest.
class Mall : public FamilyScene {
public:
    Mall() : FamilyScene(FOUND_MILLIE) {}
    void loaded() override;

private:
    void setUpDepthZones();
    void zoneEntered() { player().toBack(); }
    void zoneLeft() { player().toFront(); }

    Story scatterPhotos();
    void pointUpstairs();
    Story photoTapped();
    Story takePhotosBack();
    Story sortPhotos();
    Story revealMillie();

    std::vector<Thing> photos_; // Those that Fenella still holds.
};

} // namespace game::family
