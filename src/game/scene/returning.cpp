/*
 * Tells whether a player has just arrived in a scene, and whether what a character would say next
 * can be played without setting anything off.
 */
#include "game/scene/returning.h"

#include "engine/ShellApi.h"
#include "game/dialog/Dialog.h"
#include "game/managers/SceneManager.h"
#include "game/scene/Scene.h"
#include "platform/data/classes.h"

namespace game {

bool comesBack(const Scene& scene) {
    const std::string& previous = scene.shellApi->sceneManager()->previousScene;
    return previous.empty() || previous == qualifiedName(scene.exactClass());
}

bool onlySpeaks(const Character& speaker) {
    const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr;
    Ref<DialogEntry> entry = dialog ? dialog->current : nullptr;
    // Bounds the walk along the links, so that lines linking in a circle end in false.
    constexpr int longestTalk = 10;
    for (int line = 0; line < longestTalk; ++line) {
        const auto* said = dynamic_cast<const DialogData*>(entry.get());
        if (!said || said->triggerEvent) return false;
        // A line that passes to another character ends the check; what that one answers is not
        // looked at.
        if (said->link.empty() || !said->linkEntityId.empty()) return true;
        entry = dialog->getDialog(said->link);
    }
    return false;
}

} // namespace game
