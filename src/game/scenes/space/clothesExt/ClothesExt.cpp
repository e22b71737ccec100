#include "game/scenes/space/clothesExt/ClothesExt.h"

namespace game::space {

namespace {
constexpr char TRICKSTER_INSIDE_CLOTHES[] = "trickster_inside_clothes";
}

void ClothesExt::loaded() {
    SpaceScene::loaded();
    if (!stored(TRICKSTER_INSIDE_CLOTHES)) hideInShop();
}

Story ClothesExt::hideInShop() {
    setUpTrickster(RED_TRICKSTER);
    {
        const auto held = lockControls() + lockCamera(trickster);
        await(tricksterMockPlayer("teehee"));
        await(trickster.walkTo(thing("door2")));
        sound("effects/door_open.mp3");
        await(trickster.move(0.3, {.alpha = 0}));
    }
    remove(trickster);
    store(TRICKSTER_INSIDE_CLOTHES);
}

} // namespace game::space
