/*
 * Lets a tap trigger the speaker's current line without an approach first, and ignores an empty
 * character.
 */
#include "game/scenes/space/shared/speakFromAfar.h"

#include "game/scene/tapping.h"

namespace game::space {

void speakFromAfar(const Character& speaker) {
    if (!speaker) return;
    const auto speak = [](Entity&, Character& speaker) { speaker.sayCurrent(); };
    setApproachable(speaker, false);
    speaker.onClick(speaker.operator->(), speak, speaker);
}

} // namespace game::space
