/*
 * Sets up the room in `loaded`: six actors each wish for a garment, and the events that the room
 * listens for start its stories. A complete sorting in the popup gives all six garments at once,
 * and a stored flag then marks each actor who is dressed. `ORGANIZED_ACTORS` ends this part: until
 * it is stored, `beginShow` waits for it.
 */
#include "game/scenes/tropical/clothes/Clothes.h"

#include "game/dialog/Dialog.h"
#include "game/scene/afterwards.h"
#include "game/scene/giving.h"
#include "game/scenes/tropical/clothes/SortClothes.h"

#include <fmt/core.h>

namespace game::tropical {

using N = TropicalNames;
// What the actors "actor1" to "actor6" want.
static constexpr std::array garments{N::HAT, N::COAT, N::BLACK_T_SHIRT, N::WHITE_T_SHIRT, N::BLUE_SHIRT, N::WHITE_HAT};

void Clothes::loaded() {
    TropicalScene::loaded();
    setupFoodCard("item239", BURGER2_CARD);
    int number = 0;
    for (const char* garment : garments) {
        // Numbers begin at 1, so the hat belongs to "actor1" and is remembered as
        // "dressed_actor1". The order of `garments` therefore decides who wants what.
        const std::string actor = fmt::format("actor{}", ++number);
        wishes(character(actor), {.item = garment, .refusal = "no_thanks", .stores = "dressed_" + actor});
    }
    on("open_clothes_popup", &Clothes::sortClothes);
    if (!stored(DRESSED_ALL_ACTORS)) on(DRESSED_ALL_ACTORS, &Clothes::callToViv); // Later, Adrian tells the way.
    on("put_on_scarf", &Clothes::tryScarfOn);
    on("getItem_yellow_scarf", &Clothes::takeScarfOff);
    if (!stored(ORGANIZED_ACTORS)) beginShow();
    if (stored(STOPPED_BOB_A_JOB)) // Viv no longer speaks of the rain when she has given the scarf.
        if (const Ref<DialogEntry> scarf = character("viv")->get<Dialog>()->getDialog("keep"))
            static_cast<DialogData&>(*scarf).link.clear();
}

// `complete` is read only after the popup has gone, so `clothes` must be held until then. If the
// player closes it early, he gets nothing and Adrian says "sorry".
Story Clothes::sortClothes() {
    const auto clothes = open<SortClothes>();
    await(clothes->removed);
    if (clothes->complete) await(giveAll({garments.begin(), garments.end()}));
    await(character("adrian").say(clothes->complete ? "thanks" : "sorry"));
}

Story Clothes::callToViv() {
    if (stored(ORGANIZED_ACTORS)) co_return;
    const Character viv = character("viv");
    const auto locked = lockControls();
    await(player().walkTo({viv.x() - 95, player().y()}, {.face = Facing::Right}));
    await(viv.sayCurrent());
}

// Started while the scene loads, it sleeps until the event comes. The controls are locked only
// after that, or the player could never dress the actors.
Story Clothes::beginShow() {
    await(event(ORGANIZED_ACTORS)); // Viv's line stores it.
    const auto locked = lockControls();
    await(silence(*this));
    await(showKey());
    await(character("viv").say("star"));
}

} // namespace game::tropical
