/*
 * Decides which button an island's page shows, and carries out its click. An island whose package
 * is not ready goes through the retrieval group first, and success there leads to the same
 * loadIsland as a direct play. One flag guards the entering and also stops further downloads. The
 * way ends in loadScene, with a scene, position and direction from either the island's file or
 * that of the last scene.
 */
#include "game/scenes/map/map/groups/IslandPage.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/data/ProxyUtils.h"
#include "game/data/dlc/PackagedFileState.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/DLCManager.h"
#include "game/ui/popup/ContentRetrievalGroup.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game::map {

// Both are defined here, where ContentRetrievalGroup is a complete type; the header only declares
// its name.
IslandPage::IslandPage() = default;
IslandPage::~IslandPage() = default;

// --- The button

void IslandPage::load() {
    // Set first, since chooseAction looks up the package by it.
    island_ = pageXML.child("island").text();
    const auto retrieval = make<ContentRetrievalGroup>();
    retrieval->setupGroup(this, true, container->parent()); // The box lies in the popup's screen.
    retrieval_ = retrieval;
    retrieval_->processComplete.add(this, &IslandPage::retrievalResponse);
    // No art means no button, but the page reports that it is ready all the same.
    if (Action action = chooseAction(); !action.art.empty()) setupButton(std::move(action));
    groupReady();
}

IslandPage::Action IslandPage::chooseAction() {
    if (pageXML.child("button").child("status").text() == "coming_soon") return {"buttonComingSoon"};

    Action play = {"buttonPlay", {this, &IslandPage::playClicked}};
    const Ref<DLCManager> packages = shellApi->dlcManager();
    if (PlatformUtils::inBrowser() || !packages) return play;

    const std::string state = packages->getPackagedFileState(island_);
    if (state.empty()) return {};
    if (state == PackagedFileState::UNCOMPRESSED || packages->isInstalled(island_)) return play;
    // Either button starts the retrieval; only a remote package is shown as a download.
    return {state == PackagedFileState::REMOTE_COMPRESSED ? "buttonDownload" : "buttonPlay",
            {this, &IslandPage::downloadClicked}};
}

Story IslandPage::setupButton(Action action) {
    const Xml element = pageXML.child("button");
    await(loadFiles({artPath(element, action.art)}, Url::Absolute));
    if (const Ref<Clip> art = addArt(element, action.art))
        ButtonCreator::createButtonEntity(art, this, std::move(action.onClick),
                                          {.bitmap = true, .bitmapScale = shellApi->viewportScale})
            ->add<Id>(action.art);
}

void IslandPage::playClicked() { loadIsland(); }

void IslandPage::downloadClicked() {
    if (!entering_) retrieval_->downloadContent(island_, "Island");
}

void IslandPage::retrievalResponse(bool success) {
    if (success) loadIsland();
}

// --- Entering the island: at the default position of the scene that the player last visited, or in its first scene

Story IslandPage::loadIsland() {
    if (!DataUtils::validString(island_)) {
        retrieval_->closePopup();
        co_return trace("Error :: IslandPage : loadIsland : not a valid island id: {}", island_);
    }
    // The exchange sets the flag and returns its old value, so a second call that comes while
    // files load ends here.
    if (std::exchange(entering_, true)) co_return;

    const std::string islandFile = "scenes/" + island_ + "/island.xml";
    await(loadFiles({islandFile}, Url::Absolute));
    const Xml first = getData(islandFile, Url::Absolute).child("firstScene");
    std::string scene = first.child("scene").text(), direction = first.child("direction").text();
    if (!SceneTarget(scene)) {
        // Cleared so that the player can try again. On the way to loadScene the flag stays set.
        entering_ = false;
        retrieval_->tellThatUpdateIsNeeded();
        co_return warning("{} names no first scene that exists", islandFile);
    }
    // The island's own start, which holds unless a usable last scene replaces it.
    Point position = DataUtils::getPoint(first);

    // A scene that an update has removed must not shut the player out of the island.
    const std::string last =
        std::as_const(shellApi->currentProfile()->lastScene)[ProxyUtils::getIslandFromScene(scene)];
    if (!last.empty() && SceneTarget(last)) {
        const std::string sceneFile = ProxyUtils::getSceneFilePath(last) + "scene.xml";
        await(loadFiles({sceneFile}, Url::Absolute));
        // Scene, position and direction change together, and only if the file is there, so a start
        // never mixes two scenes.
        if (const Xml file = getData(sceneFile, Url::Absolute)) {
            scene = last;
            position = DataUtils::getPoint(file.child("player").child("defaultPosition"));
            direction = file.child("player").child("defaultDirection").text();
        }
    }
    shellApi->loadScene(scene, {.x = position.x, .y = position.y, .direction = direction});
}

} // namespace game::map
