/*
 * Queues each edition's start-up steps in order and then runs them. Platform steps go first and
 * the common ones follow. Shell::construct starts the run, so it comes last: a shell accepts no
 * steps once building has begun.
 */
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

void BrowserShell::construct() {
    queueSteps({make<SetupInjection>(), make<SetPlatform>()});
    queueCommonSteps();
    // Inserting at the index of QVStart, 14 here, moves that step to 15 and runs the cookie check
    // just before it. The common steps must already be queued, or the lookup returns null.
    addStepAt(make<CheckForCookies>(), getStepByClass<QVStart>()->index());
    // Skips MobileShell::construct, which would queue the common steps a second time.
    Shell::construct();
}

void BaseShell::construct() {
    queueSteps({make<SetupInjection>(), make<SetPlatform>(), make<CreateCoreManagers>(), make<LongTermMemoryRestore>(),
                make<FileIO>(), make<DetermineQualityLevel>(), make<SetupManifestCheck>(), make<CreateConnection>(),
                make<ConfigureGame>(), make<CreateGame>(), make<GetFirstScene>(), make<StartGame>()});
    Shell::construct();
}

void MobileShell::construct() {
    queueCommonSteps();
    Shell::construct();
}

void MobileShell::queueCommonSteps() {
    queueSteps({make<SetupErrorHandling>(), make<MobileStepFileIO>(), make<CreateCoreManagers>(),
                make<QVLongTermMemoryRestore>(), make<DetermineQualityLevel>(), make<MobileStepSetupIslandDLC>(),
                make<SetupManifestCheck>(), make<MobileStepInstallHomeFiles>(), make<QVSetupCommunications>(),
                make<QVConfigureGame>(), make<QVCreateGame>(), make<QVCreateTracker>(), make<QVStart>()});
}

} // namespace app
