/*
 * Turns a talk request into a change of mouth and eyes, and undoes both at the end.
 */
#include "game/dialog/TalkRigSystem.h"

#include "game/components/skin/Eyes.h"
#include "game/components/skin/SkinPart.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/data/ascii.h"

namespace game {

void TalkRigSystem::updateNode(TalkRigNode& node, double) {
    Talk& talk = *node.talk;
    const Talk::Request request = std::exchange(talk.request, Talk::Request::None);
    if (request == Talk::Request::None) return;
    const bool starts = talk.active = request == Talk::Request::Start;
    // A second start while the mouth moves must stop here, or the state saved for the eyes would
    // be the talking one.
    if (std::exchange(talk.mouthMoving, starts) == starts) return;

    if (const Ref<SkinPart> mouth = node.skin->getSkinPart(SkinUtils::MOUTH)) {
        if (starts) mouth->setValue(talk.talkPart, false);
        mouth->lent = starts;
        // Reverts only if the talking mouth is still in place, so a mouth that was changed
        // meanwhile stays.
        if (!starts && mouth->value().equals(toLower(talk.talkPart))) mouth->revertValue();
    }

    const Ref<Entity> eyePart = talk.adjustEyes ? CharUtils::getPart(node.entity, CharUtils::EYES_PART) : nullptr;
    const Ref<Eyes> eyes = eyePart ? eyePart->get<Eyes>() : nullptr;
    if (!eyes) return;
    // Eyes that something else has locked already keep their look and store nothing.
    if (starts && !eyes->locked) {
        eyes->permanentState = SkinUtils::getLookAspect(node.entity, SkinUtils::EYE_STATE).text();
        eyes->previousStore();
        eyes->setState(EyeState::TALK);
        eyes->setPupilState(PupilState::FRONT);
    }
    eyes->locked = starts;
    if (!starts) eyes->previousApply();
}

} // namespace game
