#include "game/scene/Thing.h"

#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "game/components/timeline/Timeline.h"
#include "game/creators/InteractionCreator.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "game/util/TweenUtils.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game {

Place::Place(const Thing& thing) : Point{thing.x(), thing.y()} {}

Thing::Thing(const Ref<Entity>& entity, std::string_view name)
    : entity_(entity), name_(entity && name.empty() ? EntityUtils::getIdName(entity) : name) {}

bool Thing::takes(std::string_view order) const {
    if (*this) return true;
    trace("Nobody {}: {} isn't there", order, name_);
    return false;
}

double Thing::x() const { return *this && entity_->has<Spatial>() ? entity_->get<Spatial>()->x : notGiven; }
double Thing::y() const { return *this && entity_->has<Spatial>() ? entity_->get<Spatial>()->y : notGiven; }

void Thing::put(const Place& place) const {
    if (!takes("is put")) return;
    Spatial* spatial = entity_->getOrAdd<Spatial>();
    if (std::isfinite(place.x)) spatial->x = place.x;
    if (std::isfinite(place.y)) spatial->y = place.y;
}

namespace {

// A scene that waits for something off the screen must not wait until the player looks there.
Done awake(Ref<Entity> entity, const Done& done) {
    while (entity && !entity->has<Sleep>()) entity = EntityUtils::getParent(entity); // with which it sleeps
    if (!entity) return done;
    const Ref<Sleep> sleep = entity->get<Sleep>();
    ++sleep->errands;
    done.then(sleep.get(), &Sleep::errandDone);
    return done;
}

// Ends a wait with its tween, also with one that goes with its thing.
struct MoveEnd : Object {
    Done done;
    ~MoveEnd() override {
        if (!done.isOver()) later(done.finisher());
    }
};

} // namespace

Done Thing::move(double seconds, const Move& to) const {
    if (!takes("moves")) return Done::already();
    entity_->getOrAdd<Spatial>();
    const Targets places = {{"x", to.x},         {"y", to.y},           {"rotation", to.rotation},
                            {"scale", to.scale}, {"scaleX", to.scaleX}, {"scaleY", to.scaleY}};
    const auto arrival = make<MoveEnd>();
    const auto arrive = [](Ref<MoveEnd>& arrival) { arrival->done.finish(); };
    TweenUtils::entityTo<Spatial>(entity_, seconds, places,
                                  {.ease = to.ease, .delay = to.delay, .done = {arrival.get(), arrive, arrival}});
    if (std::isfinite(to.alpha))
        TweenUtils::entityTo<Display>(entity_, seconds, {{"alpha", to.alpha}}, {.ease = to.ease, .delay = to.delay});
    return awake(entity_, arrival->done);
}

// --- its look

void Thing::show(bool show) const {
    if (takes(show ? "shows" : "hides")) EntityUtils::visible(entity_, show);
}
void Thing::toFront() const {
    if (takes("comes to the front") && entity_->has<Display>()) entity_->get<Display>()->moveToFront();
}
void Thing::toBack() const {
    if (takes("goes to the back") && entity_->has<Display>()) entity_->get<Display>()->moveToBack();
}

// --- its frames

Ref<Timeline> Thing::frames(std::string_view order) const {
    if (!takes(order)) return nullptr;
    if (!entity_->has<Timeline>()) trace("{} has no frames: it {} nothing", name_, order);
    return entity_->get<Timeline>();
}

Done Thing::play(std::string_view label) const {
    const Ref<Timeline> frames = this->frames("plays");
    if (!frames) return Done::already();
    if (label.empty()) frames->play();
    else frames->gotoAndPlay(std::string(label));
    return awake(entity_, frames->rests());
}

void Thing::stop(std::string_view label) const {
    const Ref<Timeline> frames = this->frames("stops at");
    if (!frames) return;
    if (label.empty()) frames->stop();
    else frames->gotoAndStop(std::string(label));
}

Done Thing::reaches(std::string_view label) const {
    const Ref<Timeline> frames = this->frames("reaches");
    return frames ? awake(entity_, frames->reaches(label)) : Done::already();
}

// --- the pointer

Ref<Interaction> Thing::heard() const {
    return takes("hears the pointer") ? InteractionCreator::hearing(entity_, InputKind::Click) : nullptr;
}

void Thing::onClick(Callback<Entity&> deed) const {
    if (const Ref<Interaction> heard = this->heard()) heard->click.add(std::move(deed));
}

Done Thing::clicked() const {
    const Ref<Interaction> heard = this->heard();
    if (!heard) return Done::already();
    const Done done;
    done.finishOn(heard->click);
    return done;
}

// --- finding them

Thing thing(const Group* group, std::string_view id) { return {group->getEntityById(id), id}; }

Thing clip(Group* group, const Container* in, std::string_view name) {
    if (const Thing known = thing(group, name)) return known;
    Clip* art = in->child<Clip>(name);
    if (!art) return {nullptr, name};
    const Ref<Entity> entity = EntityUtils::createSpatialEntity(group, art);
    return {TimelineUtils::convertClip(art, {.group = group, .entity = entity, .play = false}), name};
}

} // namespace game
