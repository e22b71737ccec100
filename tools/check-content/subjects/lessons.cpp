// The lessons of the learning games.

#include "check-content/checks.h"

namespace check {
namespace {

const Format lessons{"data/activity/**.xml", anything()};

} // namespace
} // namespace check
