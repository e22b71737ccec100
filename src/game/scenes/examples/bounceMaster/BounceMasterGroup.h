#pragma once
#include "engine/group/Group.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"

namespace game::examples {

// A catching game that any scene can add: balls fall, and whatever is made a catcher throws them up again.
class BounceMasterGroup : public Group {
public:
    static constexpr char STATE_ID[] = "bounceMasterGameState";

    // `controls` holds the clips "hud" and "startGameButton". The balls fly in `container`, within (0, 0) to `area`.
    void setupGroup(Container* container, const Container& controls, Point area);

    // Makes a catcher of a clip, which follows the target's x.
    void createCatcher(DisplayObject* paddle, const Ref<Entity>& target);
    static void makeCatcher(const Ref<Entity>& entity, Point halfSize);

    void startGame();

private:
    void showStartButton(bool show);

    Ref<Entity> startButton_;
};

} // namespace game::examples
