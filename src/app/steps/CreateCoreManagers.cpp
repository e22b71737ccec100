/*
 * Sets the application URL and registers the group manager, with its engine, and the screen
 * manager, on which later steps depend.
 */
#include "app/AppConfig.h"
#include "app/Shell.h"
#include "app/steps/steps.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/ScreenManager.h"

namespace app {

Story CreateCoreManagers::build() {
    AppConfig::applicationUrl = "app:/islands";
    shellApi->addManager(make<GroupManager>(make<Engine>()));
    shellApi->addManager(make<ScreenManager>(shell->stage));
    co_return built();
}

} // namespace app
