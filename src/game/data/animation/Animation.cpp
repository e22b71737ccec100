/*
 * Takes over a parsed animation and completes its first frame.
 */
#include "game/data/animation/Animation.h"

#include "game/data/character/aspects.h"

#include <algorithm>

namespace game {

void Animation::init(RigAnimationData parsed) {
    data = std::move(parsed);
    dataLoaded = true;
    // The timeline must exist and have at least one frame.
    auto& events = data.timeline->frames.front().events;
    for (const std::string_view part : {SkinUtils::MOUTH, SkinUtils::EYE_STATE}) {
        const auto setsPart = [&](const Ref<FrameEvent>& event) {
            return event->type == FrameEvent::SET_PART && event->target().text() == part;
        };
        // Without these events a mouth or eye state set by an earlier animation could carry over
        // into this one.
        if (std::ranges::none_of(events, setsPart))
            events.push_back(make<FrameEvent>(FrameEvent::SET_PART, Value::List{part, "default"}));
    }
}

} // namespace game
