#pragma once
#include "game/scene/Companion.h"
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The scout camp at dusk. Morris has a boat on dry land, and needs a crew. The player finds out what each scout can do,
// and brings Morris the right ones.
class Camp : public FutureScene {
public:
    void loaded() override;

private:
    struct Sailor {
        std::string skill, scout;
        double seat; // The x of the place in the boat.
    };
    static const std::vector<Sailor> crew;

    const Sailor* wantedSailor() const; // Or null.
    Story findCrew();
    Story takeOn(Sailor sailor);
    void follow(const std::string& scout);
    Story showCompass();

    Character morris_;
    Companion companion_;
};

} // namespace game::future
