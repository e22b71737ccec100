#include "game/scene/reminding.h"

#include "engine/ShellApi.h"
#include "engine/managers/ScreenManager.h"
#include "game/components/input/Input.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/managers/SceneManager.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Stage.h"

namespace game {

namespace {

constexpr double quietTime = 2.5, patience = 60;

bool isStar(const DialogData& line) {
    return line.triggerEvent && !line.triggerEvent->args.empty() && line.triggerEvent->args[0].starts_with("get_");
}

// Returns a line with its words alone.
Ref<DialogEntry> wordsOf(const Ref<DialogEntry>& entry) {
    const Ref<DialogData> line = dynamic_cast<DialogData*>(entry.get());
    if (!line || isStar(*line)) return entry;
    const auto words = make<DialogData>(line->dialog, DialogData::STATEMENT);
    words->audioUrl = line->audioUrl;
    words->style = line->style;
    words->textStyleData = line->textStyleData;
    return words;
}

Done tell(const Character& speaker, const Ref<DialogEntry>& line) {
    const auto speech = make<Speech>();
    speech->keepAwake(*speaker.operator->());
    speaker->get<Dialog>()->say(line, speech);
    return speech->done;
}

} // namespace

bool comesFromOutside(const MoxRoredorScene& scene) {
    const std::string& before = scene.shellApi->sceneManager()->previousScene;
    return before.find("scenes." + scene.shellApi->island + '.') == before.npos;
}

Story remind(MoxRoredorScene& scene, std::string guide, std::string line) {
    if (!comesFromOutside(scene)) co_return;
    const Done tooLate = scene.wait(patience);
    const Ref<Input> input = SceneUtil::getInput(&scene);
    constexpr double interval = 0.25;
    for (double free = 0; free < quietTime; free += interval) {
        await(scene.wait(interval));
        if (tooLate.isOver() || (free > 0 && TalkingEntityUtils::somebodySpeaks(scene))) co_return;
        const bool busy = scene.shellApi->screenManager()->stage()->pressed();
        if (busy || TalkingEntityUtils::somebodySpeaks(scene) || !input || input->lockInput || input->scopedLocks > 0)
            free = 0;
    }
    const Character speaker = scene.character(guide);
    const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr;
    const Ref<DialogEntry> entry = !dialog ? nullptr : line.empty() ? dialog->current : dialog->getDialog(line);
    if (!entry) co_return;
    const auto held = scene.lockControls() + scene.lockCamera(speaker);
    await(tell(speaker, wordsOf(entry)));
}

} // namespace game
