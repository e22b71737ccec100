#include "app/MobileShell.h"

#include "app/steps/steps.h"

namespace app {

void AndroidShell::construct() {
    queueSteps({make<SetupInjection>(), make<AndroidStepSetPlatform>()});
    MobileShell::construct();
}

void DesktopShell::construct() {
    queueSteps({make<SetupInjection>(), make<SetPlatform>()});
    MobileShell::construct();
}

void MobileShell::construct() {
    queueSteps({make<SetupErrorHandling>(), make<MobileStepFileIO>(), make<CreateCoreManagers>(),
                make<QVLongTermMemoryRestore>(), make<DetermineQualityLevel>(), make<MobileStepSetupIslandDLC>(),
                make<SetupManifestCheck>(), make<MobileStepInstallHomeFiles>(), make<QVSetupCommunications>(),
                make<QVConfigureGame>(), make<QVCreateGame>(), make<QVCreateTracker>(), make<QVStart>()});
    Shell::construct();
}

} // namespace app
