/*
 * Gives a fixed set of engine and game systems the names by which class lookups can find them.
 * enterSystems passes each type with its name to the enterSystem template, which records it under
 * the System kind. The names are plain strings, so renaming a C++ class does not change them.
 */
#include "engine/systems/named.h"

#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "engine/systems/TweenSystem.h"
#include "game/systems/entity/SleepSystem.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/motion/EdgeSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "platform/data/classes.h"

namespace engine {

template <class S> static void enterSystem(std::string_view name) {
    // A class whose data is already set is left as it is, which makes repeated calls harmless.
    if (!classOf<S>.data) ClassOf<S>().named(name).kind(Kind::System);
}

void enterSystems() {
    enterSystem<MotionSystem>("engine.systems.MotionSystem");
    enterSystem<RenderSystem>("engine.systems.RenderSystem");
    enterSystem<TweenSystem>("engine.systems.TweenSystem");
    enterSystem<game::SleepSystem>("game.systems.entity.SleepSystem");
    enterSystem<game::InteractionSystem>("game.systems.input.InteractionSystem");
    enterSystem<game::EdgeSystem>("game.systems.motion.EdgeSystem");
    enterSystem<game::FollowTargetSystem>("game.systems.motion.FollowTargetSystem");
    enterSystem<game::PositionSmoothingSystem>("game.systems.motion.PositionSmoothingSystem");
}

} // namespace engine
