#include "game/scenes/film/sfx/WeatherWords.h"

#include "engine/ShellApi.h"
#include "game/systems/drawSystem/Draw.h"

namespace game::film {

static std::string foundEvent(const WordSearchWord& word) { return "found_weather_" + word.clip.name(); }

void WeatherWords::build() {
    WordSearch::build();
    for (WordSearchWord& word : words) {
        word.found = stored(foundEvent(word));
        word.clip.show(word.found);
    }
    shellApi->inputEntity->get<Draw>()->penUp.add(this, &WeatherWords::keepFound);
}

// The last word needs no event of its own: it completes the search.
void WeatherWords::keepFound() {
    if (complete) return;
    for (const WordSearchWord& word : words)
        if (word.found && !stored(foundEvent(word))) store(foundEvent(word));
}

} // namespace game::film
