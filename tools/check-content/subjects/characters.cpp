// Character variants, parts and animations, and the characters of a scene.

#include "check-content/checks.h"

namespace check {
namespace {

const Format characterData{"data/entity/character/**.xml", anything()};
const Format npcs{"data/scenes/*/*/npcs.xml", anything()};

} // namespace
} // namespace check
