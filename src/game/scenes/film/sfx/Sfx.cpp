/*
 * The word search and the man's departure are two stories, linked by events: the first opens the
 * popup and stores the found words, the second sends him through door2. On later visits the stored
 * words keep him away.
 */
#include "game/scenes/film/sfx/Sfx.h"

#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/film/shared/weatherButton.h"
#include "game/ui/popup/WordSearch.h"

namespace game::film {

void Sfx::loaded() {
    FilmScene::loaded();
    clip("busStop").stop(stored("bus_1") ? 1 : 0);
    // Until bus_1 is stored, a click on the stop leads to Gus.
    if (!stored("bus_1")) clip("busStop").leadsTo(character("gus"));
    weatherButton(*this, RAIN_BUTTON, "rainy_button_found");
    if (stored(FOUND_WORDS)) character("sfxman").setPresent(false);
    on("open_word_search_popup", &Sfx::searchWords);
    on("word_search_done", &Sfx::goInside);
}

Story Sfx::searchWords() {
    store("sfx_outside_begun");
    const auto search = open<WordSearch>("scenes/film/sfx/wordsearch", WordSearch::FoundWord::Appears);
    await(search->removed);
    // Closing the popup early stores no success, so he stays and can be asked again.
    if (!search->complete) co_return;
    store(FOUND_WORDS);
    hush();
    character("sfxman").say("thanks"); // Then he goes in.
}

Story Sfx::goInside() {
    const Character fizz = character("sfxman");
    setTappable(fizz, false); // He has nothing more to ask for.
    await(fizz.lineEnds());
    await(walkOff(fizz, {door("door2").x(), fizz.y()}));
}

} // namespace game::film
