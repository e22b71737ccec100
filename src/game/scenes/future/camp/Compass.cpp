/*
 * Waits for taps on four places until the sea, first in the list and so winner 0, is hit; other
 * places only bring the wrong sound.
 */
#include "game/scenes/future/camp/Compass.h"

#include "game/scene/tapping.h"

namespace game::future {

Compass::Compass() : OneShotPopup("scenes/future/camp/compass", false) {}

Story Compass::play() {
    const std::vector<Thing> places{clip("sea"), clip("mountain"), clip("tree"), clip("tent")};
    for (bool found = false; !found;) {
        const Race tap = anyTapped(places);
        await(tap);
        found = tap.winner() == 0;
        sound(found ? "effects/ping01.mp3" : "effects/activity_wrong.mp3");
    }
    close();
}

} // namespace game::future
