/*
 * Hands out the lines of a dialog document to the entities of the parent group and runs the
 * actions tied to those lines. The first document is stored by entity id, so that assignDialog can
 * supply entities that appear later; the static lookups lead from any group or speaker to the
 * dialog group in charge. Every path by which an entity gets lines ends in giveEntries, which also
 * connects it to game events.
 */
#include "game/dialog/CharacterDialogGroup.h"

#include "engine/ShellApi.h"
#include "engine/group/DisplayGroup.h"
#include "engine/util/DataUtils.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/CharacterDialogSystem.h"
#include "game/dialog/DialogParser.h"
#include "game/dialog/SceneDialogSystem.h"
#include "game/dialog/WordBalloonSystem.h"
#include "game/dialog/dialogActions.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/util/EntityUtils.h"

namespace game {

namespace {

Ref<CharacterDialogGroup> ownDialogGroup(const Group& group) {
    for (const Ref<Group>& child : group.children())
        if (auto* dialogs = dynamic_cast<CharacterDialogGroup*>(child.get())) return dialogs;
    return nullptr;
}

} // namespace

void CharacterDialogGroup::setupGroup(Group* parent, const Xml& dialogs, Container* container) {
    container_ = container;
    parent->addChildGroup(Ref<CharacterDialogGroup>(this));
    parent->addSystem<CharacterDialogSystem>();
    parent->addSystem<SceneDialogSystem>();
    parent->addSystem<WordBalloonSystem>();
    parent->addSystem<FollowTargetSystem>(SystemPriorities::move);
    // Needs the parent joined above, since entities are looked up through parent().
    addAllDialog(dialogs);
    shellApi->languageChanged.add(this, &CharacterDialogGroup::languageChanged);
}

Ref<CharacterDialogGroup> CharacterDialogGroup::serving(const Group& group) {
    for (const Group* ancestor = &group; ancestor; ancestor = ancestor->parent())
        if (const auto dialogs = ownDialogGroup(*ancestor)) return dialogs;
    const Ref<DisplayGroup> scene = group.shellApi ? group.shellApi->sceneGroup() : nullptr;
    return scene ? ownDialogGroup(*scene) : nullptr;
}

Ref<CharacterDialogGroup> CharacterDialogGroup::serving(const Entity& speaker) {
    const Ref<OwningGroup> owner = speaker.get<OwningGroup>();
    return owner && owner->group ? serving(*owner->group) : nullptr;
}

void CharacterDialogGroup::addAllDialog(const Xml& dialogs, bool merge) {
    if (!dialogs) return;
    // The first document is stored even without merge, a later one only with it; entities that
    // exist now get their entries in both cases. A null document returns earlier, so it does not
    // count as the first.
    const bool keep = !std::exchange(parsed_, true) || merge;
    for (const auto& [entityId, entries] : DialogParser(*shellApi).parse(dialogs)) {
        if (const Ref<Entity> entity = parent()->getEntityById(entityId)) giveEntries(*entity, entries);
        if (keep) allDialogData[entityId] = entries;
    }
}

void CharacterDialogGroup::assignDialog(Entity& entity, std::string_view dialogId) {
    const std::string key = DataUtils::validString(dialogId) ? std::string(dialogId) : getIdName(&entity);
    if (const Ref<DialogEntries>* entries = allDialogData.find(key)) giveEntries(entity, *entries);
}

void CharacterDialogGroup::giveEntries(Entity& entity, const Ref<DialogEntries>& entries) {
    Dialog* dialog = entity.getOrAdd<Dialog>();
    // The entries are shared, not copied, so Dialog::replaceKeyword on one entity changes the
    // lines of all that hold them. They are set before the event trigger, because eventTriggered
    // does nothing without them.
    dialog->allDialog = entries;
    shellApi->setupEventTrigger({dialog, &Dialog::eventTriggered});
}

std::optional<Done> CharacterDialogGroup::handleDialogTriggerEvent(DialogData& line) {
    const std::optional<Done> running = runDialogAction(*shellApi, *line.triggerEvent);
    if (!running || !line.triggerEvent->triggerFirst) return running;
    // Raised before the callback is attached, so that the callback has the last word. The caller
    // gets nothing to wait for, since the flag already holds the line back.
    line.waitingToStart = true;
    running->then(
        &line, [](Ref<DialogData>& waiting) { waiting->waitingToStart = false; }, &line);
    return std::nullopt;
}

std::optional<Rectangle> CharacterDialogGroup::cameraLimitsFor(const Entity& speaker) const {
    const Ref<SceneData> scene = ShellApi::dataOfScene(parent().get());
    const Ref<Container> own = speaker.get<Dialog>()->container;
    const bool inScene = scene && (!own || static_cast<DisplayGroup&>(*parent()).groupContainer->holds(own));
    return inScene ? scene->cameraLimits : std::nullopt;
}

void CharacterDialogGroup::destroy() {
    container_ = nullptr;
    Group::destroy();
}

} // namespace game
