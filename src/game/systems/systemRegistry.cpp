/*
 * Gives the basic systems the names under which data can refer to them. `registerSystems` has to
 * run before such data is read.
 */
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

template <class S> static void registerSystem(std::string_view name) {
    // A class that already has an entry is left alone, so a repeated call does no harm.
    if (!classOf<S>.data) ClassOf<S>().named(name).kind(Kind::System);
}

void registerSystems() {
    // These strings are what data refers to, so they have to stay the same even if a class is
    // renamed or moved.
    registerSystem<MotionSystem>("engine.systems.MotionSystem");
    registerSystem<RenderSystem>("engine.systems.RenderSystem");
    registerSystem<TweenSystem>("engine.systems.TweenSystem");
    registerSystem<SleepSystem>("game.systems.entity.SleepSystem");
    registerSystem<InteractionSystem>("game.systems.input.InteractionSystem");
    registerSystem<EdgeSystem>("game.systems.motion.EdgeSystem");
    registerSystem<FollowTargetSystem>("game.systems.motion.FollowTargetSystem");
    registerSystem<PositionSmoothingSystem>("game.systems.motion.PositionSmoothingSystem");
}

} // namespace game
