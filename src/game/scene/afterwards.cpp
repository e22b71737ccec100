#include "game/scene/afterwards.h"

#include "engine/ShellApi.h"
#include "game/components/input/Input.h"
#include "game/data/profile/ProfileData.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/CharacterDialogSystem.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/items/ItemGroup.h"
#include "game/managers/SceneManager.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "game/util/ProxyUtils.h"
#include "game/util/SceneUtil.h"

#include <cmath>

namespace game {

using TalkingEntityUtils::somebodySpeaks;

// After a pause, whoever was interrupted goes on a frame later, and so does a story with its next line.
Story silence(Scene& scene) {
    constexpr int needed = 3;
    for (int quietFrames = 0; quietFrames < needed; ++quietFrames) {
        await(Done::nextFrame());
        if (scene.paused() || somebodySpeaks(scene)) quietFrames = 0;
    }
}

Story award(Scene& scene, std::string item) {
    if (!scene.shellApi->getItem(item)) co_return;
    await(silence(scene));
    if (scene.has(item))
        await(ItemGroup::of(*scene.shellApi->currentScene())->showItem(item)); // Unless he gave it away.
}

namespace {

bool comesBack(const ShellApi& shellApi) {
    const Ref<ProfileData> profile = shellApi.currentProfile();
    const std::string& before = shellApi.sceneManager()->previousScene;
    return profile && !profile->events[shellApi.island].empty() &&
           (before.empty() || ProxyUtils::getIslandFromScene(before) != shellApi.island);
}

bool isOnHisWayToSomebody(const MoxRoredorScene& scene) {
    for (const DialogNode& node : scene.systemManager->getNodeList<DialogNode>())
        if (node.dialog->initiated) return true;
    return false;
}

Ref<DialogData> nextStep(const MoxRoredorScene& scene, const DialogTable& lines) {
    constexpr std::string_view until = "until ";
    const Ref<DialogEntries>* steps = lines.find("memory");
    if (!steps) return nullptr;
    for (const auto& [id, line] : (*steps)->entries)
        if (id.starts_with(until) && !scene.stored(id.substr(until.size())))
            return dynamic_cast<DialogData*>(line.get());
    return nullptr;
}

bool hasSaid(const Dialog& dialog, const std::string& recording) {
    if (!dialog.allDialog) return false;
    for (const auto& [id, entry] : dialog.allDialog->entries)
        if (const auto* line = dynamic_cast<DialogData*>(entry.get()); line && line->audioUrl == recording) return true;
    return false;
}

Character whoSaid(MoxRoredorScene& scene, const std::string& recording) {
    for (const DialogNode& node : scene.systemManager->getNodeList<DialogNode>())
        if (hasSaid(*node.dialog, recording)) return Character(Thing(node.entity));
    return voiceFromAbove(scene, "memory");
}

} // namespace

Character voiceFromAbove(Scene& scene, const std::string& id) {
    constexpr Point away{-2000, -1000}; // So far that the balloon points at nobody.
    const Character voice = scene.speaker(id, Place(scene.player()) + away);
    voice->get<Dialog>()->container = nullptr; // In front of the weather
    return voice;
}

Story rememberNextStep(MoxRoredorScene& scene) {
    constexpr double pause = 2;
    if (!scene.player() || !comesBack(*scene.shellApi)) co_return;
    for (const Done calm = scene.wait(pause); !calm.isOver() || SceneUtil::getInput(&scene)->lockInput;) {
        await(Done::nextFrame());
        if (somebodySpeaks(scene) || isOnHisWayToSomebody(scene)) co_return; // A story goes on.
    }
    const Ref<CharacterDialogGroup> dialogs = CharacterDialogGroup::serving(scene);
    const Ref<DialogData> step = dialogs ? nextStep(scene, dialogs->allDialogData) : nullptr;
    if (!step) co_return;
    const Character speaker = whoSaid(scene, step->audioUrl);
    const auto speech = make<Speech>();
    speech->keepAwake(*speaker.operator->());
    speaker->get<Dialog>()->say(step, speech);
}

} // namespace game
