#include "game/scenes/tropical/myFamily/MyFamily.h"

#include "game/scene/afterwards.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"

namespace game::tropical {

namespace {
constexpr std::array cronies{"disguiso", "lucy", "dave", "kat"}; // In the order in which they are found.
} // namespace

void MyFamily::loaded() {
    TropicalScene::loaded();
    setupFoodCard("item213", NUTS_CARD);
    on("next", &MyFamily::capture);
    if (stored(CAPTURED_CRONIES)) return;

    const Character police = character("police");
    if (has(BINOCULARS)) police.setCurrent(hiddenCrony());
    if (has(BINOCULARS) || comesBack(*this)) approach(police); // Whoever has none gets them from her.
}

std::string MyFamily::hiddenCrony() const {
    for (const std::string crony : cronies)
        if (!stored(CAPTURED + crony)) return crony;
    return "";
}

Story MyFamily::capture() {
    const Character police = character("police");
    store(CAPTURED + hiddenCrony());
    const std::string next = hiddenCrony();
    if (next.empty()) {
        await(thankPlayer());
        co_return;
    }
    const auto listening = blockApproaches(); // Until then, she would ask for the same one again.
    await(silence(*this));
    police.setCurrent("wheres_" + next);
    police.sayCurrent(); // It ends with the answer that announces the next event.
}

Story MyFamily::thankPlayer() {
    store(CAPTURED_CRONIES);
    take(BINOCULARS);
    const auto locked = lockControls();
    await(silence(*this));
    await(character("police").say("thanks"));
    await(showKey());
    await(character("police").say("star"));
}

} // namespace game::tropical
