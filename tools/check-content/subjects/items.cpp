// The items that lie in a scene, and their cards.

#include "check-content/checks.h"

namespace check {
namespace {

const Format sceneItems{"data/scenes/*/*/items.xml", anything()};
const Format cards{"data/items/**.xml", anything()};

} // namespace
} // namespace check
