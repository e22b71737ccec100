#include "game/scene/afterwards.h"

#include "engine/ShellApi.h"
#include "engine/managers/ScreenManager.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/Talk.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/scene/interaction/PressSystem.h"
#include "platform/display/Stage.h"

namespace game {

using TalkingEntityUtils::somebodySpeaks;

// What follows a line must not swallow the tap that has ended it. A finger that rests doesn't hold the story up.
static bool isTapping(const Scene& scene) {
    const Press& press = scene.shellApi->screenManager()->stage()->press();
    return press.isDown() && press.mayTap() && press.seconds() < PressSystem::slowestTap;
}

// After a pause, whoever was interrupted goes on a frame later, and so does a story with its next line.
Story silence(Scene& scene) {
    constexpr int needed = 3;
    for (int quietFrames = 0; quietFrames < needed; ++quietFrames) {
        await(Done::nextFrame());
        if (scene.paused() || somebodySpeaks(scene) || isTapping(scene)) quietFrames = 0;
    }
}

Story silence(Scene&, Character speaker) {
    while (speaker.isSpeaking()) await(Done::nextFrame());
}

static bool movesLips(const Character& speaker) {
    const Ref<Talk> talk = speaker ? speaker->get<Talk>() : nullptr;
    return talk && talk->mouthMoving;
}

Story spoken(Scene&, Character speaker) {
    while (speaker.isSpeaking() && !movesLips(speaker)) await(Done::nextFrame());
    while (movesLips(speaker)) await(Done::nextFrame());
}

void letPlayerGo(const Scene& scene, ScopedLock& controls, ScopedLock& view) {
    controls.release();
    if (scene.shellApi->screenManager()->stage()->pressed()) view.release();
}

Story award(Scene& scene, std::string item) {
    if (!scene.shellApi->getItem(item)) co_return;
    await(silence(scene));
    if (scene.has(item)) await(scene.shellApi->showItem(item)); // Unless he gave it away.
}

Character voiceOn(ScriptedGroup& group, Container* layer, Point place, const std::string& id) {
    return {TalkingEntityUtils::createTalkingEntity(group, layer, place, id), id};
}

Character voiceFromAbove(Scene& scene, const std::string& id) {
    constexpr Point away{-2000, -1000}; // So far that the balloon points at nobody.
    const Character voice = scene.speaker(id, Place(scene.player()) + away);
    voice->get<Dialog>()->container = nullptr; // In front of the weather
    return voice;
}

} // namespace game
