#pragma once
#include <string>

namespace game {

// One word of a lesson.
struct PictionaryData {
    std::string text = {};
    std::string asset = {}; // The picture's art file below the asset folder; empty if there is none.
};

} // namespace game
