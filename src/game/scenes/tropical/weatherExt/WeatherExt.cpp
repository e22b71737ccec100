/*
 * Sets up the foot of the station by what has been stored: before the player has been inside, the
 * gang stands at the entrance; afterwards both are gone and the way is free. goInside plays the
 * change between the two.
 */
#include "game/scenes/tropical/weatherExt/WeatherExt.h"

#include "game/dialog/Dialog.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"

namespace game::tropical {

static constexpr const char* gang[] = {"lucy", "dave", "kat"};

void WeatherExt::loaded() {
    TropicalScene::loaded();
    if (stored(STOPPED_BOB_A_JOB)) {
        remove(character("princessEmily")); // She celebrates on the beach.
        removePippin();
    } else askForMissingColors();
    // Emily comes up by herself if the key is complete, the coat is still missing and the player
    // is returning.
    const bool waitsForCoat = stored("key_complete") && !stored("gotItem_black_coat");
    if (waitsForCoat && comesBack(*this)) approach(character("princessEmily"));
    const Thing entrance = clip("entrance");
    if (stored(INSIDE_HIDEOUT)) {
        remove(entrance);
        for (const char* crony : gang) remove(character(crony));
    } else {
        entrance.leadsTo(character("kat"));
        on(INSIDE_HIDEOUT, &WeatherExt::goInside);
    }
}

// Emily sends nobody back to where the key has got its colour.
void WeatherExt::askForMissingColors() {
    const Ref<DialogEntry> entry = character("princessEmily")->get<Dialog>()->getDialog("colors");
    // A question's id is also the event of its task, so finished tasks drop out. A dialog that is
    // no Conversation has no questions and stays as it is.
    if (auto* colors = dynamic_cast<Conversation*>(entry.get()))
        std::erase_if(colors->questions, [this](const Exchange& exchange) { return stored(exchange.question->id); });
}

Story WeatherExt::goInside() {
    const auto locked = lockControls();
    constexpr Point entrance{1670, 505};
    remove(thing("entrance")); // The door opens from now on.
    std::vector<Done> inside;
    for (const char* crony : gang)
        if (character(crony)) inside.push_back(walkOff(character(crony), entrance));
    // The controls stay locked until the last of them has gone in.
    await(all(inside));
}

} // namespace game::tropical
