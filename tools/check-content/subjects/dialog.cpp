// The lines that characters say.

#include "check-content/checks.h"

namespace check {
namespace {

const Format sceneDialog{"data/scenes/*/*/dialog.xml", anything()};
const Format sharedDialog{"data/scenes/shared/dialog.xml", anything()};

} // namespace
} // namespace check
