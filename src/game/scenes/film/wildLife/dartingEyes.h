#pragma once
#include "game/scene/ScriptedGroup.h"

namespace game::film {

// Lets an animal look about for as long as it is there. Its art has a "pupil" in "head.eye1" and "head.eye2".
Story dartEyes(ScriptedGroup& scene, Thing animal, bool facesRight);

} // namespace game::film
