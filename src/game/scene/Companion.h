#pragma once
// Whoever comes along with the player. There is one at a time: whoever came along before goes home.
//
//     companion_.bring(character("scout2"));
//     …
//     await(captain.reached());
//     const Character scout = companion_.stay();
//     if (scout && scout.name() != wanted) companion_.sendHome(scout);

#include "game/scene/Character.h"

#include <map>

namespace game {

class Companion {
public:
    Companion() = default;
    // By default he walks home.
    explicit Companion(Callback<const Character&, Point> goHome) : goHome_(std::move(goHome)) {}

    // Nobody can tap him meanwhile, since he often stands before somebody whom the player wants to ask next.
    void bring(const Character& person, Point distance = {100, 30});
    // Returns him, or nobody. He stops here, and still can't be tapped.
    Character stay();
    void sendHome(const Character& person);

private:
    Character person_;
    std::map<std::string, Point> homes_; // Where each of them stood at first.
    Callback<const Character&, Point> goHome_;
};

} // namespace game
