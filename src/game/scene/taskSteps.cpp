/*
 * Counts and removes numbered events. Counting stops at the first gap: with steps 1, 2 and 4
 * stored, two are done.
 */
#include "game/scene/taskSteps.h"

#include "engine/ShellApi.h"
#include "game/scene/ScriptedGroup.h"

namespace game {

int stepsDone(const ScriptedGroup& group, const std::string& event) {
    int steps = 0;
    while (group.stored(event + std::to_string(steps + 1))) ++steps;
    return steps;
}

void forgetSteps(const ScriptedGroup& group, const std::string& event) {
    // Goes backwards, so that the steps still stored run on from 1 without a gap.
    for (int step = stepsDone(group, event); step > 0; --step)
        group.shellApi->removeEvent(event + std::to_string(step));
}

} // namespace game
