/*
 * Adds the snow button and the sleeper to a star's trailer. Until BEACH_OPEN is stored, he has a
 * voice at his pillow and speaks when the bed is reached; after that, the parts of him in the art
 * are hidden.
 */
#include "game/scenes/film/trailerVidodovo/TrailerVidodovo.h"

#include "game/scenes/film/shared/weatherButton.h"
#include "platform/display/Container.h"

namespace game::film {

void TrailerVidodovo::loaded() {
    StarTrailer::loaded();
    weatherButton(*this, SNOW_BUTTON, "snowy_button_found");
    if (stored(BEACH_OPEN)) leaveBed();
    else {
        constexpr Point pillow{1400, 290};
        vidodovo_ = speaker("vidodovo", pillow);
        clip("bed").onReached(this, &TrailerVidodovo::wakeUp);
    }
}

void TrailerVidodovo::leaveBed() {
    const Thing night = clip("night"); // Stands still from now on, with the lamp on.
    // A part that the art does not have is passed over.
    for (const char* part : {"head", "blanket.hands"})
        if (const auto art = night.art()->child<DisplayObject>(part)) art->setVisible(false);
}

} // namespace game::film
