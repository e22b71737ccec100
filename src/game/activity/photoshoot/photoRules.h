#pragma once
// The rules of Photo Shoot.

#include "game/activity/lessons.h"
#include "platform/base/geometry.h"

namespace game {

// Hands out the words for the ducks' banners in random order, each once before any comes again.
class WordCycle {
public:
    void add(std::string word) { words_.push_back(std::move(word)); }
    std::string next() {
        if (unused_.empty()) unused_ = words_;
        return takeRandom(unused_).value_or("");
    }

private:
    std::vector<std::string> words_, unused_;
};

// A duck in flight.
struct Duck {
    std::string bannerText;
    Point position;
};

enum class PhotoVerdict { Empty, Right, Wrong };

// A photo is right if any duck inside its area carries the word, and wrong if there are only others.
inline PhotoVerdict judgePhoto(const Rectangle& area, const std::vector<Duck>& ducks, std::string_view word) {
    PhotoVerdict verdict = PhotoVerdict::Empty;
    for (const Duck& duck : ducks) {
        if (!area.contains(duck.position)) continue;
        if (duck.bannerText == word) return PhotoVerdict::Right;
        verdict = PhotoVerdict::Wrong;
    }
    return verdict;
}

} // namespace game
