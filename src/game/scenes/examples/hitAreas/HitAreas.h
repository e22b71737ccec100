#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows every kind of hit, from "hits.xml" and made in code, a wall that can be switched off, and two zones.
// Walk through them all with the console open: it names the hit that you touch.
class HitAreas : public ExampleScene {
public:
    HitAreas() { showHits = true; }
    void loaded() override;

private:
    void toggleWall();
    void addCustomHits();
    void watchZone(const std::string& zone, const std::string& light);
    void switchLight(const std::string& light, bool on) { setLight(light, on); }
    void countStep(const std::string& light);

    std::map<std::string, int> stepsInside_; // By light.
};

} // namespace game::examples
