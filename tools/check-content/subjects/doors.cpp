// The doors of a scene.

#include "check-content/checks.h"

namespace check {
namespace {

const Format doors{
    "data/scenes/*/*/doors.xml",
    {{"*", nothing,
      door({must("@id", hitClip), {"connectingSceneDoors", nothing, {{"door", nothing, door({must("@id")})}}}})}}};

} // namespace
} // namespace check
