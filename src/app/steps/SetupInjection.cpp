/*
 * Calls the registration functions for display classes, components, popups, activities and scenes
 * in turn, and completes without waiting for anything.
 */
#include "app/steps/steps.h"
#include "engine/components/componentRegistry.h"
#include "game/activity/activityKinds.h"
#include "game/scenes/sceneRegistry.h"
#include "game/ui/popup/OneShotPopup.h"
#include "platform/display/displayRegistry.h"

namespace app {

Story SetupInjection::build() {
    registerDisplayClasses();
    registerComponents();
    registerPopups();
    registerActivities();
    registerScenes();
    co_return built();
}

} // namespace app
