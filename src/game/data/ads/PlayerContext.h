#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace game {

// The player, as a campaign query describes him.
struct PlayerContext {
    static constexpr int DEFAULT_AGE = 6;
    static constexpr std::string_view DEFAULT_GENDER = "M";

    int age = DEFAULT_AGE;
    std::string gender{DEFAULT_GENDER}; // as the server writes it
    std::string island;
    std::vector<std::string> types = {}, exclude = {};

    // The gender in any of its forms: "M", "male", "1".
    static PlayerContext of(int age, std::string_view gender, std::string island);
    std::string toString() const;
};

} // namespace game
