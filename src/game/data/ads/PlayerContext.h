#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace game {

// The player's attributes that a campaign query sends, in an edition that registers an IAdManager.
struct PlayerContext {
    static constexpr int DEFAULT_AGE = 6;
    static constexpr std::string_view DEFAULT_GENDER = "M";

    int age = DEFAULT_AGE;
    std::string gender{DEFAULT_GENDER}; // In the server's format.
    std::string island;
    std::vector<std::string> types = {}, exclude = {};

    // Accepts the gender in any format: "M", "male" or "1".
    static PlayerContext of(int age, std::string_view gender, std::string island);
    std::string toString() const;
};

} // namespace game
