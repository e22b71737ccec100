#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// A park of mushrooms and slugs, out of which the yellow trickster drinks the colors. The player mends its sign, and an
// old picture reminds the keeper of how everything looked.
class Nature : public SpaceScene {
public:
    void loaded() override;

private:
    Story mendSign();
    Story showPicture();
    Story askAboutPicture();
    Story colorizeWorld();

    // --- Animals. The ones that are named after it have been grey since the trickster came.
    void setUpCreatures();
    void setUpBird(const std::string& name);
    void setUpInsect(const std::string& name);
    void colorizeCreatures();

    std::vector<Thing> birds_, lids_;
    std::vector<Ref<Container>> bodies_; // Of the insects.
};

} // namespace game::space
