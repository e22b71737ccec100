/*
 * Shows lit windows through binoculars while a storm rages. The order of steps in `loaded` makes
 * the layers: first the storm, then the rooms with their people, then the front. When the player
 * comes back, an officer repeats his current line.
 */
#include "game/scenes/tropical/findCronies/FindCronies.h"

#include "engine/ShellApi.h"
#include "game/scene/afterwards.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/tropical/myFamily/MyFamily.h"
#include "game/scenes/tropical/storm.h"
#include "platform/display/Container.h"

namespace game::tropical {

FindCronies::FindCronies() { config(&classOf<MyFamily>, {2280, 1425}, "binoculars.swf"); }

void FindCronies::loaded() {
    LookAroundScene::loaded();
    const double width = shellApi->viewportWidth, height = shellApi->viewportHeight;
    const Ref<Container> view = cameraTarget().art();
    view->setPointerEnabled(false);
    view->setPointerChildren(false);
    // The area is centred on the view's origin: a viewport of 960 by 640 gives a rectangle from
    // -480, -320.
    addStorm(this, view, {-width / 2, -height / 2, width, height});

    clip("rooms").toFront(); // They stay bright in the rain.
    putPeopleIntoRooms();
    clip("front").toFront();
    if (comesBack(*this)) remindPlayer();
}

void FindCronies::putPeopleIntoRooms() {
    const auto rooms = make<Container>();
    hitContainer()->add(rooms);
    // One mask serves the whole container, so whoever is put into it shows only within the
    // windows.
    rooms->setMask(clip("windowsMask").art());
    for (const char* id : {"disguiso", "lucy", "dave", "kat", "police0", "police1", "police2", "police3"}) {
        const Character person = character(id);
        // Not all of them need be in the scene; an absent one is skipped.
        if (!person) continue;
        setTappable(person, false);
        putOnLayer(person, rooms);
    }
}

// The officer stands outside, and is heard from the corner.
Story FindCronies::remindPlayer() {
    constexpr Point corner{120, 100};
    const Character officer = voiceOn(*this, overlayContainer, corner, "police");
    await(wait(2));
    await(officer.sayCurrent());
}

} // namespace game::tropical
