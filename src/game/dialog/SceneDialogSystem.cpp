/*
 * Checks each open question against the player's horizontal speed in every update, and cancels it
 * when he is faster than a speaker may be.
 */
#include "game/dialog/SceneDialogSystem.h"

#include "engine/components/Motion.h"
#include "game/dialog/CharacterDialogSystem.h"

namespace game {

void SceneDialogSystem::updateNode(WordBalloonNode& node, double) {
    WordBalloon& balloon = *node.wordBalloon;
    const Ref<Entity>& player = shellApi->player;
    // A lifespan of 0 means that the balloon is closing already, so each one is cancelled here
    // once.
    if (balloon.speak || balloon.lifespan == 0 || balloon.dialogData->type != DialogData::QUESTION || !player) return;

    const Ref<Motion> motion = player->get<Motion>();
    const Ref<Dialog> dialog = player->get<Dialog>();
    if (!motion || !dialog || std::abs(motion->velocity.x) <= CharacterDialogSystem::SPEAKER_MAX_VELX) return;
    balloon.cancel();
    dialog->questionsClosed();
    dialog->initiated = false;
}

} // namespace game
