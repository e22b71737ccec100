#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// Inside the family's house. When Rita has her stickers, she sets down a mouse that scares Zak out of hiding.
class MyHouse : public FamilyScene {
public:
    MyHouse() : FamilyScene(FOUND_ZAK) {}

    void loaded() override;

private:
    void hideZak();
    Story placeStickers();
    Story dadJoinsMom();
    Story giveStickerBook() override;
    Story scareZak();
    Story getStar(bool gold, int number) override;
};

} // namespace game::family
