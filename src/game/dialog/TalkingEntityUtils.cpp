/*
 * Sets up speakers without a body and answers questions about who speaks in a group. The checks
 * walk the group's dialog nodes on each call and store nothing, so their answers hold only for the
 * moment. Sleeping speakers don't count as speaking, since they would otherwise block others while
 * they are away.
 */
#include "game/dialog/TalkingEntityUtils.h"

#include "engine/components/Audio.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "engine/group/OwningGroup.h"
#include "game/dialog/CharacterDialogSystem.h"
#include "game/dialog/characterDialog.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Container.h"

namespace game::TalkingEntityUtils {

Ref<Entity> createTalkingEntity(Group& group, Container* container, std::optional<Point> position,
                                const std::string& id) {
    // Without an id there is nothing to look up, so each such call makes a new speaker.
    Ref<Entity> speaker = id.empty() ? nullptr : group.getEntityById(id);
    if (!speaker) {
        speaker = EntityUtils::createSpatialEntity(&group, make<Container>(), container);
        if (!id.empty()) speaker->add<Id>(id);
    }
    if (position) speaker->get<Spatial>()->setPosition(*position);
    CharUtils::DialogOptions options{.dialogId = id};
    // An entity that has a dialog already keeps its facing and balloon position, which the default
    // options would otherwise replace.
    if (const Ref<Dialog> own = speaker->get<Dialog>()) {
        options.faceSpeaker = own->faceSpeaker;
        options.balloonPosition = own->dialogPositionPercents.value_or(options.balloonPosition);
    }
    CharUtils::assignDialog(speaker, options);
    // Set after the dialog is assigned, since a new speaker has none before.
    speaker->get<Dialog>()->container = container;
    speaker->getOrAdd<Audio>();
    return speaker;
}

// Returns whether the entity sleeps because it is away. Whom a pause has interrupted goes on after it.
static bool isAway(const Entity& entity) {
    const Ref<Sleep> sleep = entity.get<Sleep>();
    return sleep ? sleep->sleeping || sleep->absent : entity.isSleeping();
}

// Takes two passes, so that nobody is interrupted before it is known that everybody may be. With
// one pass, the speakers ahead of one who must finish would fall silent for nothing.
bool interruptOthers(const Entity& speaker) {
    const auto& speakers = speaker.get<OwningGroup>()->group->systemManager->getNodeList<DialogNode>();
    for (const DialogNode& other : speakers)
        if (other.entity != &speaker && !isAway(*other.entity) && CharUtils::mustFinish(*other.entity)) return false;
    for (const DialogNode& other : speakers)
        if (other.entity != &speaker) CharUtils::interrupt(*other.entity);
    return true;
}

// A request counts as well as a line, which covers the time before its balloon appears.
bool somebodySpeaks(const Group& group) {
    for (const DialogNode& node : group.systemManager->getNodeList<DialogNode>())
        if ((node.dialog->speaking || node.dialog->hasRequest()) && !isAway(*node.entity)) return true;
    return false;
}

bool somebodyIsApproached(const Group& group) {
    for (const DialogNode& node : group.systemManager->getNodeList<DialogNode>())
        if (node.dialog->initiated) return true;
    return false;
}

} // namespace game::TalkingEntityUtils
