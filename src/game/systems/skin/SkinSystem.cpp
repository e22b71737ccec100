/*
 * Turns a changed skin value into visible art. A changed value starts a request, whose callbacks
 * fill `nextData` and `nextClip` in MetaPart and then set `replace`; a later visit to the node
 * takes off the old effects, swaps the art and puts on the new ones. Nodes without `hasPart` load
 * nothing here and only pass their value on to colours and states. The request number in MetaPart
 * ties each callback to the value it was started for. Failures go to `fallBack`, which chooses
 * another value and requests again.
 */
#include "game/systems/skin/SkinSystem.h"

#include "app/AppConfig.h"
#include "engine/components/Camera.h"
#include "engine/components/Children.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/group/DisplayGroup.h"
#include "engine/group/Group.h"
#include "engine/systems/CameraSystem.h"
#include "engine/util/ArrayUtils.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/skin/ColorSet.h"
#include "game/components/skin/State.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/components/timeline/TimelineMaster.h"
#include "game/systems/skin/PartMetaDataParser.h"
#include "game/systems/skin/partEffects.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"
#include "platform/files/Content.h"

#include <limits>

namespace game {

namespace {

// Whether the entity still waits for the files of this request.
bool isCurrent(const Entity& part, uint32_t request) {
    // The components may be gone by the time a file arrives, so they are checked before the number
    // is read. With the number at 3, a file asked for under 2 is dropped.
    return part.has<MetaPart>() && part.has<SkinPart>() && part.get<MetaPart>()->request == request;
}

// Without metadata the part counts as showing EMPTY, so a request for EMPTY can match what is
// there.
std::string shownId(const MetaPart& meta) {
    return meta.currentData ? meta.currentData->id : std::string(SkinPart::EMPTY);
}

// The flag is cleared as it is read, so that one lasting change is saved once.
void saveLookIfChanged(Entity& entity) {
    SkinPart& part = *entity.get<SkinPart>();
    part.markApplied();
    if (std::exchange(part.saveValue, false)) SkinUtils::saveLook(EntityUtils::getParent(&entity));
}

// Rasterising a clip sets it playing, but a part's frames are the engine's to move.
void stopClips(Container& container) {
    // A plain container is not stopped itself but is still searched, since clips may lie deeper
    // inside it.
    if (auto* clip = dynamic_cast<Clip*>(&container)) clip->stop();
    for (const Ref<DisplayObject>& child : container.children())
        if (auto* inner = dynamic_cast<Container*>(child.get())) stopClips(*inner);
}

// Must run before the new clip is converted, or it would take away the new timelines along with
// the old.
void removeTimelines(Entity& part) {
    part.remove<TimelineMaster>();
    part.remove<TimelineClip>();
    part.remove<Timeline>();
    if (!part.has<Children>()) return;
    // Walks a copy, because removing an entity may alter the list of children. Children with a
    // Display of their own are kept.
    for (const Ref<Entity>& child : std::vector(part.get<Children>()->children))
        if (child->has<TimelineClip>() && !child->has<Display>())
            EntityUtils::getOwningGroup(&part)->removeEntity(child);
}

} // namespace

// Rasterising the parts of a whole crowd would hold up the frame. While a scene is shown, they are spread over several.
void SkinSystem::update(double time) {
    constexpr int perFrame = 12;
    const Ref<DisplayGroup> scene = shellApi->sceneGroup();
    // The budget has to be set before the base class visits the nodes. Without a ready scene there
    // is no frame to hold up, so it is practically endless.
    rastersLeft_ = scene && scene->isReady() ? perFrame : std::numeric_limits<int>::max();
    // Forgetting the character makes `sharpen` measure again in each frame, and keeps an old
    // address from being taken for a new character.
    measured_ = nullptr;
    ListIteratingSystem::update(time);
}

void SkinSystem::updateNode(SkinNode& node, double) {
    SkinPart& part = *node.skinPart;
    MetaPart& meta = *node.metaPart;
    if (std::exchange(part.invalidate, false)) {
        node.skin->markChanged();
        if (!meta.hasPart) return applyAspect(node);
        // A value that is already loading is not requested twice. `complete` clears the pending
        // id, so setting the same value again later does get through. Earlier failures belong to
        // the earlier value and are forgotten.
        if (part.value().text() != part.pendingId) {
            meta.failedIds.clear();
            request(*node.entity);
        }
    }
    // A scale above 0 marks art that was rasterised.
    if (meta.bitmapScale > 0) sharpen(node);
    // Once 12 parts have been rasterised in a frame, a 13th with new art keeps `replace` set and
    // waits for a later frame. A part without a clip costs nothing and is let through.
    if (!meta.replace || (meta.nextClip && rastersLeft_ == 0)) return;
    meta.replace = false;
    // The order matters: `takeOff` reads the old `currentData`, while `swapArt` and `putOn` read
    // the new one. For an emptied part `nextData` is null, so `currentData` becomes null too.
    partEffects::takeOff(*node.entity);
    meta.currentData = std::exchange(meta.nextData, nullptr);
    if (node.display) swapArt(node);
    partEffects::putOn(*node.entity);
    meta.shownOnce = true;
    complete(*node.entity);
}

// A lasting change that was made as the character leaves has not been shown, but is saved all the same. The parts leave
// one by one, so the first of them saves the look while it is whole.
void SkinSystem::nodeRemoved(SkinNode& node) {
    bool unsaved = false;
    // `|=` evaluates its right side even when `unsaved` is already true. So the flag of each part
    // is cleared, and the nodes removed after this one find nothing left to save.
    for (const auto& [id, entity] : node.skin->entities())
        if (const Ref<SkinPart> part = node.skin->getSkinPart(id)) unsaved |= std::exchange(part->saveValue, false);
    if (unsaved) SkinUtils::saveLook(EntityUtils::getParent(node.entity));
}

void SkinSystem::applyAspect(SkinNode& node) {
    Entity& entity = *node.entity;
    // Metadata waiting in `nextData` is put into effect here, as this path never reaches the swap.
    // Once `currentData` is set, later calls only pass on the value.
    if (MetaPart& meta = *node.metaPart; !meta.currentData) {
        meta.currentData = std::exchange(meta.nextData, nullptr);
        partEffects::putOn(entity);
    }
    const SkinPart& part = *node.skinPart;
    if (const auto colors = entity.get<ColorSet>()) colors->setColorAspect(part.value().number(), part.id);
    if (const auto state = entity.get<State>()) state->setState(part.id, part.value());
    saveLookIfChanged(entity);
}

// --- Loading

void SkinSystem::request(Entity& entity) {
    SkinPart& part = *entity.get<SkinPart>();
    MetaPart& meta = *entity.get<MetaPart>();
    // A new number orphans the files still under way, and clearing the rest keeps a half-loaded
    // part from being swapped in.
    ++meta.request;
    meta.nextData = nullptr;
    meta.nextClip = nullptr;
    meta.replace = false;
    part.pendingId = part.value().text();

    // What is shown already fits, so nothing is loaded, yet `loaded` is still dispatched for those
    // who wait. Before the first swap `shownId` gives EMPTY although nothing has been put in
    // place, hence the test of `shownOnce`.
    if (meta.shownOnce && part.pendingId == shownId(meta)) {
        TimelineUtils::resetAll(&entity);
        complete(entity);
    } else if (part.isEmpty()) meta.replace = true;
    else if (part.pendingId == meta.missingPermanentId) fallBack(entity);
    else {
        if (const Ref<Timeline> timeline = entity.get<Timeline>()) timeline->lock = true; // The old art holds still.
        loadFile(fmt::format("{}entity/character/parts/{}/{}.xml", shellApi->dataPrefix(), meta.type, part.pendingId),
                 {this, &SkinSystem::onDataLoaded, &entity, meta.request});
    }
}

// Part files and art both come through here, so the same choice of source holds for either.
void SkinSystem::loadFile(const std::string& path, ShellApi::FileCallback loaded) {
    if (app::AppConfig::loadMissingPartsFromServer && PlatformUtils::onTouchDevice())
        shellApi->loadFileWithServerFallback(path, std::move(loaded));
    else shellApi->loadFile(path, std::move(loaded));
}

void SkinSystem::onDataLoaded(const Xml& file, const Ref<Entity>& part, uint32_t request) {
    if (!isCurrent(*part, request)) return;
    MetaPart& meta = *part->get<MetaPart>();
    const std::string& id = part->get<SkinPart>()->pendingId;
    // A malformed file ends like a missing one: `nextData` stays null, as `request` left it, and a
    // substitute is sought.
    try {
        if (file) meta.nextData = PartMetaDataParser::parse(file, id);
    } catch (const Error& error) { warning("part {}/{} is malformed: {}", meta.type, id, error.what()); }
    if (!file) warning("no part {}/{}", meta.type, id);
    if (!meta.nextData) return fallBack(*part);

    // Metadata without art is complete already, so the swap need not wait for a second file.
    meta.replace = meta.nextData->asset == PartMetaData::NONE;
    if (meta.replace) return;
    loadArt(*part);
}

// Needs `nextData`. The request number is reused, not raised, so a newer request drops this art as
// well.
void SkinSystem::loadArt(Entity& part) {
    const MetaPart& meta = *part.get<MetaPart>();
    const std::string path = fmt::format("{}entity/character/{}/{}.swf", shellApi->assetPrefix(), meta.nextData->partId,
                                         meta.nextData->asset);
    loadFile(path, {this, &SkinSystem::onAssetLoaded, Ref<Entity>(&part), meta.request, path});
}

void SkinSystem::onAssetLoaded(const Ref<Clip>& clip, const Ref<Entity>& part, uint32_t request,
                               const std::string& path) {
    if (!isCurrent(*part, request)) return;
    MetaPart& meta = *part->get<MetaPart>();
    meta.nextClip = clip;
    // Only marks the part as ready. The swap waits for `updateNode`, which keeps to the raster
    // budget.
    meta.replace = static_cast<bool>(clip);
    if (clip) return;
    warning(" PartSystem :: Part asset not found at : {}", path);
    // The message has to be built before `fallBack`, whose new request clears `nextData`.
    errorSignal.dispatchInTurns(
        fmt::format("Missing {}.swf of type: {} with url: {}", meta.nextData->id, part->get<SkinPart>()->id, path));
    fallBack(*part);
}

void SkinSystem::fallBack(Entity& entity) {
    SkinPart& part = *entity.get<SkinPart>();
    MetaPart& meta = *entity.get<MetaPart>();
    // A newer value is waiting for the next update, and must not be overwritten.
    if (part.invalidate && part.value().text() != part.pendingId) return part.pendingId.clear();
    // Ids that failed since the last new value are not tried again below, so the search for a
    // substitute comes to an end.
    meta.failedIds.push_back(part.pendingId);
    part.invalidate = false;
    if (meta.shownOnce) part.restorePermanent();

    // What is shown in place of the permanent value may be a costume or a talking mouth, which must not stay.
    const bool permanentFailed = part.pendingId == part.permanent().text();
    // A later request for this id goes straight to `fallBack` without loading the file again.
    if (permanentFailed) meta.missingPermanentId = part.pendingId;
    // Going back needs something to go back to. A part that shows nothing qualifies only if the
    // character can do without it.
    if (meta.shownOnce && !permanentFailed && (meta.currentData || !SkinUtils::isRequired(part.id))) {
        trace("SkinSystem :: onDataLoaded : set skinPart value back to current value, does not require a reload.");
        // The request below then finds the value equal to the shown id and completes without
        // loading.
        part.wearInstead(shownId(meta));
    } else {
        trace("SkinSystem :: onDataLoaded : there is no current value, reload with a default part.");
        // The last candidate that passes wins. With default "a" and permanent "b", "b" is worn; if
        // "b" has failed, "a"; if both have, EMPTY remains, which needs no file.
        part.wearInstead(SkinPart::EMPTY);
        for (const std::string& id : {std::string(SkinUtils::getDefaultPart(part.id)), part.permanent().text()})
            if (!id.empty() && id != SkinPart::EMPTY && std::ranges::find(meta.failedIds, id) == meta.failedIds.end())
                part.wearInstead(id); // The permanent value wins over the default.
    }
    request(entity);
}

void SkinSystem::complete(Entity& entity) {
    const Ref<SkinPart> part = entity.get<SkinPart>();
    // Cleared before the listeners run, so that a value set from now on counts as new.
    part->pendingId.clear();
    saveLookIfChanged(entity);
    part->loaded.dispatchInTurns(*part);
}

// --- Art

void SkinSystem::swapArt(SkinNode& node) {
    Display& display = *node.display;
    const Ref<PartMetaData> data = node.metaPart->currentData;
    Ref<Clip> clip = std::exchange(node.metaPart->nextClip, nullptr);
    const bool hasArt = static_cast<bool>(clip);
    // An empty clip stands in for missing art, so the display keeps an object that carries the
    // transform on to the next part.
    if (!clip) clip = make<Clip>();

    removeTimelines(*node.entity);
    display.disposeBitmaps();
    // The transform must be copied while the old object is still in the display.
    clip->copyTransform(*display.displayObject);
    display.swapDisplayObject(clip);
    display.invalidate = false;
    // `partEffects` touches the visibility only when `hidden` changes, so the new art has to take
    // it over here.
    display.visible = !node.skinPart->hidden;
    node.metaPart->bitmapScale = 0;
    // Art is loaded only for known metadata, so `data` is not null when there is a clip.
    if (hasArt && !data->ignoreTimelines) {
        const Ref<Entity> animated = data->convertAllTimelines
                                         ? TimelineUtils::convertAllClips(clip, {.parent = node.entity})
                                         : TimelineUtils::convertFirstTimeline(clip, node.entity);
        node.entity->remove<Sleep>(); // A part sleeps with its character, not by its own bounds.
        if (!data->ignoreBitmap && !node.skin->ignoreBitmap && PlatformUtils::onTouchDevice())
            rasterise(node, static_cast<bool>(animated));
    }
    display.disableMouse();
}

void SkinSystem::rasterise(SkinNode& node, bool animated) {
    const double characterScale = node.parent->parent->get<Spatial>()->scale();
    // A character at full size or larger keeps its vector art. Written this way, the test also
    // turns away NaN. The budget is charged only after it.
    if (!(characterScale < 1)) return;
    --rastersLeft_;
    // For example, a character at 0.4 with a viewport scale of 2 and a camera scale of 1.5 is
    // rasterised at 1.2.
    double scale = characterScale * shellApi->viewportScale;
    if (shellApi->camera && !ignoreCameraScale) scale *= shellApi->camera->scale();
    node.metaPart->bitmapScale = scale;

    Display& display = *node.display;
    const Ref<Clip> clip = display.object<Clip>();
    if (animated || DisplayUtils::hasInstances(clip)) {
        display.convertToBitmaps(scale);
        stopClips(*clip);
        return;
    }
    // The box grows by one unit on each side, so that the edges are not cut off: x -10 with width
    // 20 becomes x -11 with width 22.
    const Rectangle box = clip->localBounds().box();
    display.bitmapWrapper = DisplayUtils::convertToBitmapSprite(
        clip, {.scale = scale, .bounds = Rectangle{box.x - 1, box.y - 1, box.width + 2, box.height + 2}});
    if (display.bitmapWrapper) display.refresh(display.bitmapWrapper->sprite);
}

// A character that is shown larger later, such as in a clip of a cut scene, gets its vector art back.
void SkinSystem::sharpen(SkinNode& node) {
    constexpr double visiblyBlurred = 1.15;
    MetaPart& meta = *node.metaPart;
    if (Entity* character = node.parent->parent.get(); character != measured_) { // Its parts follow each other.
        measured_ = character;
        // The determinant is the product of both scales, so its root is their mean: 2 by 2 gives
        // 4, and the root 2. A mirrored character has a negative one, hence the absolute value.
        shownScale_ = std::sqrt(std::abs(EntityUtils::getDisplayObject(character)->toStage().determinant()));
    }
    // Art rasterised at 0.5 is given up once it is shown above 0.575. The flag belongs to the
    // skin, so the character's other parts follow, and `swapArt` rasterises none of them again.
    if (shownScale_ > visiblyBlurred * meta.bitmapScale) node.skin->ignoreBitmap = true;
    if (!node.skin->ignoreBitmap || node.skinPart->isLoading()) return;
    // Setting the scale to 0 keeps the next frame from asking again. The same metadata is queued
    // because the swap moves `nextData` into `currentData`.
    meta.bitmapScale = 0;
    meta.nextData = meta.currentData;
    loadArt(*node.entity);
}

} // namespace game
