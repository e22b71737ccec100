#pragma once
// The app's facade: access to the managers and to the state that the running game shares.
//
//     shellApi->getManager<SoundManager>()->muteMixer(true);

#include "engine/Manager.h"
#include "game/data/scene/SceneTarget.h"
#include "platform/base/Done.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "platform/data/numbers.h"
#include "vessa/Engine.h"

#include <string>
#include <unordered_map>

namespace devtools {
class DevTools;
}
namespace platform {
class Content;
class RoomClient;
class Value;
class Xml;
} // namespace platform
namespace game {
struct CardSet;
class DLCManager;
class DoorData;
class ErrorLogger;
class GameEventManager;
class IDataStore;
class IIslandManager;
class IslandEvents;
class ItemManager;
class ITrackingManager;
class LanguageManager;
class LongTermMemoryManager;
class LookData;
class MoxResponse;
class PhotoManager;
class ProfileData;
class ProfileManager;
class Scene;
class SceneData;
class SceneManager;
class SmartFoxManager;
class SpecialAbilityManager;
class TextManager;
} // namespace game

namespace engine {

class CameraSystem;
class DisplayGroup;
class FileManager;
class Group;
class GroupManager;
class IPlatform;
class NetworkMonitor;
class ScreenManager;

struct Tracked { // The optional fields of an analytics event.
    std::string choice = {}, subChoice = {}, campaign = {}, numValLabel = {};
    double numVal = notGiven;
    std::string count = {};
};

using ResponseCallback = Callback<const game::MoxResponse&>; // Receives the data store's answer to a request.

struct UserFieldOptions {
    bool toServer = false;        // Also sends the field to the data store, if AppConfig::storeToExternal is on.
    bool save = true;             // Saves the profile and shows the save icon.
    ResponseCallback stored = {}; // Receives the server's answer, or an empty one at once if nothing is sent.
};

struct IslandResetOptions {
    bool remoteOnly = false; // Resets the server's copy only; the game goes on where it is.
    ResponseCallback reset = {};
};

class ShellApi : public Object {
public:
    ShellApi();
    ~ShellApi() override;

    // --- managers, each under one class: its own, or an interface that it implements:
    //     addManager<IItemManager>(make<ItemManager>())
    // The manager's construct() runs inside this call; it can use managers registered earlier and listen to
    // managerAdded for later ones. Returns null if the key is taken or the manager is already registered.
    template <class Key, class M> Ref<M> addManager(const Ref<M>& manager) {
        static_assert(std::is_base_of_v<Key, M>);
        return add(classOf<Key>, manager) ? manager : nullptr;
    }
    template <class M> Ref<M> addManager(const Ref<M>& manager) { return addManager<M, M>(manager); }
    template <class Key> Ref<Key> getManager() const { return static_cast<Key*>(find(classOf<Key>)); }
    template <class Key> Ref<Key> removeManager() { return static_cast<Key*>(take(classOf<Key>).get()); }
    std::vector<Ref<Manager>> managers() const;
    Signal<Manager&> managerAdded, managerRemoved;

    Ref<FileManager> fileManager() const;
    Ref<game::DLCManager> dlcManager() const; // Null in builds without island packages.
    Ref<GroupManager> groupManager() const;
    Ref<ScreenManager> screenManager() const;

    // --- servers
    Ref<game::IDataStore> siteProxy() const;            // Keeps the players' data; null until start-up registers it.
    Ref<game::ErrorLogger> errorLogger;                 // Null unless a build creates one.
    Ref<game::SmartFoxManager> smartFoxManager() const; // The multiplayer manager; null unless one is registered.
    Ref<RoomClient> smartFox() const;                   // Its connection to the room server.

    // --- files, by path from the content root: dataPrefix() + "scenes/map/map/scene.xml". A callback may take the
    // decoded type directly (platform/files/Content.h) and gets an empty value for a missing file. Callbacks never run
    // before the call has returned.
    using Paths = std::vector<std::string>;
    using FileCallback = Callback<const Content&>;
    using FilesCallback = Callback<const std::vector<Content>&>;
    void loadFile(const std::string& path, FileCallback loaded);
    // Downloads the file if it is missing locally.
    void loadFileWithServerFallback(const std::string& path, FileCallback loaded);
    Done cacheFile(const std::string& path, FileCallback loaded = {}); // Loads a file and keeps it in the cache.
    Done loadFiles(const Paths&); // Loads files into the cache; read them with getFile().
    Done loadFilesWithServerFallback(const Paths&);
    void loadFilesReturn(const Paths&, FilesCallback loaded); // Passes all files, in the order of the paths.
    void loadFilesReturnWithServerFallback(const Paths&, FilesCallback loaded);
    Signal<> fileLoadComplete; // Dispatched after any loadFiles(); prefer the Done that the call returns.

    // The cache is emptied with each scene.
    Content getFile(const std::string& path, bool clear = false) const;
    void setCache(const std::string& path, const Content&);
    void keepInCache(const std::string& path, const Content&); // Pins an entry across scenes.
    void clearFileCache();
    void deleteFiles(const Paths&);            // Deletes files from the device's storage.
    void stopFileLoad(const Paths& addresses); // Cancels package downloads.

    const std::string& dataPrefix() const;
    const std::string& assetPrefix() const;

    // --- the device
    Ref<IPlatform> platform;            // The device's services (engine/device/Platform.h).
    Ref<NetworkMonitor> networkMonitor; // Without a monitor the network counts as available.
    bool networkAvailable() const;      // Whether the network is both reachable and allowed.
    void networkDisconnected();         // Reports that a request has failed.
    int networkUptimePercentage() const;

    // --- the screen, in design units (set once, at start-up)
    double viewportWidth = notGiven, viewportHeight = notGiven;
    double viewportDeltaX = notGiven, viewportDeltaY = notGiven; // The viewport's size minus the design size.
    double viewportScale = notGiven;                             // Screen pixels per design unit.
    void setFPS(int framesPerSecond);
    Point viewport() const { return {viewportWidth, viewportHeight}; }

    // --- coordinate conversion. Without a camera, points are returned unchanged.
    Ref<CameraSystem> camera;
    Point sceneToGlobal(Point) const; // Converts scene coordinates to viewport coordinates.
    Point globalToScene(Point) const;
    // Converts scene coordinates to stage pixels, for hit tests: display->hitsShape(shellApi->sceneToStage(p)).
    Point sceneToStage(Point) const;
    std::string defaultCursor() const; // The cursor type that the input entity shows by default.
    void setDefaultCursor(const std::string&);

    // --- scene changes. They go through the island manager, which first loads the island's data if necessary.
    Ref<game::SceneManager> sceneManager() const;
    Ref<game::IIslandManager> islandManager() const;
    void loadScene(const game::SceneTarget&, game::Arrival = {});
    void loadScene(const game::DoorData&, game::Arrival = {}); // Loads the door's destination.
    void returnToIslandFirstScene();
    // Erases the island's progress and restarts it.
    void resetIsland(const std::string& island = "", IslandResetOptions options = {});
    bool islandCanReset() const;
    void removeScene();
    Ref<game::Scene> currentScene() const; // Null between two scenes.
    // These serve code that knows no scenes: the current one as a group, and the contents of a scene's "scene.xml".
    // They are null for a group that is no scene.
    Ref<DisplayGroup> sceneGroup() const;
    static Ref<game::SceneData> dataOfScene(const Group* scene);

    // --- analytics
    Ref<game::ITrackingManager> trackManager() const; // Null early in start-up; events tracked until then are lost.
    // Reports an event, together with the platform, island, scene, grade and gender, if the network is allowed.
    void track(const std::string& event, const Tracked& details = {});
    void trackPageView(); // Tracks a view of the current scene.

    // --- the island and scene that is played
    std::string island, islandName, sceneName;
    std::string islandLeft; // The visible scene's island, while a change to another island is in progress.
    Ref<game::IslandEvents> islandEvents;
    Ref<Entity> player, inputEntity;

    // --- the player's progress (game/managers). An omitted island or item set means the visible scene's. Every change
    // is saved, and the changes of one turn are saved together.
    Ref<game::LongTermMemoryManager> longTermMemoryManager() const;
    Ref<game::ProfileManager> profileManager() const;
    Ref<game::GameEventManager> gameEventManager() const;
    Ref<game::ItemManager> itemManager() const;
    Ref<game::SpecialAbilityManager> specialAbilityManager() const;
    Ref<game::LanguageManager> languageManager() const;
    Ref<game::TextManager> textManager() const;
    Ref<game::ProfileData> currentProfile() const; // The active player's profile.
    void saveGame();                               // Saves and shows the save icon.

    using EventSignal = Signal<const std::string&, bool, bool, const std::string&>; // see GameEventManager
    using EventListener = Callback<const std::string&, bool, bool, const std::string&>;
    EventSignal& eventTriggered() const;
    void setupEventTrigger(EventListener); // Adds a listener, and first replays "default" and all stored events to it.
    bool checkEvent(const std::string& event, const std::string& island = "") const;
    std::vector<std::string> getEvents(const std::string& island = "") const;
    // Returns false if the event was already stored.
    bool completeEvent(const std::string& event, const std::string& island = "");
    void triggerEvent(const std::string& event, bool save = false, bool makeCurrent = true,
                      const std::string& island = "");
    void removeEvent(const std::string& event, const std::string& island = "", bool refresh = true);

    // Returns false if the player already holds it.
    bool getItem(const std::string& item, const std::string& set = "", bool show = false);
    Done showItem(const std::string& item, const std::string& set = ""); // Completes when the card is closed.
    void removeItem(const std::string& item, const std::string& set = "");
    bool checkHasItem(const std::string& item, const std::string& set = "") const;
    // Whether the item was ever received or, with `has`, is held now.
    bool checkItemEvent(const std::string& item, bool has = false, const std::string& set = "") const;
    // Whether the item was received and is no longer held.
    bool checkItemUsedUp(const std::string& item, const std::string& set = "") const;
    game::CardSet getCardSet(const std::string& set = "") const;

    // Without an island these address the global fields.
    Value getUserField(const std::string& field, const std::string& island = "") const;
    // Returns none unless all of the fields exist.
    Value getUserFields(const std::vector<std::string>& fields, const std::string& island = "") const;
    void setUserField(const std::string& field, const Value& value, const std::string& island = "",
                      UserFieldOptions options = {});

    Ref<game::PhotoManager> photoManager() const; // Null in builds without photos.
    // These return whether the scene has taken a photo now. The callback runs in either case.
    bool takePhoto(const std::string& photo, Callback<> done = {});
    bool takePhotoByEvent(const std::string& event, Callback<> done = {});
    void removePhoto(const std::string& photo, const std::string& island = "");

    // `stored` runs only if the look is sent to the server.
    void saveLook(const game::LookData&, ResponseCallback stored = {});
    // Saves a character's permanent look, by default the player's.
    void saveLook(Entity* character = nullptr, ResponseCallback stored = {});
    // Returns false if the device's closet is full. In a web page the closet is the server's.
    bool saveLookToCloset(const game::LookData&, ResponseCallback stored = {});

    void resetData(const std::string& login = ""); // Resets one profile, or all without a login.
    void resetIslandData(const std::string& island);

    // --- developer tools. These do nothing if the tools are absent.
    Ref<devtools::DevTools> devTools;
    // Dropped while the console is hidden.
    void log(const std::string& text, const Object* source = nullptr, bool replace = true) const;
    void logError(const std::string& text, const Object* source = nullptr) const; // Also opens the console.
    void showConsole() const;
    void hideConsole() const;
    void toggleConsole() const;
    void logWWW(const std::string& text) const;                                    // Logs to the hosting web page.
    std::string generateInternalLink(const std::vector<std::string>& parts) const; // "mox://island/family"
    const std::string& serverPrefix() const; // The base URL of the game's web site.
    void outputLog() const; // Writes the list of loaded files to "assetsInUse.csv", if manifest checking is on.

    // --- settings
    std::string preferredLanguage() const; // A code such as "en", which also names the folder of texts.
    Signal<const Xml&> languageChanged;    // Carries a dialog file, whose lines replace those of the scene.
    void setPreferredLanguage(std::string_view language); // Does not save.
    void setGeneralSettings(double music = notGiven, double effects = notGiven, double dialogSpeed = notGiven,
                            double quality = notGiven); // Changes only those that are given.

    // --- pausing the current scene
    bool paused = false;
    void pause();
    void unpause();
    void togglePause() { paused ? unpause() : pause(); }

private:
    std::string islandOrCurrent(const std::string& island) const;
    void returnFiles(const Done&, const Paths&, FilesCallback);
    bool add(const Class& key, Manager*);
    Manager* find(const Class& key) const;
    Ref<Manager> take(const Class& key);
    std::unordered_map<const Class*, Ref<Manager>> managers_;
};

// A mix-in for systems and tools that need the facade. It is injected when a group adds them.
class NeedsShellApi {
public:
    Weak<ShellApi> shellApi;

protected:
    virtual ~NeedsShellApi() = default;
};

} // namespace engine
