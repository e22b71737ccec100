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
#include "platform/base/chance.h"
#include "platform/base/trace.h"
#include "platform/data/numbers.h"
#include "platform/display/Clip.h"

#include <cmath>

namespace game::TimelineUtils {

namespace {

Ref<Group> groupFor(const ClipOptions& how) {
    Ref<Group> group = how.group;
    if (!group && how.entity) group = EntityUtils::getOwningGroup(how.entity);
    if (!group && how.parent) group = EntityUtils::getOwningGroup(how.parent);
    return group;
}

} // namespace

// --- clips into entities

void setFrameRate(const Ref<Entity>& entity, int framesPerSecond, Group* group) {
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

Ref<Entity> convertClip(Clip* clip, const ClipOptions& how) {
    if (!clip) trace("Error :: TimelineUtils :: convertClip : There is no clip. An empty one stands in.");
    const Ref<Clip> art = clip ? Ref<Clip>(clip) : make<Clip>();
    const Ref<Group> group = groupFor(how);
    const Ref<Entity> entity = how.entity ? Ref<Entity>(how.entity) : make<Entity>();
    if (!how.entity && group) group->addEntity(entity);

    Timeline* timeline = entity->getOrAdd<Timeline>();
    parseMovieClip(*timeline, *art);
    art->gotoAndStop(1); // only the timeline moves it now
    timeline->reset(how.play);
    setFrameRate(entity, how.frameRate, group);
    if (group) group->addSystem<TimelineClipSystem>();
    entity->getOrAdd<TimelineClip>()->mc = art;

    if (!how.parent && !entity->has<Sleep>()) entity->add<Sleep>();
    if (!entity->has<Id>()) entity->add<Id>(art->name());
    if (how.parent) EntityUtils::addParentChild(entity, how.parent);
    return entity;
}

Ref<Entity> convertAllClips(DisplayObject* display, const ClipOptions& how) {
    auto* clip = dynamic_cast<Clip*>(display);
    if (!clip) return nullptr;
    const Ref<Group> group = groupFor(how);
    if (!group) {
        trace("Error :: TimelineUtils :: convertAllClips :: If group is not specified parentEntity must have "
              "OwningGroup");
        return nullptr;
    }
    ClipOptions each = how;
    each.group = group;
    each.entity = nullptr;
    Ref<Entity> own;
    if (clip->totalFrames() > 1) each.parent = own = convertClip(clip, each);
    Ref<Entity> last;
    for (int i = clip->numChildren(); i--;) last = convertAllClips(clip->childAt(i), each);
    return own ? own : last;
}

Ref<Entity> convertFirstTimeline(DisplayObject* display, const Ref<Entity>& entity, const ClipOptions& how) {
    auto* clip = dynamic_cast<Clip*>(display);
    if (!clip) return nullptr;
    if (clip->totalFrames() > 1) {
        ClipOptions own = how;
        own.entity = entity;
        return convertClip(clip, own);
    }
    for (auto& child : clip->children())
        if (Ref<Entity> found = convertFirstTimeline(child, entity, how)) return found;
    return nullptr;
}

// --- frame labels

void parseMovieClip(Timeline& timeline, const Clip& clip) {
    std::vector<FrameData> frames(static_cast<size_t>(clip.totalFrames()));
    for (size_t i = 0; i < frames.size(); ++i) frames[i].index = static_cast<int>(i);
    for (const FrameLabel& label : clip.labels())
        parseLabel(frames.at(static_cast<size_t>(label.frame) - 1), StringUtil::removeWhiteSpace(label.text));
    timeline.data->frames = std::move(frames);
}

namespace {

// What stands in the brackets: an index, or else a label.
Value::List argumentOf(std::string_view piece) {
    const size_t open = piece.find('('), close = piece.find(')');
    if (open == piece.npos || close == piece.npos || close < open) return {};
    const std::string_view text = piece.substr(open + 1, close - open - 1);
    const double number = toNumber(text);
    return {std::isnan(number) ? Value(text) : Value(number)};
}

Ref<FrameEvent> commandIn(std::string_view piece) { // none: a plain label
    if (piece.find('.') != piece.npos) {
        std::vector<std::string_view> names = StringUtil::split(piece, '.');
        const Ref<FrameEvent> command = commandIn(names.back());
        names.pop_back();
        return make<FrameEvent>(FrameEvent::CHILD, Value::List{Value::List(names.begin(), names.end()), command});
    }
    if (piece == "stop" || piece == "stop()") return make<FrameEvent>(FrameEvent::STOP);
    if (piece == "play" || piece == "play()") return make<FrameEvent>(FrameEvent::PLAY);
    if (piece.find("gotoAnd") == piece.npos) return nullptr;
    for (std::string_view type : {FrameEvent::GOTO_AND_PLAY, FrameEvent::GOTO_AND_STOP})
        if (piece.find(type) != piece.npos) return make<FrameEvent>(type, argumentOf(piece));
    trace("Error :: TimelineUtils :: checkForFrameEvent :: {} is an invalid method.", piece);
    return nullptr;
}

} // namespace

void parseLabel(FrameData& frame, std::string_view label) {
    // A label that begins with a comma is one plain text.
    const auto pieces = label.starts_with(',') ? std::vector{label} : StringUtil::split(label, ',');
    for (std::string_view piece : pieces) {
        if (Ref<FrameEvent> command = commandIn(piece)) frame.events.push_back(command);
        else frame.label = piece;
    }
}

// --- timelines of entities

void onLabel(const Ref<Entity>& entity, std::string_view label, Callback<> handler, Timeline::Times times) {
    if (entity->has<Timeline>()) entity->get<Timeline>()->handleLabel(label, std::move(handler), times);
}

template <class F> static void forAll(const Ref<Entity>& entity, const F& deed) {
    if (entity->has<Timeline>()) deed(*entity->get<Timeline>());
    if (!entity->has<Children>()) return;
    for (auto& child : std::vector(entity->get<Children>()->children)) forAll(child, deed);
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

Ref<Entity> getChildClip(const Ref<Entity>& entity, std::string_view clipName) {
    if (!entity->has<Children>()) return nullptr;
    for (auto& child : entity->get<Children>()->children) {
        const Ref<TimelineClip> shown = child->get<TimelineClip>();
        if (shown && shown->mc && shown->mc->name() == clipName) return child;
    }
    return nullptr;
}

void moveTimelineToRandomFrame(Timeline& timeline, bool play) {
    const double index = std::floor(chance() * timeline.totalFrames());
    if (play) timeline.gotoAndPlay(index);
    else timeline.gotoAndStop(index);
}

} // namespace game::TimelineUtils
