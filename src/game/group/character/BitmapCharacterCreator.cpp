/*
 * Creates a character around an empty placeholder clip and puts the real art into it once that has
 * loaded. The entity joins its group first, so callers get it at once. A loaded file and the blank
 * case both end in clipLoaded, which swaps the clip in, measures it, adds speech and clicks, and
 * reports the end of loading through the BitmapCharacter.
 */
#include "game/group/character/BitmapCharacterCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/components/character/BitmapCharacter.h"
#include "game/components/character/Npc.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/Talk.h"
#include "game/util/CharUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/Loop.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"

namespace game::BitmapCharacterCreator {

namespace {

// The clip's child "bubble" marks where its word balloons go.
void addClipVoice(Entity& entity, const Clip& clip) {
    Dialog& dialog = *entity.getOrAdd<Dialog>();
    dialog.faceSpeaker = false;
    dialog.dialogPositionPercents = {0, 1};
    entity.add<Talk>();
    const Rectangle box = entity.get<Edge>()->rectangle;
    // Both sizes are divisors below, so an empty box keeps the default position.
    if (const Ref<DisplayObject> bubble = clip.getChildByName("bubble"); bubble && box.width != 0 && box.top() != 0) {
        const double side = entity.get<Spatial>()->scaleX < 0 ? -1 : 1;
        // The position is a fraction of the box. With a width of 100, a top of -200 and a bubble
        // at (30, -188), it is 0.3 across and (12 + 188) / 200 = 1 up; a mirrored character gets
        // -0.3.
        dialog.dialogPositionPercents = {side * bubble->x() / box.width, (12 - bubble->y()) / -box.top()};
    }
}

void clipLoaded(const Ref<Clip>& clip, const Ref<Entity>& entity) {
    const Ref<BitmapCharacter> character = entity->get<BitmapCharacter>();
    if (!character) return; // It was removed meanwhile.
    // Without a clip the placeholder stays, but loading still ends and is reported, so nobody
    // waits for ever.
    if (clip) {
        Spatial& spatial = *entity->get<Spatial>();
        Display& display = *entity->get<Display>();
        // Must precede the swap, while the display object is still the placeholder that has the
        // transform.
        clip->copyTransform(*display.displayObject);
        if (display.container) display.swapDisplayObject(clip);
        else display.refresh(clip);
        spatial.invalidate();

        // addClipVoice and the approach distance below read this Edge, so it has to exist before
        // them.
        Edge* edge = entity->add<Edge>(clip->localBounds().box());
        edge->setScaleX(spatial.scaleX);
        addClipVoice(*entity, *clip);
        // A single frame has nothing to play and needs no timeline.
        if (const Ref<Clip> frames = clip->child<Clip>("npc"); frames && frames->totalFrames() > 1)
            TimelineUtils::convertClip(frames, {.entity = entity});
        InteractionCreator::refresh(entity); // Keeps those who listened while the clip was loading.
        InteractionCreator::hearing(entity, InputKind::Click);
        SceneInteraction* approach = entity->getOrAdd<SceneInteraction>();
        // Half the width plus a gap: a box 100 wide gives 80.
        approach->offsetX = edge->rectangle.width / 2 + 30;
        approach->offsetDirection = true;
        approach->minTargetDelta = {25, 100};
        approach->keepsOffOthers = true;
    }
    character->isLoading = false;
    character->finishLoad();
}

void loadClip(ShellApi& shellApi, const Ref<Entity>& entity, const std::string& file) {
    entity->get<BitmapCharacter>()->isLoading = true;
    // No file is needed here. The empty clip still goes through later() instead of being applied
    // on the spot, so the blank case ends like a loaded one.
    if (file == "Blank.swf")
        return later({entity.get(), [](const Ref<Entity>& blank) { clipLoaded(make<Clip>(), blank); }, entity});
    // A path that contains "limited" is taken as it stands below the asset prefix.
    const std::string folder = file.find("limited") == file.npos ? "npcs/" : "";
    shellApi.loadFile(shellApi.assetPrefix() + folder + file,
                      {entity.get(),
                       [](const Content& art, const Ref<Entity>& character) { clipLoaded(art.clip(), character); },
                       entity});
}

} // namespace

Ref<Entity> createFromCharSceneData(Group& group, const Ref<CharacterSceneData>& sceneData, Container* container) {
    const auto entity = make<Entity>();
    BitmapCharacter* character = entity->add<BitmapCharacter>(sceneData);
    group.shellApi->setupEventTrigger({character, &BitmapCharacter::eventTriggered});
    // Read after the trigger is set up, so a record that the registration selects is already seen.
    const Ref<CharacterData> data = character->nextCharData;

    entity->add<Npc>()->ignoreDepth = true;
    entity->add<Display>(make<Clip>().get(), container);
    Spatial* spatial = entity->add<Spatial>();
    spatial->setPosition(data ? data->position.value_or(Point{}) : Point{});
    // Facing right is the mirrored case; without a record the art is not mirrored.
    spatial->scaleX = data && data->direction == CharUtils::DIRECTION_RIGHT ? -1 : 1;
    spatial->scaleY = 1;
    entity->add<Dialog>();
    entity->add<Id>(sceneData->charId);
    group.addEntity(entity);

    if (data) {
        const Ref<CharacterData> defaults = sceneData->getCharData("default");
        // A record without a bitmap borrows that of the "default" record, if there is one. With no
        // record at all, nothing is loaded and the entity keeps its empty clip.
        loadClip(*group.shellApi.get(), entity, data->bitmap.empty() && defaults ? defaults->bitmap : data->bitmap);
    }
    return entity;
}

} // namespace game::BitmapCharacterCreator
