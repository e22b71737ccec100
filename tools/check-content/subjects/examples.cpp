// Files that only an example scene reads.

#include "check-content/checks.h"

namespace check {
namespace {

const Format abilityPanel{"data/scenes/examples/*/specialAbilitiesAnimations.xml",
                          {{"specialAbility", nothing, {must("@id"), {"part", nothing, {must("@type")}}}}}};

} // namespace
} // namespace check
