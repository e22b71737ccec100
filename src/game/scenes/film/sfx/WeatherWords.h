#pragma once
#include "game/ui/popup/WordSearch.h"

namespace game::film {

// The six weather words that Fizz has lost. Each stays found when the player leaves in the middle.
class WeatherWords : public WordSearch {
public:
    WeatherWords() : WordSearch("scenes/film/sfx/wordsearch", FoundWord::Appears) {}

private:
    void build() override;
    void keepFound();
};

} // namespace game::film
