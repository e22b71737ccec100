/*
 * Lets scripts act on an entity that may be missing. Actions get at their component through
 * display(), movableSpatial() or timeline(), which log a missing entity and return null, whereupon
 * the action does nothing. Methods that return a Done then give one for the next frame, so that an
 * awaiting story is not stuck. Waits on motion and timelines pass through keepAwakeUntil(),
 * because a sleeping entity would not get to their end. The functions at the end find the entity
 * for a name, and clip() creates it from the art on first use.
 */
#include "game/scene/Thing.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/group/OwningGroup.h"
#include "engine/util/TweenUtils.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/scene/tapping.h"
#include "game/systems/motion/ThresholdSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game {

// A missing thing gives coordinates that are notGiven, which put() then leaves alone.
Place::Place(const Thing& thing) : Point{thing.x(), thing.y()} {}

// The name is kept even without an entity, so that warnings can tell what was looked for. An
// entity passed without a name goes by its id.
Thing::Thing(const Ref<Entity>& entity, std::string_view name)
    : entity_(entity), name_(entity && name.empty() ? EntityUtils::getIdName(entity) : name) {}

bool Thing::checkExists(std::string_view action) const {
    if (*this) return true;
    warning("cannot {} \"{}\": it does not exist", action, name_);
    return false;
}

double Thing::x() const { return *this && entity_->has<Spatial>() ? entity_->get<Spatial>()->x : notGiven; }
double Thing::y() const { return *this && entity_->has<Spatial>() ? entity_->get<Spatial>()->y : notGiven; }

double Thing::rotation() const {
    return *this && entity_->has<Spatial>() ? entity_->get<Spatial>()->rotation : notGiven;
}

static Point artSize(const Thing& thing) {
    const DisplayObject* art = thing && thing->has<Display>() ? thing->get<Display>()->displayObject.get() : nullptr;
    return art ? art->size() : Point{notGiven, notGiven};
}

double Thing::width() const { return artSize(*this).x; }
double Thing::height() const { return artSize(*this).y; }

// Art inside other art follows its holder's timeline alone, until a scene first changes it.
Ref<Display> Thing::display(std::string_view action) const {
    if (!checkExists(action)) return nullptr;
    if (!entity_->has<Display>() && entity_->has<TimelineClip>()) {
        const Ref<Clip> art = entity_->get<TimelineClip>()->mc;
        // Takes over the art's present visibility and opacity, so that gaining a Display does not
        // change how it looks.
        entity_->add<Display>(art, nullptr, art->visible())->alpha = art->alpha();
        entity_->getOrAdd<Spatial>();
    }
    return entity_->get<Display>();
}

// Hits and doors start out static, and the renderer would not move their art.
Spatial* Thing::movableSpatial(std::string_view action) const {
    if (const Ref<Display> display = this->display(action)) display->isStatic = false;
    // Null only if the entity is missing, which display() has logged by then. An entity without
    // art still gets a Spatial and can be moved.
    return *this ? entity_->getOrAdd<Spatial>() : nullptr;
}

void Thing::setRotation(double degrees) const {
    if (Spatial* spatial = movableSpatial("rotate")) spatial->rotation = degrees;
}

void Thing::setScale(double scale) const {
    if (movableSpatial("scale")) EntityUtils::setScale(entity_, scale);
}

void Thing::put(const Place& place) const {
    Spatial* spatial = movableSpatial("position");
    if (!spatial) return;
    // Each coordinate counts by itself: a place with x 300 and y not given moves the thing
    // sideways only.
    if (std::isfinite(place.x)) spatial->x = place.x;
    if (std::isfinite(place.y)) spatial->y = place.y;
}

namespace {

// Keeps the entity awake until `done` completes. Otherwise a wait for something off screen would last until the player
// looks there.
Done keepAwakeUntil(Ref<Entity> entity, const Done& done) {
    while (entity && !entity->has<Sleep>()) entity = EntityUtils::getParent(entity); // A child sleeps with its parent.
    // Neither the entity nor any holder of it can sleep, so there is nothing to hold awake.
    if (!entity) return done;
    const Ref<Sleep> sleep = entity->get<Sleep>();
    // A count rather than a flag, because waits overlap: if play() and move() are awaited together
    // it rises by 2, and the one that ends first must not let the entity sleep.
    ++sleep->keepAwakeCount;
    done.then(sleep.get(), &Sleep::releaseKeepAwake);
    return done;
}

} // namespace

Done Thing::awakeUntil(const Done& done) const { return keepAwakeUntil(entity_, done); }

// A Spatial remembers the last scale that it was given, which art that was drawn at another one has never had.
static void rememberDrawnScale(Spatial& spatial) {
    // Art drawn at scaleX -0.5 and scaleY 0.5 while scale() says 1 is set to 0.5, so that a tween
    // starts from what is seen. The signs are ignored, since mirrored art has a negative one. Art
    // stretched unevenly has no single scale and is left as it is.
    const double drawn = std::abs(spatial.scaleX);
    if (drawn == std::abs(spatial.scaleY) && drawn != spatial.scale()) spatial.setScale(drawn);
}

Done Thing::move(double seconds, const Move& to) const {
    Spatial* spatial = movableSpatial("move");
    if (!spatial || std::isnan(seconds)) return Done::nextFrame(); // There is no way to a missing target.
    assert(seconds >= 0);
    if (std::isfinite(to.scale)) rememberDrawnScale(*spatial);
    const Targets targets = {{"x", to.x},         {"y", to.y},           {"rotation", to.rotation},
                             {"scale", to.scale}, {"scaleX", to.scaleX}, {"scaleY", to.scaleY}};
    // Only the Spatial tween below reports the arrival, even for a move that changes nothing but
    // the opacity. Both tweens get the same duration and delay.
    const auto arrival = make<DoneGuard>();
    if (std::isfinite(to.alpha)) // First, because whoever waits may change the opacity at once.
        TweenUtils::entityTo<Display>(entity_, seconds, {{"alpha", to.alpha}}, {.ease = to.ease, .delay = to.delay});
    TweenUtils::entityTo<Spatial>(entity_, seconds, targets,
                                  {.ease = to.ease, .delay = to.delay, .done = arrival->finisher()});
    return keepAwakeUntil(entity_, arrival->done);
}

Done Thing::passes(const Crossing& line) const {
    if (!checkExists("watch") || !entity_->has<Spatial>()) return Done::nextFrame();
    // One horizontal limit is enough to choose the x axis, and `above` and `below` are then
    // ignored.
    const bool horizontal = !std::isnan(line.leftOf) || !std::isnan(line.rightOf);
    // With only rightOf 500 given, `less` is NaN and `greater` is 500, so the threshold below
    // becomes x > 500. With only `above` 200 it becomes y < 200.
    const double less = horizontal ? line.leftOf : line.above, greater = horizontal ? line.rightOf : line.below;
    // Exactly one limit must be given on the chosen axis, so both at once are refused just like
    // none.
    if (std::isnan(less) == std::isnan(greater)) { // The line may have been measured at something that is missing.
        warning("{} can't pass a line without a place", name());
        return Done::nextFrame();
    }

    // An entity holds only one Threshold, so each wait gets a child that shares the Spatial.
    const auto watcher = make<Entity>();
    // The same component, not a copy, so the watcher sees each movement of the entity without
    // being updated.
    watcher->add(entity_->get<Spatial>());
    auto* threshold = watcher->add<Threshold>(horizontal ? &Spatial::x : &Spatial::y, std::isnan(less) ? ">" : "<",
                                              std::isnan(less) ? greater : less);
    EntityUtils::addParentChild(watcher, entity_, true);
    runFor<ThresholdSystem>(watcher);

    const auto wait = make<DoneGuard>();
    const auto crossed = [](Ref<DoneGuard>& wait, Weak<Entity>& watcher) {
        EntityUtils::getOwningGroup(watcher.get())->removeEntity(watcher, WAIT);
        wait->done.finish();
    };
    // The listener holds `wait` strongly, or the guard would be gone when this method returns. It
    // holds the watcher only weakly, because the watcher owns the threshold that owns this
    // listener, and a strong reference would close a circle and keep all of them alive.
    threshold->entered.addOnce(wait.get(), crossed, wait, Weak<Entity>(watcher));
    return keepAwakeUntil(entity_, wait->done);
}

// --- appearance

void Thing::show(bool show) const {
    const Ref<Display> display = this->display(show ? "show" : "hide");
    if (!display) return;
    // The component's flag is set in any case. The art itself is changed at once only while the
    // entity is awake.
    display->visible = show;
    // A card is captured as a picture before the next frame is drawn.
    if (display->displayObject && !entity_->isSleeping()) display->displayObject->setVisible(show);
}
void Thing::setAlpha(double alpha) const {
    if (const Ref<Display> display = this->display("fade")) display->alpha = alpha;
}

// Returns the front of the layer for people: behind the scene's clip "front", unless the player is before that.
static int foremostPlace(const Ref<Entity>& person, const Container& layer) {
    const Ref<Group> scene = EntityUtils::getOwningGroup(person);
    const auto place = [&](const Ref<Entity>& entity) {
        return entity && entity->has<Display>() ? layer.indexOf(entity->get<Display>()->displayObject) : -1;
    };
    // An entity without a Display, or a scene without "front", gives place -1.
    const int own = place(person), front = place(scene->getEntityById("front"));
    const Ref<Entity>& player = scene->shellApi->player;
    // Without a "front" clip, -1 is never greater than the other side, so the person goes to the
    // very top. The same happens if the player stands before the clip. If there is no player, the
    // person's own place decides.
    if (front <= (player ? place(player) : own)) return layer.numChildren() - 1;
    // Leaving its old place shifts what lies above it down by one. With "front" at 8, a person at
    // 3 must go to 7, where the clip is pushed back up to 8. A person at 10 goes to 8 and moves
    // the clip to 9. Either way the two end up next to each other, with the person behind.
    return own < front ? front - 1 : front;
}

void Thing::toFront() const {
    const Ref<Display> display = this->display("raise");
    if (!display) return;
    // Only characters respect the "front" clip. Other things go before everything in their
    // container.
    const Ref<Container> layer = entity_->has<RigCharacter>() ? display->displayObject->parent() : nullptr;
    if (layer) display->setIndex(foremostPlace(entity_, *layer));
    else display->moveToFront();
}
void Thing::toBack() const {
    if (const Ref<Display> display = this->display("lower")) display->moveToBack();
}

// Never returns null: if there is no art, the caller draws into an empty container that is not on
// screen. Unlike display(), this gives the entity no Display, so art inside other art goes on
// following its holder's timeline.
Ref<Container> Thing::art() const {
    Ref<Container> art;
    if (checkExists("draw") && entity_->has<Display>()) art = entity_->get<Display>()->object<Container>();
    else if (*this && entity_->has<TimelineClip>()) art = entity_->get<TimelineClip>()->mc;
    return art ? art : make<Container>();
}

void Thing::stayAwake() const {
    if (checkExists("keep awake")) EntityUtils::turnOffSleep(entity_);
}

// --- timeline

Ref<Timeline> Thing::timeline(std::string_view action) const {
    if (!checkExists(action)) return nullptr;
    // Only warns here. The callers test the result for null.
    if (!entity_->has<Timeline>()) warning("cannot {} \"{}\": it has no timeline", action, name_);
    return entity_->get<Timeline>();
}

Done Thing::play(std::string_view label) const {
    const Ref<Timeline> timeline = this->timeline("play");
    if (!timeline) return Done::nextFrame();
    if (label.empty()) timeline->play();
    else timeline->gotoAndPlay(std::string(label));
    // Asked for after the start, so that the wait is for the end of this run and not for the rest
    // before it.
    return keepAwakeUntil(entity_, timeline->rests());
}

void Thing::stop(std::string_view label) const {
    const Ref<Timeline> timeline = this->timeline("stop");
    if (!timeline) return;
    // Without a label the timeline halts at the frame it is on.
    if (label.empty()) timeline->stay();
    else timeline->gotoAndStop(std::string(label));
}

void Thing::stop(int frame) const {
    if (const Ref<Timeline> timeline = this->timeline("stop")) timeline->gotoAndStop(frame);
}

int Thing::frameCount() const {
    return *this && entity_->has<Timeline>() ? entity_->get<Timeline>()->totalFrames() : 0;
}

// Only waits and does not start the timeline, so something else must have it playing.
Done Thing::reaches(std::string_view label) const {
    const Ref<Timeline> timeline = this->timeline("wait for");
    return timeline ? keepAwakeUntil(entity_, timeline->reaches(label)) : Done::nextFrame();
}

// --- input

Ref<Interaction> Thing::clickInteraction() const {
    return checkExists("listen to") ? InteractionCreator::hearing(entity_, InputKind::Click) : nullptr;
}

void Thing::onClick(Callback<Entity&> callback) const {
    if (const Ref<Interaction> interaction = clickInteraction()) interaction->click.add(std::move(callback));
}

// Unlike play() or move(), this does not keep the entity awake while it waits.
Done Thing::clicked() const {
    const Ref<Interaction> interaction = clickInteraction();
    if (!interaction) return Done::nextFrame();
    const Done done;
    done.finishOn(interaction->click);
    return done;
}

// A tap on this thing counts as one on the keeper, whom the player then approaches. Both must
// exist: the keeper is checked here, and this thing in clickInteraction().
void Thing::leadsTo(const Thing& keeper) const {
    const auto lead = [](Entity&, Thing& keeper) { approach(keeper); };
    if (keeper.checkExists("lead to")) onClick(keeper.operator->(), lead, keeper);
}

// --- lookup

Thing thing(const Group* group, std::string_view id) { return {group->getEntityById(id), id}; }

Thing clip(Group* group, const Container* parent, std::string_view name) {
    const Thing known = thing(group, name);
    // Converted by an earlier call, or given a timeline elsewhere. Returning it unchanged keeps a
    // running timeline from being set up again.
    if (known && known->has<Timeline>()) return known;
    // An entity that already shows a clip keeps that art. The container is searched only if there
    // is none.
    Clip* art = known && known->has<Display>() ? known->get<Display>()->object<Clip>() : nullptr;
    if (!art) art = parent->child<Clip>(name);
    if (!art) {
        if (!known) warning("no clip \"{}\" in the art of {}", name, shortName(group->exactClass()));
        // An entity without clip art is returned as it is, without a timeline and without a
        // warning. If nothing was found, the result is an empty Thing that still carries the name.
        return known;
    }
    // A known entity is reused, so that one id does not end up with two entities.
    const Ref<Entity> entity = known ? Ref<Entity>(known.operator->()) : EntityUtils::createSpatialEntity(group, art);
    TimelineUtils::convertClip(art, {.group = group, .entity = entity, .play = false});
    if (!known && name != art->name()) entity->add<Id>(std::string(name)); // A path, by which it is found again.
    return {entity, name};
}

} // namespace game
