// The hits of a scene.

#include "check-content/checks.h"

namespace check {
namespace {

const Format hits{"data/scenes/*/*/hits.xml", {{"*", nothing, {must("@id"), {"**"}}}}};

} // namespace
} // namespace check
