/*
 * Turns display clips into entities that a Timeline drives, and translates frame labels into
 * events. convertClip does the work for one clip: it parses the frames, attaches a master for the
 * frame rate and links the clip to the entity; the two tree functions search for clips and call
 * it. Labels pass from parseMovieClip through parseLabel to parseCommand, which separates commands
 * from plain names. The remaining functions find, control or listen to the timelines of existing
 * entities.
 */
#include "game/util/TimelineUtils.h"

#include "engine/components/Children.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/group/Group.h"
#include "engine/util/StringUtil.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/components/timeline/TimelineMaster.h"
#include "game/systems/timeline/TimelineClipSystem.h"
#include "game/systems/timeline/TimelineControlSystem.h"
#include "game/systems/timeline/TimelineVariableSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/base/random.h"
#include "platform/base/trace.h"
#include "platform/data/numbers.h"
#include "platform/display/Clip.h"

#include <cassert>
#include <cmath>

namespace game::TimelineUtils {

namespace {

// An explicit group wins, then that of the given entity, then that of the parent. The result may
// be null, in which case convertClip adds no systems.
Ref<Group> groupFor(const ClipOptions& options) {
    Ref<Group> group = options.group;
    if (!group && options.entity) group = EntityUtils::getOwningGroup(options.entity);
    if (!group && options.parent) group = EntityUtils::getOwningGroup(options.parent);
    return group;
}

} // namespace

// --- Converting clips

void setFrameRate(const Ref<Entity>& entity, int framesPerSecond, Group* group) {
    // The rate of 32 uses the plain master, and other rates use one that stores its own rate. The
    // other kind is removed first, so that an entity converted again is not left with two masters.
    if (framesPerSecond == 32) {
        entity->remove<TimelineMasterVariable>();
        entity->getOrAdd<TimelineMaster>();
        if (group) group->addSystem<TimelineControlSystem>();
    } else {
        entity->remove<TimelineMaster>();
        entity->add<TimelineMasterVariable>(framesPerSecond);
        if (group) group->addSystem<TimelineVariableSystem>();
    }
}

Ref<Entity> convertClip(Clip* clip, const ClipOptions& options) {
    if (!clip) warning("Error :: TimelineUtils :: convertClip : There is no clip. Using an empty one.");
    const Ref<Clip> art = clip ? Ref<Clip>(clip) : make<Clip>();
    const Ref<Group> group = groupFor(options);
    const Ref<Entity> entity = options.entity ? Ref<Entity>(options.entity) : make<Entity>();
    // Only a new entity is added to the group; a given one is left where it is.
    if (!options.entity && group) group->addEntity(entity);

    Timeline* timeline = entity->getOrAdd<Timeline>();
    // The frames are read before the reset, so that the timeline starts on this clip's frames.
    parseMovieClip(*timeline, *art);
    art->gotoAndStop(1); // From now on only the timeline moves the clip.
    timeline->reset(options.play);
    setFrameRate(entity, options.frameRate, group);
    if (group) group->addSystem<TimelineClipSystem>();
    entity->getOrAdd<TimelineClip>()->mc = art;

    // Only an entity converted without a parent gets a Sleep of its own here.
    if (!options.parent && !entity->has<Sleep>()) entity->add<Sleep>();
    // An existing Id is kept, so it can differ from the clip's name.
    if (!entity->has<Id>()) entity->add<Id>(art->name());
    if (options.parent) EntityUtils::addParentChild(entity, options.parent);
    return entity;
}

Ref<Entity> convertAllClips(DisplayObject* display, const ClipOptions& options) {
    assert(!options.entity); // Every clip gets an entity of its own, under `parent`.
    auto* clip = dynamic_cast<Clip*>(display);
    if (!clip) return nullptr;
    const Ref<Group> group = groupFor(options);
    if (!group) {
        trace("Error :: TimelineUtils :: convertAllClips :: If group is not specified parentEntity must have "
              "OwningGroup");
        return nullptr;
    }
    ClipOptions each = options;
    // The group is settled once and passed down, and the entity is cleared so that each clip gets
    // its own.
    each.group = group;
    each.entity = nullptr;
    Ref<Entity> own;
    // From here on, the new entity is the parent for nested clips. A single-frame clip gets no
    // entity and passes the parent it was given on to its children.
    if (clip->totalFrames() > 1) each.parent = own = convertClip(clip, each);
    Ref<Entity> last;
    // Runs from the front child to index 0, so `last` ends as the backmost child's result. That is
    // null if this child is no clip, even if others were converted.
    for (int i = clip->numChildren(); i--;) last = convertAllClips(clip->childAt(i), each);
    return own ? own : last;
}

// Searches depth first, from the back, and stops at the first match. Clips nested inside that
// match are not converted.
Ref<Entity> convertFirstTimeline(DisplayObject* display, const Ref<Entity>& entity, const ClipOptions& options) {
    auto* clip = dynamic_cast<Clip*>(display);
    if (!clip) return nullptr;
    if (clip->totalFrames() > 1) {
        ClipOptions own = options;
        own.entity = entity;
        return convertClip(clip, own);
    }
    for (auto& child : clip->children())
        if (Ref<Entity> found = convertFirstTimeline(child, entity, options)) return found;
    return nullptr;
}

// --- Frame labels

void parseMovieClip(Timeline& timeline, const Clip& clip) {
    std::vector<FrameData> frames(static_cast<size_t>(clip.totalFrames()));
    for (size_t i = 0; i < frames.size(); ++i) frames[i].index = static_cast<int>(i);
    // Labels count frames from 1 and the vector from 0: a label on frame 3 goes to index 2. White
    // space is removed here because parseLabel does not do it.
    for (const FrameLabel& label : clip.labels())
        parseLabel(frames.at(static_cast<size_t>(label.frame) - 1), StringUtil::removeWhiteSpace(label.text));
    // Stored only when complete, so a label on a frame out of range throws and leaves the old
    // frames in place.
    timeline.data->frames = std::move(frames);
}

namespace {

// Parses the argument in parentheses: an index or a label.
Value::List argumentOf(std::string_view token) {
    // "gotoAndStop(3)" gives the number 3 and "gotoAndPlay(spin)" the text "spin". Without a
    // proper pair of parentheses the list is empty.
    const size_t open = token.find('('), close = token.find(')');
    if (open == token.npos || close == token.npos || close < open) return {};
    const std::string_view text = token.substr(open + 1, close - open - 1);
    const double number = toNumber(text);
    return {std::isnan(number) ? Value(text) : Value(number)};
}

// Returns the command, or null for a plain label.
Ref<FrameEvent> parseCommand(std::string_view token) {
    // The last name is the command and those before it are the path: "mouse.play" becomes a CHILD
    // event holding the list "mouse" and a PLAY event.
    if (token.find('.') != token.npos) {
        std::vector<std::string_view> names = StringUtil::split(token, '.');
        const Ref<FrameEvent> command = parseCommand(names.back());
        names.pop_back();
        return make<FrameEvent>(FrameEvent::CHILD, Value::List{Value::List(names.begin(), names.end()), command});
    }
    if (token == "stop" || token == "stop()") return make<FrameEvent>(FrameEvent::STOP);
    if (token == "play" || token == "play()") return make<FrameEvent>(FrameEvent::PLAY);
    if (token.find("gotoAnd") == token.npos) return nullptr;
    for (std::string_view type : {FrameEvent::GOTO_AND_PLAY, FrameEvent::GOTO_AND_STOP})
        if (token.find(type) != token.npos) return make<FrameEvent>(type, argumentOf(token));
    // Reached by a token such as "gotoAndWait". After the warning, parseLabel treats it as a plain
    // label.
    warning("Error :: TimelineUtils :: checkForFrameEvent :: {} is an invalid method.", token);
    return nullptr;
}

} // namespace

void parseLabel(FrameData& frame, std::string_view label) {
    // A label that starts with a comma is not split.
    const auto tokens = label.starts_with(',') ? std::vector{label} : StringUtil::split(label, ',');
    // Commands add up in their order, but a frame has one label, so the last plain token wins.
    for (std::string_view token : tokens) {
        if (Ref<FrameEvent> command = parseCommand(token)) frame.events.push_back(command);
        else frame.label = token;
    }
}

// --- Timelines of entities

void onLabel(const Ref<Entity>& entity, std::string_view label, Callback<> handler, Timeline::Times times) {
    // Without a Timeline the handler is dropped and will not run.
    if (entity->has<Timeline>()) entity->get<Timeline>()->handleLabel(label, std::move(handler), times);
}

// Acts on the entity before its descendants, and goes on below an entity that has no Timeline. The
// list of children is copied, so an action that changes it cannot upset the loop.
template <class F> static void forAll(const Ref<Entity>& entity, const F& action) {
    if (entity->has<Timeline>()) action(*entity->get<Timeline>());
    if (!entity->has<Children>()) return;
    for (auto& child : std::vector(entity->get<Children>()->children)) forAll(child, action);
}

void resetAll(const Ref<Entity>& entity, bool play) {
    forAll(entity, [=](Timeline& timeline) { timeline.reset(play); });
}
void playAll(const Ref<Entity>& entity) {
    forAll(entity, [](Timeline& timeline) { timeline.setPlaying(true); });
}
void stopAll(const Ref<Entity>& entity) {
    forAll(entity, [](Timeline& timeline) { timeline.setPlaying(false); });
}

// Searches direct children only, and compares the name of the clip rather than the Id. The first
// match wins.
Ref<Entity> getChildClip(const Ref<Entity>& entity, std::string_view clipName) {
    if (!entity->has<Children>()) return nullptr;
    for (auto& child : entity->get<Children>()->children) {
        const Ref<TimelineClip> shown = child->get<TimelineClip>();
        if (shown && shown->mc && shown->mc->name() == clipName) return child;
    }
    return nullptr;
}

void moveTimelineToRandomFrame(Timeline& timeline, bool play) {
    // Indices start at 0: with 10 frames, a draw of 0.37 gives 3.
    const double index = std::floor(randomUnit() * timeline.totalFrames());
    if (play) timeline.gotoAndPlay(index);
    else timeline.gotoAndStop(index);
}

} // namespace game::TimelineUtils
