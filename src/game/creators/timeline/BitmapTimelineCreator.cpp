/*
 * Renders the frames of a clip into a sequence of bitmaps and lets an entity show these in the
 * clip's stead. The conversion reads the timeline from the clip, renders a sequence or reuses the
 * one in the options, and gives the entity a holder with the clip's transform. Creating a new
 * entity ends in the same conversion.
 */
#include "game/creators/timeline/BitmapTimelineCreator.h"

#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DisplayUtils.h"
#include "game/components/timeline/BitmapTimeline.h"
#include "game/components/timeline/TimelineMaster.h"
#include "game/systems/timeline/BitmapSequenceSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game::BitmapTimelineCreator {

namespace {

// Puts `holder` in the clip's place or on top of its siblings, and returns the bitmap inside it.
Ref<Bitmap> placeBitmap(Clip& clip, Container& holder, double quality, bool swap) {
    holder.copyTransform(clip);
    holder.setPointerEnabled(false);
    // The holder needs its parent before it can change places with the clip.
    if (clip.parent()) clip.parent()->add(&holder);
    if (swap) DisplayUtils::swap(&holder, &clip);
    Ref<Bitmap> bitmap = make<SharedBitmap>(nullptr, true);
    // Undoes the scale of the rendering: at a quality of 2 the bitmap has twice the size and is
    // shown at 0.5.
    bitmap->setScale(1 / quality);
    holder.add(bitmap.get());
    return bitmap;
}

} // namespace

void convertToBitmapTimeline(const Ref<Entity>& entity, const Options& options) {
    const Ref<Display> display = entity->getOrAdd<Display>();
    Ref<Clip> clip = options.clip ? options.clip : display->object<Clip>();
    if (!clip) return warning("Error :: BitmapTimelineCreator :: {} shows no clip", EntityUtils::getIdName(entity));

    Timeline* timeline = entity->getOrAdd<Timeline>();
    TimelineUtils::parseMovieClip(*timeline, *clip);
    const Ref<Group> group = options.group ? Ref<Group>(options.group) : EntityUtils::getOwningGroup(entity);
    // At the default rate of 32 an existing TimelineMasterVariable is left alone; any other rate
    // is applied in any case.
    if (options.frameRate != 32 || !entity->has<TimelineMasterVariable>())
        TimelineUtils::setFrameRate(entity, options.frameRate, group);

    Ref<BitmapSequence> sequence = options.sequence;
    if (!sequence) sequence = createSequence(*clip, options.transparent, options.quality);
    const Ref<Container> holder = make<Container>();
    // Uses the quality of the sequence, since a reused one may have been rendered at another
    // quality than the options name.
    const Ref<Bitmap> bitmap = placeBitmap(*clip, *holder, sequence->quality, options.swap);
    EntityUtils::replaceDisplayObject(entity, holder);
    display->setContainer();
    // The holder carries the clip's transform, so the entity stays where the clip was.
    EntityUtils::syncSpatial(*entity->getOrAdd<Spatial>(), *holder);

    entity->add(sequence);
    entity->add<BitmapTimeline>(bitmap.get());
    if (group) group->addSystem<BitmapSequenceSystem>();
}

Ref<Entity> createBitmapTimeline(Group* group, Clip* clip, const Options& options) {
    Ref<Entity> entity = make<Entity>();
    // Comes first, because the conversion looks up the entity's owning group if the options name
    // none.
    if (group) group->addEntity(entity);
    Options withClip = options;
    withClip.clip = clip;
    convertToBitmapTimeline(entity, withClip);
    return entity;
}

// Stores an entry only where the picture or its offset changes. If frames 1 to 3 are alike and
// frame 4 is merely shifted, there are entries for 1 and 4, and both share one surface. The clip
// is left on its last frame.
Ref<BitmapSequence> createSequence(Clip& clip, bool transparent, double quality) {
    Ref<BitmapSequence> sequence = make<BitmapSequence>(quality);
    auto& frames = sequence->frameData;
    const Ref<Surface> blank = make<SharedBitmapData>(1, 1, transparent, 0);
    Rectangle before;
    for (int frame = 1; frame <= clip.totalFrames(); ++frame) {
        clip.gotoAndStop(frame);
        const Rectangle bounds = clip.localBounds().box();
        // A frame without content uses the shared blank pixel, as there is no area to render.
        Ref<Surface> pixels = blank;
        if (!bounds.empty())
            pixels = BitmapUtils::createBitmapData(clip, {.scale = quality, .transparent = transparent});
        // The first frame has no predecessor and is always stored, so frames.back() exists for the
        // later ones.
        const bool same = frame > 1 && BitmapUtils::equalBitmapData(pixels, frames.back().data, transparent);
        if (same) pixels = frames.back().data;
        if (!same || bounds.x != before.x || bounds.y != before.y)
            frames.push_back({frame, pixels, bounds.x, bounds.y});
        before = bounds;
    }
    return sequence;
}

} // namespace game::BitmapTimelineCreator
