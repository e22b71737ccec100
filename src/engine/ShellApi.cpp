/*
 * Keeps the app's managers in one map by class and offers the rest of the app short ways to them.
 * Most methods look up one manager and pass the call on, so that manager must have been added
 * before; tracking, the current scene and the network state also have an answer without theirs.
 * Scene changes go through the island manager, and file requests through the file manager. The
 * conversions between scene and screen coordinates, the reset of an island and the tracking
 * details are worked out here, from the camera, the island's events and the profile.
 */
#include "engine/ShellApi.h"

#include "app/AppConfig.h"
#include "engine/device/NetworkMonitor.h"
#include "engine/device/Platform.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/ScreenManager.h"
#include "engine/systems/CameraSystem.h"
#include "game/components/ui/Cursor.h"
#include "game/data/ProxyUtils.h"
#include "game/data/island/IslandEvents.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/scene/SceneData.h"
#include "game/managers/DLCManager.h"
#include "game/managers/IIslandManager.h"
#include "game/managers/SceneManager.h"
#include "game/managers/ServerProgress.h"
#include "game/multiplayer/SmartFoxManager.h"
#include "game/proxy/ErrorLogger.h"
#include "game/proxy/IDataStore.h"
#include "game/proxy/ITrackingManager.h"
#include "game/scene/Scene.h"
#include "platform/base/trace.h"

namespace engine {

ShellApi::ShellApi() : platform(make<Platform>()) {}
// Somebody else may still hold a manager, so its pointer back is cleared. Unlike take, this
// neither calls destroy nor dispatches managerRemoved.
ShellApi::~ShellApi() {
    for (auto& [key, manager] : managers_) manager->shellApi = nullptr;
}

// Returns false, and changes nothing, if the manager is registered already or the key is taken.
// The order matters: construct can use shellApi and find the manager in the map, and listeners to
// managerAdded get a manager that has been constructed.
bool ShellApi::add(const Class& key, Manager* manager) {
    if (manager->shellApi || !managers_.emplace(&key, manager).second) return false;
    manager->shellApi = this;
    manager->construct();
    managerAdded.dispatch(*manager);
    return true;
}

// The key is the address of the class object, so a manager is found under the class it was added
// with, and not under a base of that class.
Manager* ShellApi::find(const Class& key) const {
    auto found = managers_.find(&key);
    return found == managers_.end() ? nullptr : found->second;
}

// The local reference keeps the manager alive once the map has let go of it. During destroy it can
// no longer be found here, but its shellApi is still set until the base method clears it.
// Listeners to managerRemoved hear of it after that. Returns null for an unknown key.
Ref<Manager> ShellApi::take(const Class& key) {
    Ref<Manager> manager = find(key);
    if (!manager) return nullptr;
    managers_.erase(&key);
    manager->destroy();
    managerRemoved.dispatch(*manager);
    return manager;
}

// The list is a copy that holds references, so a caller can add or take managers while going
// through it.
std::vector<Ref<Manager>> ShellApi::managers() const {
    std::vector<Ref<Manager>> all;
    for (auto& [key, manager] : managers_) all.push_back(manager);
    return all;
}

// --- the view

Ref<GroupManager> ShellApi::groupManager() const { return getManager<GroupManager>(); }
Ref<ScreenManager> ShellApi::screenManager() const { return getManager<ScreenManager>(); }

void ShellApi::setFPS(int framesPerSecond) { screenManager()->stage()->frameRate = framesPerSecond; }

// The camera's offset is added first, then the scale applied, and then the origin moved to the
// middle of the viewport. With offset (-100, -50), scale 2 and a viewport of 960 by 640, the scene
// point (110, 50) becomes (10, 0), then (20, 0), and ends at (500, 320). Without a camera the
// point comes back unchanged.
Point ShellApi::sceneToGlobal(Point p) const {
    return camera ? (p + camera->offset()) * camera->scale() + viewport() * 0.5 : p;
}
// Undoes the steps of sceneToGlobal in reverse order: (500, 320) gives (20, 0), then (10, 0), and
// with the offset taken off (110, 50) again. The two must be changed together.
Point ShellApi::globalToScene(Point p) const {
    return camera ? (p - viewport() * 0.5) * (1 / camera->scale()) - camera->offset() : p;
}
// Without a camera viewportScale is not applied either.
Point ShellApi::sceneToStage(Point p) const { return camera ? sceneToGlobal(p) * viewportScale : p; }

std::string ShellApi::defaultCursor() const {
    return inputEntity && inputEntity->has<game::Cursor>() ? inputEntity->get<game::Cursor>()->defaultType : "";
}
void ShellApi::setDefaultCursor(const std::string& type) {
    if (inputEntity && inputEntity->has<game::Cursor>()) inputEntity->get<game::Cursor>()->defaultType = type;
}

// --- scenes

Ref<game::SceneManager> ShellApi::sceneManager() const { return getManager<game::SceneManager>(); }
Ref<game::IIslandManager> ShellApi::islandManager() const { return getManager<game::IIslandManager>(); }

void ShellApi::loadScene(const game::SceneTarget& scene, game::Arrival arrival) {
    islandManager()->loadScene(scene, std::move(arrival));
}
// The door decides position and direction, so whatever the caller has set for these is
// overwritten; the other fields of the arrival are kept.
void ShellApi::loadScene(const game::DoorData& door, game::Arrival arrival) {
    arrival.x = door.destinationSceneX;
    arrival.y = door.destinationSceneY;
    arrival.direction = door.destinationSceneDirection;
    loadScene(game::SceneTarget(door.destinationScene), std::move(arrival));
}

void ShellApi::returnToIslandFirstScene() {
    if (islandEvents && islandEvents->sceneEntrance) loadScene(*islandEvents->sceneEntrance);
}
// The name is settled first, so that both requests and the local reset concern the same island.
// With remoteOnly just the first request is sent, and the local data and the current scene stay as
// they are. Otherwise the local data is reset before the first scene is loaded, so that this scene
// starts from the fresh state, and the start request is issued after the reset request.
void ShellApi::resetIsland(const std::string& island, IslandResetOptions options) {
    const std::string name = islandOrCurrent(island);
    game::ServerProgress::store(*this, game::DataStoreRequest::islandResetStorageRequest(name, options.remoteOnly),
                                std::move(options.reset));
    if (options.remoteOnly) return;
    resetIslandData(name);
    returnToIslandFirstScene();
    game::ServerProgress::store(*this, game::DataStoreRequest::islandStartStorageRequest(name));
}
bool ShellApi::islandCanReset() const { return islandEvents && islandEvents->canReset; }
void ShellApi::removeScene() { sceneManager()->removeScene(); }
// Null while no scene manager is registered, so callers can ask at any time.
Ref<game::Scene> ShellApi::currentScene() const { return sceneManager() ? sceneManager()->currentScene() : nullptr; }
Ref<DisplayGroup> ShellApi::sceneGroup() const { return currentScene(); }
// Gives null for a null group as well as for a group that is not a scene, since the cast yields
// null in both cases.
Ref<game::SceneData> ShellApi::dataOfScene(const Group* group) {
    const auto* scene = dynamic_cast<const game::Scene*>(group);
    return scene ? scene->sceneData : nullptr;
}

// --- analytics

Ref<game::ITrackingManager> ShellApi::trackManager() const { return getManager<game::ITrackingManager>(); }

void ShellApi::track(const std::string& event, const Tracked& details) {
    // A number counts only together with its label; NaN stands for no number.
    const bool hasNumber = !details.numValLabel.empty() && !std::isnan(details.numVal);
    std::string line = "track : " + event;
    for (const std::string& text : {details.choice, details.subChoice, details.campaign, details.count})
        if (!text.empty()) line += " : " + text;
    if (hasNumber) line += " : " + details.numValLabel + ' ' + toText(details.numVal);
    // The line is logged before the check for a manager, so events show up in the log even when
    // nothing sends them.
    trace("{}", line);
    if (!trackManager()) return;

    constexpr double defaultAge = 6, ageBeforeSchool = 5;
    const Ref<game::ProfileData> profile = currentProfile();
    // A missing profile or an age of 0 counts as age 6. The grade is the age less 5, so that
    // default gives grade 1, and an age of 12 gives grade 7.
    const double age = profile && profile->age > 0 ? profile->age : defaultAge;
    trackManager()->track(
        event, {.platform = std::string(AppConfig::platformType()),
                .choice = details.choice,
                .subchoice = details.subChoice,
                .campaign = details.campaign,
                .cluster = island,
                .scene = sceneName,
                .grade = toText(age - ageBeforeSchool),
                .gender = std::string(game::ProxyUtils::convertGenderToServerFormat(profile ? profile->gender : "")),
                .numValLabel = hasNumber ? std::optional(details.numValLabel) : std::nullopt,
                .numVal = details.numVal,
                .count = details.count});
}

void ShellApi::trackPageView() {
    if (sceneName != "Lab1" && trackManager()) trackManager()->trackPageView(island, sceneName);
}

// --- files

Ref<game::IDataStore> ShellApi::siteProxy() const { return getManager<game::IDataStore>(); }
Ref<game::SmartFoxManager> ShellApi::smartFoxManager() const { return getManager<game::SmartFoxManager>(); }
Ref<RoomClient> ShellApi::smartFox() const { return smartFoxManager() ? smartFoxManager()->smartFox : nullptr; }
Ref<game::DLCManager> ShellApi::dlcManager() const { return getManager<game::DLCManager>(); }
Ref<FileManager> ShellApi::fileManager() const { return getManager<FileManager>(); }
const std::string& ShellApi::dataPrefix() const { return fileManager()->dataPrefix; }
const std::string& ShellApi::assetPrefix() const { return fileManager()->assetPrefix; }

void ShellApi::loadFile(const std::string& path, FileCallback loaded) {
    fileManager()->loadFile(path, std::move(loaded));
}
void ShellApi::loadFileWithServerFallback(const std::string& path, FileCallback loaded) {
    fileManager()->loadFile(path, std::move(loaded), {AppConfig::assetHost});
}
Done ShellApi::cacheFile(const std::string& path, FileCallback loaded) {
    return fileManager()->cacheFile(path, std::move(loaded));
}

// Also dispatches fileLoadComplete when the files are done, which the variant with the server
// fallback does not. The caller can wait on the returned Done instead.
Done ShellApi::loadFiles(const Paths& paths) {
    const Done done = fileManager()->loadFiles(paths);
    done.then(this, [this] { fileLoadComplete.dispatch(); });
    return done;
}
Done ShellApi::loadFilesWithServerFallback(const Paths& paths) {
    return fileManager()->loadFiles(paths, {AppConfig::assetHost});
}

// Once done completes, reads the files and hands them over in the order of the paths, one entry
// for each: for paths a, b and c, files[1] is the content of b. The paths and the callback are
// passed along with the continuation, since the caller's own may be gone by then.
void ShellApi::returnFiles(const Done& done, const Paths& paths, FilesCallback loaded) {
    const auto read = [this](const Paths& paths, FilesCallback& loaded) {
        std::vector<Content> files;
        for (const std::string& path : paths) files.push_back(getFile(path));
        loaded(files);
    };
    done.then(this, read, paths, std::move(loaded));
}
void ShellApi::loadFilesReturn(const Paths& paths, FilesCallback loaded) {
    returnFiles(fileManager()->loadFiles(paths), paths, std::move(loaded));
}
void ShellApi::loadFilesReturnWithServerFallback(const Paths& paths, FilesCallback loaded) {
    returnFiles(fileManager()->loadFiles(paths, {AppConfig::assetHost}), paths, std::move(loaded));
}

Content ShellApi::getFile(const std::string& path, bool clear) const { return fileManager()->getFile(path, clear); }
void ShellApi::setCache(const std::string& path, const Content& file) { fileManager()->setCache(path, file); }
void ShellApi::keepInCache(const std::string& path, const Content& file) { fileManager()->keepInCache(path, file); }
void ShellApi::clearFileCache() { fileManager()->clearCache(); }
void ShellApi::deleteFiles(const Paths& paths) { fileManager()->deleteFiles(paths); }
void ShellApi::stopFileLoad(const Paths& addresses) { fileManager()->stopLoad(addresses); }

// --- the device

bool ShellApi::networkAvailable() const { return !networkMonitor || networkMonitor->networkAvailable(); }
void ShellApi::networkDisconnected() {
    if (networkMonitor) networkMonitor->networkDisconnected();
}
// Without a monitor the network counts as up all the time, which agrees with networkAvailable
// returning true in that case.
int ShellApi::networkUptimePercentage() const {
    return networkMonitor ? toInt(networkMonitor->networkUptimePercentage()) : 100;
}

} // namespace engine
