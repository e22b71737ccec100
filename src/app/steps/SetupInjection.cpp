#include "app/steps/steps.h"
#include "engine/components/named.h"
#include "game/scenes/named.h"
#include "platform/display/named.h"

namespace app {

Story SetupInjection::build() {
    enterDisplayClasses();
    enterComponents();
    enterScenes();
    co_return built();
}

} // namespace app
