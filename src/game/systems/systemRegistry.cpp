#include "game/systems/systemRegistry.h"

#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "engine/systems/TweenSystem.h"
#include "game/systems/entity/SleepSystem.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/motion/EdgeSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "platform/data/classes.h"

namespace game {

template <class S> static void enterSystem(std::string_view name) {
    if (!classOf<S>.data) ClassOf<S>().named(name).kind(Kind::System);
}

void enterSystems() {
    enterSystem<MotionSystem>("engine.systems.MotionSystem");
    enterSystem<RenderSystem>("engine.systems.RenderSystem");
    enterSystem<TweenSystem>("engine.systems.TweenSystem");
    enterSystem<SleepSystem>("game.systems.entity.SleepSystem");
    enterSystem<InteractionSystem>("game.systems.input.InteractionSystem");
    enterSystem<EdgeSystem>("game.systems.motion.EdgeSystem");
    enterSystem<FollowTargetSystem>("game.systems.motion.FollowTargetSystem");
    enterSystem<PositionSmoothingSystem>("game.systems.motion.PositionSmoothingSystem");
}

} // namespace game
