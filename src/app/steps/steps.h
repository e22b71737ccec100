#pragma once
// The steps of the start, in their order. The ones that follow rely on what each leaves behind.

#include "app/Hosts.h"
#include "app/ShellStep.h"
#include "platform/files/Content.h"

namespace app {

class Splash;

std::string gameFile(std::string_view name); // "data/game/mobile/comm.xml"; the desktop has its own
inline const std::string toolTipFile = "data/ui/toolTip.xml", styleFile = "style/styles.xml";

// The classes that data files name.
struct SetupInjection : ShellStep {
    Story build() override;
};

// What kind of device this is, and its services. On the desktop SetPlatform stands in its place.
struct AndroidStepSetPlatform : ShellStep {
    Story build() override;
};
struct SetPlatform : ShellStep {
    Story build() override;
};

// Faults leave a trace from here on.
struct SetupErrorHandling : ShellStep {
    Story build() override;
    void handleErrorThrown(const std::string& message, const std::string& detail);
};

// The file manager, with the folders of the device.
struct MobileStepFileIO : ShellStep {
    Story build() override;
    void handleIOError(const std::string& place, const std::string& problem);
};

// The engine, the groups in it, and the layers of the screen.
struct CreateCoreManagers : ShellStep {
    Story build() override;
};

// The players of this device.
struct QVLongTermMemoryRestore : ShellStep {
    Story build() override;
};

// How much the device, or the player, wants to see.
struct DetermineQualityLevel : ShellStep {
    Story build() override;
};

// Which island packages there are.
struct MobileStepSetupIslandDLC : ShellStep {
    Story build() override;
};

// For developers: the lists of what ships.
struct SetupManifestCheck : ShellStep {
    Story build() override;
};

// What every player needs, behind a picture that stays until the program has started.
class MobileStepInstallHomeFiles : public ShellStep {
public:
    Story build() override;

private:
    void showSplash();
    Done install(const std::string& package);

    Ref<Splash> splash_;
    bool installed_ = false; // the last one
};

// The servers.
struct QVSetupCommunications : ShellStep {
    Story build() override;
    static DataStoreHost selectDataStore(const Xml& config);
};

// The islands and scenes of "game.xml". Its other files stay in the cache for the next step.
struct QVConfigureGame : ShellStep {
    Story build() override;
};

// The managers of the game, and the ticks that will move it.
struct QVCreateGame : ShellStep {
    Story build() override;
};

struct QVCreateTracker : ShellStep {
    Story build() override;
};

// The game runs, and its first scene is on its way.
struct QVStart : ShellStep {
    Story build() override;
};

} // namespace app
