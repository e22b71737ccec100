/*
 * Turns a scene's configuration file into its SceneData and gets the files named there into the
 * cache. loadSceneConfiguration() requests the XML, and configured() receives it, passes the
 * scene's own data through configure() and requests what is still absent. One Done in done_ spans
 * both requests, so a manager serves one load at a time.
 */
#include "game/scene/SceneDataManager.h"

#include "engine/ShellApi.h"
#include "engine/util/ArrayUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/scene/SceneParser.h"
#include "game/managers/SceneManager.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

namespace game {

using ArrayUtils::addOnce;

static constexpr char sharedDialog[] = "scenes/shared/dialog.xml";

Done SceneDataManager::loadSceneConfiguration(const std::string& file, const std::string& prefix,
                                              Callback<> onFailure) {
    done_ = Done();
    const std::string folder = prefix.empty() ? scene_->groupPrefix : prefix;
    scene_->shellApi->loadFile(fullPath(file, folder),
                               {this, &SceneDataManager::configured, folder, std::move(onFailure)});
    return done_;
}

// A name may already include the data or assets prefix.
std::string SceneDataManager::fullPath(const std::string& file, const std::string& prefix) const {
    const ShellApi& shell = *scene_->shellApi;
    // The file type picks the root: "scene.xml" becomes data prefix + folder + "scene.xml", while
    // a name without ".xml" gets the asset prefix.
    const std::string& type = file.find(".xml") != file.npos ? shell.dataPrefix() : shell.assetPrefix();
    return file.find(type) != file.npos ? file : type + prefix + file;
}

void SceneDataManager::configured(const Xml& file, const std::string& prefix, Callback<>& onFailure) {
    // The scene may have ended while the file was loading. done_ then stays open, as it does after
    // a failure, so the steps that wait for it do not run.
    if (!scene_ || scene_->ended()) return;
    if (!file) {
        trace("ERROR :: SceneDataManager :: parseSceneData : sceneXml received was null : {}", prefix);
        return onFailure ? onFailure() : scene_->shellApi->sceneManager()->sceneFailed();
    }
    const Ref<SceneData> data = SceneParser::parse(file, scene_->shellApi);
    // Has to come before the files are collected, because configure() changes absoluteFilePaths in
    // place. Data from another folder keeps its list as parsed.
    if (prefix == scene_->groupPrefix) configure(data);

    std::vector<std::string> files;
    for (const auto* own : {&data->data, &data->assets})
        for (const std::string& name : *own)
            if (const std::string path = fullPath(name, prefix); !scene_->shellApi->getFile(path)) addOnce(files, path);
    // These are requested without a look into the cache, and only if the scene lists data or
    // assets of its own.
    if (!data->data.empty() || !data->assets.empty())
        for (const std::string& path : data->absoluteFilePaths) addOnce(files, path);
    if (files.empty()) done_.finish();
    else scene_->shellApi->loadFiles(files).then(done_.finisher());
}

void SceneDataManager::configure(Ref<SceneData> data) {
    auto& shared = data->absoluteFilePaths;
    // Added before the loop below, so that this path gets its prefix like the others.
    addOnce(shared, sharedDialog);
    if (data->prependTypePath)
        for (std::string& path : shared) path = fullPath(path, "");

    const Ref<ProfileData> player = scene_->shellApi->currentProfile();
    // One missing coordinate is enough to replace the whole position: with lastX 300 and lastY
    // NaN, both are overwritten, and so is the direction.
    if (player && data->hasPlayer && data->startPosition && (std::isnan(player->lastX) || std::isnan(player->lastY))) {
        player->lastX = data->startPosition->x;
        player->lastY = data->startPosition->y;
        player->lastDirection = data->startDirection;
    }
    scene_->sceneData = std::move(data);
}

} // namespace game
