/*
 * Keeps the state of one chain of lines: which were said, and which speakers must stay awake until
 * it ends.
 */
#include "game/dialog/Speech.h"

#include "engine/components/Sleep.h"
#include "platform/base/Loop.h"
#include "vessa/Entity.h"

#include "game/dialog/dialogRecords.h"

#include <algorithm>

namespace game {

Speech::Speech(Awaited awaited) : awaited(awaited) {}

Speech::~Speech() {
    for (const Ref<Sleep>& sleep : awake_) sleep->releaseKeepAwake();
    // Completion is put off, so that whoever waits doesn't run inside this destructor.
    later(done.finisher());
}

bool Speech::addLine(DialogData& line) {
    // Compares addresses, so two lines with equal text still count as different.
    if (std::ranges::any_of(said_, [&](const Ref<DialogData>& said) { return said.get() == &line; })) return false;
    said_.emplace_back(&line);
    return true;
}

void Speech::keepAwake(const Entity& speaker) {
    const Ref<Sleep> sleep = speaker.get<Sleep>();
    if (!sleep) return;
    ++sleep->keepAwakeCount;
    awake_.push_back(sleep);
}

} // namespace game
