#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Provokes typical programming mistakes, to try a debugger and the console on.
// Each button makes one. The error of "stack" ends only its own turn, and the game goes on.
class DebugExample : public ExampleScene {
public:
    void loaded() override;

private:
    void crash();
    void stopForBreakpoint();
    void explainScope();
    void traceObject(Entity& button);
    void traceArguments(Entity& button, int number, const std::string& text, Point point);
    void startStrayTween();

    void report(const std::string& text);
    Story think(std::vector<std::string> lines);
};

} // namespace game::examples
