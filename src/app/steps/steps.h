#pragma once
// The start-up steps, in order. Later steps rely on what earlier ones set up.

#include "app/ShellStep.h"
#include "platform/files/Content.h"

namespace game {
class CommunicationData;
class GameData;
class ProfileData;
} // namespace game

namespace app {

class Splash;

// Returns a path such as "data/game/mobile/comm.xml"; the desktop has its own folder.
std::string gameFile(std::string_view name);
inline const std::string toolTipFile = "data/ui/toolTip.xml", styleFile = "style/styles.xml";

// Registers the classes that data files name.
struct SetupInjection : ShellStep {
    Story build() override;
};

// Sets the device type and its services. The desktop uses SetPlatform.
struct AndroidStepSetPlatform : ShellStep {
    Story build() override;
};
struct SetPlatform : ShellStep {
    Story build() override;
};

// Logs errors from here on.
struct SetupErrorHandling : ShellStep {
    Story build() override;
    void handleErrorThrown(const std::string& message, const std::string& detail);
};

// Creates the file manager.
struct FileIO : ShellStep {
    Story build() override;
    virtual void createFileManager();
    virtual void handleIOError(const std::string& place, const std::string& problem);
};
struct MobileStepFileIO : FileIO { // Adds the device's folders.
    void createFileManager() override;
};

// Creates the engine, the group manager and the screen layers.
struct CreateCoreManagers : ShellStep {
    Story build() override;
};

// Restores the profiles stored on this device.
struct LongTermMemoryRestore : ShellStep {
    Story build() override;
    virtual void restore();
};
struct QVLongTermMemoryRestore : LongTermMemoryRestore { // Also lists them in the log.
    void restore() override;
};

// Chooses the quality level from the device or the player's setting.
struct DetermineQualityLevel : ShellStep {
    Story build() override;
};

// Reads the list of island packages.
struct MobileStepSetupIslandDLC : ShellStep {
    Story build() override;
};

// If the content lists its files ("mobileAssets.txt"), reports every request for another one.
struct SetupManifestCheck : ShellStep {
    Story build() override;
};

// Installs the packages that every player needs, behind a splash screen that stays until start-up is complete.
class MobileStepInstallHomeFiles : public ShellStep {
public:
    Story build() override;

private:
    void showSplash();
    Done install(const std::string& package);

    Ref<Splash> splash_;
    bool installed_ = false; // Whether the last package was installed.
};

struct DataStoreHost {
    std::string host, scheme = "http";
    std::string idmPort, lrsPort; // The ports of the identity service and the learning record store.
};

// Selects the servers and registers the data store that talks to them.
struct QVSetupCommunications : ShellStep {
    Story build() override;
    static DataStoreHost selectDataStore(const Xml& config);
};

// Reads the islands and scenes from "game.xml". The other files stay cached for the next step.
struct ConfigureGame : ShellStep {
    Story build() override;
    virtual void configureGame(const Xml& file, const Ref<GameData>& game);
    virtual void assignSceneClasses(const Xml& file, GameData& game);
};
struct QVConfigureGame : ConfigureGame { // This edition has a map, but no home and no store.
    void assignSceneClasses(const Xml& file, GameData& game) override;
};

// Creates the game's managers and the frame ticker.
struct CreateGame : ShellStep {
    Story build() override;
    virtual void addIslandManager();
    virtual void addManagers();
    virtual void createDevTools();
};
struct QVCreateGame : CreateGame {
    void addIslandManager() override;
};

struct QVCreateTracker : ShellStep {
    Story build() override;
};

// Restores the profile of a player who is signed in on the hosting web page.
struct CheckForCookies : ShellStep {
    Story build() override;
};

// Starts the frame loop and begins loading the first scene: the one that the profile names.
struct StartGame : ShellStep {
    Story build() override;
    virtual void loadFirstScene();
};
struct QVStart : StartGame { // Begins with the start screen, unless the player is signed in already.
    void loadFirstScene() override;
};

// --- Only in the base list

// Registers the data store that works over the site's gateway, and waits until it has found the gateway.
struct CreateConnection : ShellStep {
    Story build() override;
    // Fails the step if the file is missing. The path begins at the data folder; an empty one means "game/comm.xml".
    virtual Story loadConnectionConfig(std::string path = "");
    // Registers the data store, and hands it the hosts if there is a file. Completes when the gateway is ready.
    virtual Done createConnection(const Xml& config);
    virtual Ref<IDataStore> createDataStore();
    virtual Ref<CommunicationData> createCommunicationData(const Xml& config);
    virtual void setupHosts(CommunicationData& data, const Xml& config);
};

// Makes sure that the active profile names a scene that exists.
struct GetFirstScene : ShellStep {
    Story build() override;
    virtual void checkActiveScene(); // Applies the game's override, and saves the profile if its scene is replaced.
    virtual bool checkActiveSceneValid(); // Returns false after replacing an unusable scene by the default one.
};
std::string savedSceneClass(const ProfileData& player); // Returns the profile's scene without the text after "|".

} // namespace app
