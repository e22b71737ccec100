#pragma once
#include <array>
#include <string>
#include <string_view>

namespace game::family {

// A kind of stationery. Its name labels the frames of the boxes and of the flying piece, and names its check mark.
struct Stationery {
    const char* kind;
    int needed = 0;             // How many Miss Campbell's list asks for.
    std::string_view line = {}; // What the list says.
};

inline constexpr std::array<Stationery, 10> allStationery{{{"blackPen", 2, "2 black pens"},
                                                           {"yellowRuler", 1, "1 yellow ruler"},
                                                           {"brownBook", 3, "3 brown books"},
                                                           {"blackPencil", 1, "1 black pencil"},
                                                           {"orangePencil", 4, "4 orange pencils"},
                                                           {"grayPen"},
                                                           {"orangeRuler"},
                                                           {"purpleBook"},
                                                           {"whiteEraser"},
                                                           {"pinkEraser"}}};

// Is stored while the player has exactly as many as the list asks for.
inline std::string enoughOf(const std::string& kind) { return "enough_" + kind; }

} // namespace game::family
