#pragma once
// The one facade of the app: the managers, and what the running game shares.
//
//     shellApi->getManager<SoundManager>()->muteMixer(true);

#include "engine/Manager.h"
#include "game/scene/SceneTarget.h"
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
class Value;
} // namespace platform
namespace game {
struct CardSet;
class DLCManager;
class DoorData;
class GameEventManager;
class IIslandManager;
class IslandEvents;
class ItemManager;
class LanguageManager;
class LongTermMemoryManager;
class LookData;
class PhotoManager;
class ProfileData;
class ProfileManager;
class SceneManager;
class SpecialAbilityManager;
class TextManager;
} // namespace game

namespace engine {

class CameraSystem;
class FileManager;
class GroupManager;
class IPlatform;
class NetworkMonitor;
class ScreenManager;

struct Tracked { // about an event, for statistics
    std::string choice = {}, subChoice = {}, campaign = {}, numValLabel = {};
    double numVal = notGiven;
    std::string count = {};
};

class ShellApi : public Object {
public:
    ShellApi();
    ~ShellApi() override;

    // --- managers, each under one class: its own, or an interface that it implements:
    //     addManager<IItemManager>(make<ItemManager>())
    // A manager's set-up runs inside; it finds those registered before it, and waits on managerAdded for others.
    // None when the class is taken or the manager is registered already.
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
    Ref<game::DLCManager> dlcManager() const; // none in builds without island packages
    Ref<GroupManager> groupManager() const;
    Ref<ScreenManager> screenManager() const;

    // --- files, by their path from the content's root: dataPrefix() + "scenes/map/map/scene.xml". A callback may take
    // what the file is (platform/files/Content.h); for a missing one nothing comes. No call answers before it returns.
    using Paths = std::vector<std::string>;
    using FileCallback = Callback<const Content&>;
    using FilesCallback = Callback<const std::vector<Content>&>;
    void loadFile(const std::string& path, FileCallback loaded);
    void loadFileWithServerFallback(const std::string& path, FileCallback loaded); // a missing one comes from there
    Done cacheFile(const std::string& path, FileCallback loaded = {});             // and stays in the cache
    Done loadFiles(const Paths&); // into the cache, from which each is then read
    Done loadFilesWithServerFallback(const Paths&);
    void loadFilesReturn(const Paths&, FilesCallback loaded); // with all of them, in their order
    void loadFilesReturnWithServerFallback(const Paths&, FilesCallback loaded);
    Signal<> fileLoadComplete; // after each loadFiles; who waits for his own files waits for their Done

    // The cache is emptied with each scene.
    Content getFile(const std::string& path, bool clear = false) const;
    void setCache(const std::string& path, const Content&);
    void keepInCache(const std::string& path, const Content&); // comes back each time
    void clearFileCache();
    void deleteFiles(const Paths&);            // from the device's storage
    void stopFileLoad(const Paths& addresses); // of island packages

    const std::string& dataPrefix() const;
    const std::string& assetPrefix() const;

    // --- the device
    Ref<IPlatform> platform;            // its services (engine/device/Platform.h)
    Ref<NetworkMonitor> networkMonitor; // on those that have one; else the network counts as available
    bool networkAvailable() const;      // and allowed
    void networkDisconnected();         // a request has failed
    int networkUptimePercentage() const;

    // --- the screen, in design units (set once, at start-up)
    double viewportWidth = notGiven, viewportHeight = notGiven;
    double viewportDeltaX = notGiven, viewportDeltaY = notGiven; // how much it is wider and taller than the design
    double viewportScale = notGiven;                             // screen pixels for one design unit
    void setFPS(int framesPerSecond);
    Point viewport() const { return {viewportWidth, viewportHeight}; }

    // --- the view onto the scene. Without a camera a point stays as it is.
    Ref<CameraSystem> camera;
    Point sceneToGlobal(Point) const; // where a place of the scene is in the viewport
    Point globalToScene(Point) const;
    Point sceneToStage(Point) const;   // and on the stage, for hit tests: display->hitsShape(shellApi->sceneToStage(p))
    std::string defaultCursor() const; // the kind of pointer that the input entity shows
    void setDefaultCursor(const std::string&);

    // --- from scene to scene. All goes through the island's manager, which knows what must be ready before.
    Ref<game::SceneManager> sceneManager() const;
    Ref<game::IIslandManager> islandManager() const;
    void loadScene(const game::SceneTarget&, game::Arrival = {});
    void loadScene(const game::DoorData&, game::Arrival = {}); // where the door leads
    void returnToIslandFirstScene();
    void resetIsland(const std::string& island = ""); // the player begins there anew
    bool islandCanReset() const;
    void removeScene();
    Ref<game::Scene> currentScene() const; // none between two of them

    // --- statistics
    void track(const std::string& event, const Tracked& = {});
    void trackPageView(); // of the scene

    // --- the island and scene that is played
    std::string island, islandName, sceneName;
    std::string islandLeft; // of the scene on the screen, while the player is on his way to another one
    Ref<game::IslandEvents> islandEvents;
    Ref<Entity> player, inputEntity;

    // --- the player and his progress (game/managers). An island or set that isn't named is that of the scene on the
    // screen. Each change is saved; all changes of one turn are saved together.
    Ref<game::LongTermMemoryManager> longTermMemoryManager() const;
    Ref<game::ProfileManager> profileManager() const;
    Ref<game::GameEventManager> gameEventManager() const;
    Ref<game::ItemManager> itemManager() const;
    Ref<game::SpecialAbilityManager> specialAbilityManager() const;
    Ref<game::LanguageManager> languageManager() const;
    Ref<game::TextManager> textManager() const;
    Ref<game::ProfileData> currentProfile() const; // of the player
    void saveGame();                               // and shows it

    using EventSignal = Signal<const std::string&, bool, bool, const std::string&>; // see GameEventManager
    using EventListener = Callback<const std::string&, bool, bool, const std::string&>;
    EventSignal& eventTriggered() const;
    void setupEventTrigger(EventListener); // first hears "default" and all that is stored, in order
    bool checkEvent(const std::string& event, const std::string& island = "") const;
    std::vector<std::string> getEvents(const std::string& island = "") const;
    bool completeEvent(const std::string& event, const std::string& island = ""); // false when it is stored already
    void triggerEvent(const std::string& event, bool save = false, bool makeCurrent = true,
                      const std::string& island = "");
    void removeEvent(const std::string& event, const std::string& island = "", bool refresh = true);

    bool getItem(const std::string& item, const std::string& set = "", bool show = false); // false when it is held
    Done showItem(const std::string& item, const std::string& set = "");                   // until its card is closed
    void removeItem(const std::string& item, const std::string& set = "");
    bool checkHasItem(const std::string& item, const std::string& set = "") const;
    bool checkItemEvent(const std::string& item, bool has = false, const std::string& set = "") const; // got, or held
    bool checkItemUsedUp(const std::string& item, const std::string& set = "") const; // or returned: got and not held
    game::CardSet getCardSet(const std::string& set = "") const;

    // Without an island: fields that belong to none.
    Value getUserField(const std::string& field, const std::string& island = "") const;
    Value getUserFields(const std::vector<std::string>& fields, const std::string& island = "") const; // all, or none
    void setUserField(const std::string& field, const Value&, const std::string& island = "", bool save = true);

    Ref<game::PhotoManager> photoManager() const; // none where scenes take no photos
    void removePhoto(const std::string& photo, const std::string& island = "");

    void saveLook(const game::LookData&);
    bool saveLookToCloset(const game::LookData&); // false when it is full

    void resetData(const std::string& login = ""); // all players, or one
    void resetIslandData(const std::string& island);

    // --- for developers. Without their tools nothing happens.
    Ref<devtools::DevTools> devTools;
    void log(const std::string& text, const Object* source = nullptr, bool replace = true) const; // lost while hidden
    void logError(const std::string& text, const Object* source = nullptr) const;                 // opens the console
    void showConsole() const;
    void hideConsole() const;
    void toggleConsole() const;
    void logWWW(const std::string& text) const;                                    // for the web page around it
    std::string generateInternalLink(const std::vector<std::string>& parts) const; // "mox://island/family"
    const std::string& serverPrefix() const;                                       // of the game's web site
    void outputLog() const; // writes which files were loaded into "assetsInUse.csv", while their manifests are checked

    // --- settings
    std::string preferredLanguage() const;                // "en"; also the name of its folders
    void setPreferredLanguage(std::string_view language); // does not save
    void setGeneralSettings(double music = notGiven, double effects = notGiven, double dialogSpeed = notGiven,
                            double quality = notGiven); // those that are given

    // --- the scene on the screen stands still
    bool paused = false;
    void pause();
    void unpause();
    void togglePause() { paused ? unpause() : pause(); }

private:
    std::string named(const std::string& island) const;
    void answer(const Done&, const Paths&, FilesCallback);
    bool add(const Class& key, Manager*);
    Manager* find(const Class& key) const;
    Ref<Manager> take(const Class& key);
    std::unordered_map<const Class*, Ref<Manager>> managers_;
};

// A system or tool that wants the facade: it has it once a group has added it.
class NeedsShellApi {
public:
    Weak<ShellApi> shellApi;

protected:
    virtual ~NeedsShellApi() = default;
};

} // namespace engine
