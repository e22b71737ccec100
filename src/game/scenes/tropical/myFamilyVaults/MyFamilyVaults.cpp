/*
 * Keeps the way behind the painting shut until the word search has been solved. loaded either
 * shows lever and painting already opened, or lets the door answer with a hint and waits for the
 * event that starts searchWords.
 */
#include "game/scenes/tropical/myFamilyVaults/MyFamilyVaults.h"

#include "game/scene/asking.h"
#include "game/ui/popup/WordSearch.h"

namespace game::tropical {

static constexpr char opened[] = "opened";

void MyFamilyVaults::loaded() {
    TropicalScene::loaded();
    setupFoodCard("item214", APPLE_CARD);
    const Thing lever = clip("lever"), painting = clip("painting");
    if (stored(WORD_SEARCH)) {
        lever.stop(opened);
        painting.stop(opened);
        return;
    }
    keepInSight(painting); // The player talks about the chair in it.
    door("door2").opensAfter(WORD_SEARCH, this, &MyFamilyVaults::askForWay);
    on("open_word_search_popup", &MyFamilyVaults::searchWords);
}

void MyFamilyVaults::askForWay() { player().say("that chair looks familiar"); }

Story MyFamilyVaults::searchWords() {
    const Character butler = character("butler");
    const auto search = open<WordSearch>("scenes/tropical/myFamilyVaults/wordSearch");
    await(search->removed);
    // The popup can also be closed unsolved; then nothing is stored, and the door stays shut.
    if (!search->complete) {
        butler.say("fail");
        co_return;
    }
    // Stored before the lever and the painting move, so that whoever leaves midway finds both open
    // on the next visit.
    store(WORD_SEARCH);
    const auto locked = lockControls();
    await(butler.say("pass")); // "Look behind the painting!"
    await(butler.walkTo(clip("lever")));
    await(clip("lever").play());
    const auto camera = lockCamera(clip("painting"));
    await(wait(0.7)); // It gets there first, and shows the way for a moment.
    await(clip("painting").play());
    await(wait(1));
}

} // namespace game::tropical
