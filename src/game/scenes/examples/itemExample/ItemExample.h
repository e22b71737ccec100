#pragma once
#include "game/scenes/examples/ExampleScene.h"

#include <array>

namespace game::examples {

// Gives the player two items on arrival, and tries on every part of the content to find the broken ones.
// Choose a part from a list, or press "Speed Check All" and then "Log Errors".
class ItemExample : public ExampleScene {
public:
    void loaded() override;

private:
    static constexpr std::array partTypes{"hair",  "pack",      "item",  "facial",    "marks",
                                          "pants", "overpants", "shirt", "overshirt", "mouth"};
    Story giveItems();
    void addPartLists();
    void toggleTarget();

    void choose(size_t part, size_t type);
    void step(int direction);
    Story tryOn(bool permanent);

    void startCycle();
    void stopCycle() { cycle_.cancel(); }
    void checkAll();
    Story cycle();

    void collectError(const std::string& error);
    void printErrors();
    Done realDelay(double seconds); // Unlike wait(), it does not pause with the scene.

    std::array<std::vector<std::string>, partTypes.size()> partIds_;
    size_t type_ = 0, part_ = 0;
    double pause_ = 0.1; // Seconds between two parts of a cycle.
    std::string targetId_ = "player";
    Story cycle_;
    std::vector<std::string> errors_;
};

} // namespace game::examples
