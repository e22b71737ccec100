/*
 * Turns what a scene asks of a character into work on the components of its entity: rig, motion,
 * dialog and timeline. The class adds no fields to `Thing`, so copies of a `Character` share
 * whatever state the entity has. Most methods check first that the entity can do what is asked,
 * and hand back a `Done` even when it can't, so that a waiting story goes on. Both kinds of walk
 * end up in `walkPath`, and all speech in `speak`.
 */
#include "game/scene/Character.h"

#include "engine/group/Group.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/Destination.h"
#include "game/components/timeline/Timeline.h"
#include "game/dialog/Dialog.h"
#include "game/group/walking.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

namespace game {

namespace {

// Ends with the group.
Story playInTurn(Group& /*owner*/, Character character, std::vector<Anim> animations) {
    for (const Anim animation : animations) {
        // The character may have gone while the previous animation played. The rest is then
        // dropped without a warning for each.
        if (!character) co_return;
        await(character.animate(animation));
    }
}

} // namespace

// A missing character is reported by `checkExists`; only one that exists is asked for its rig,
// since the second test needs an entity.
bool Character::checkRig(std::string_view action) const {
    if (!checkExists(action)) return false;
    if ((*this)->has<RigAnimation>()) return true;
    warning("\"{}\" has no rig, and cannot {}", EntityUtils::getIdName(*this), action);
    return false;
}

// A single missing coordinate means "stay level with where you are": from (120, 300), a place with
// x 500 and no y becomes a path to (500, 300).
Done Character::walkTo(const Place& place, const WalkOptions& options) const {
    if (std::isnan(place.x) && std::isnan(place.y)) return Done::nextFrame(); // The target is missing.
    return walkPath({{std::isnan(place.x) ? x() : place.x, std::isnan(place.y) ? y() : place.y}}, options);
}

// Clears the animations that are still queued before it sets off, and replaces neither speed nor
// final direction unless the options ask for it.
Done Character::walkPath(std::vector<Point> path, const WalkOptions& options) const {
    if (!checkRig("walk")) return Done::nextFrame();
    (*this)->get<RigAnimation>()->queue.clear();
    const Ref<Destination> destination = CharUtils::followPath(*this, std::move(path),
                                                               {.lockControl = !options.interruptible,
                                                                .minTargetDelta = options.minTargetDelta,
                                                                .ignorePlatformTarget = options.dropThrough});
    // This tests whether a direction was given, not which one: `Facing::Left` counts as given too.
    // Without one, the character keeps the direction in which it arrives.
    if (options.face)
        destination->setDirectionOnReached(options.face == Facing::Right ? CharUtils::DIRECTION_RIGHT
                                                                         : CharUtils::DIRECTION_LEFT);
    const Done ended = destination->ends();
    if (const auto motion = (*this)->get<CharacterMotionControl>(); motion && !std::isnan(options.speed)) {
        // The next walk may begin at once, and has a speed of its own.
        const auto restore = [](Entity& walker, double speed) {
            walker.get<CharacterMotionControl>()->maxVelocityX = speed;
        };
        // The old top speed travels with the handlers. If it was 400 and this walk asks for 150,
        // the component holds 150 during the walk and 400 is bound to `restore`.
        const double usual = std::exchange(motion->maxVelocityX, options.speed);
        // Both endings need the handler. With the first alone, an interrupted walk would leave its
        // speed to all later ones.
        destination->onFinalReached.addOnce(&*motion, restore, usual);
        destination->onInterrupted.addOnce(&*motion, restore, usual);
    }
    return awakeUntil(ended);
}

// Logs once at most: a missing character is reported by `checkExists` and ends the search, while
// one without a `Dialog` gets the same warning as one that lacks the id.
Ref<DialogEntry> Character::findLine(std::string_view id) const {
    if (!checkExists("speak")) return nullptr;
    const Ref<Dialog> dialog = (*this)->get<Dialog>();
    const Ref<DialogEntry> entry = dialog ? dialog->getDialog(id) : nullptr;
    if (!entry) warning("\"{}\" has no line \"{}\"", EntityUtils::getIdName(*this), id);
    return entry;
}

// Accepts null, for which nothing is said. The character is kept awake before `say` gets the
// request, so that one off screen can take it up.
Done Character::speak(const Ref<DialogEntry>& entry) const {
    const auto speech = make<Speech>();
    if (entry) {
        speech->keepAwake(*this->operator->());
        (*this)->get<Dialog>()->say(entry, speech);
    }
    return speech->done;
}

void Character::follow(const Thing& leader, Point distance) const {
    if (checkExists("let follow")) CharUtils::followEntity(*this, leader, {.minTargetDelta = distance});
}
void Character::stopFollowing() const { CharUtils::stopFollowEntity(*this); }

Done Character::say(std::string_view id) const { return speak(findLine(id)); }

// Unlike `findLine`, this logs nothing if the character exists but has no dialog or no current
// line.
Done Character::sayCurrent() const {
    const Ref<Dialog> dialog = checkExists("speak") ? (*this)->get<Dialog>() : nullptr;
    return speak(dialog ? dialog->current : nullptr);
}

// An unknown id leaves the current line as it was. An entry that was found proves that there is a
// `Dialog`, so it needs no second test.
void Character::setCurrent(std::string_view id) const {
    if (const Ref<DialogEntry> entry = findLine(id)) (*this)->get<Dialog>()->current = entry;
}

// Adds a `Dialog` if there is none yet, so a scene can wait before the character has anything to
// say. For a missing character, the result is finished through `later` instead of within this
// call.
Done Character::lineEnds() const {
    const Done ended;
    if (checkExists("speak")) ended.finishOn((*this)->getOrAdd<Dialog>()->complete);
    else later(ended.finisher());
    return ended;
}

// A request counts even before the speech begins, so a check right after `say` doesn't miss it. A
// missing character is simply not speaking, and isn't logged.
bool Character::isSpeaking() const {
    const Ref<Dialog> dialog = *this ? (*this)->get<Dialog>() : nullptr;
    return dialog && (dialog->speaking || dialog->hasRequest());
}

// Only a `DialogData` has a text of its own to return. Any other kind of entry gives "", as does
// an unknown id.
std::string Character::lineText(std::string_view id) const {
    const auto* line = dynamic_cast<const DialogData*>(findLine(id).get());
    return line ? line->dialog : "";
}

// The `Dialog` is added if need be, so the choice can be made before the first line.
void Character::turnsToSpeaker(bool turns) const {
    if (checkExists("turn")) (*this)->getOrAdd<Dialog>()->faceSpeaker = turns;
}

void Character::standAt(const Place& place) const {
    if (checkExists("stand")) CharUtils::position(*this, place.x, place.y);
}

void Character::face(Facing facing) const {
    if (checkExists("turn")) CharUtils::setDirection(*this, facing == Facing::Right);
}

// Only x matters. Standing at 200, the character turns right for 350, and left for 50 or for
// exactly 200. Without an x it keeps its direction.
void Character::face(const Place& place) const {
    if (!std::isnan(place.x)) face(x() < place.x ? Facing::Right : Facing::Left);
}

// Expects nothing of the previous animation: its time limit is lifted, and a repeated one is wound
// back. What follows is queued before the new animation is set.
Done Character::animate(Anim animation) const {
    if (!checkRig("animate")) return Done::nextFrame();
    CharUtils::queueRestingAnimation(*this);
    CharUtils::setAnim(*this, animation);
    RigAnimation& rigAnim = *(*this)->get<RigAnimation>();
    Timeline& timeline = *(*this)->get<Timeline>();
    rigAnim.duration = 0; // A limit of the previous animation must not cut this one short.
    // Asking for the animation that is already current, such as a second wave during the first,
    // has to rewind it. Otherwise the wait below could end with the first showing.
    if (rigAnim.currentId() == animation) {
        timeline.reset();
        rigAnim.setEnd(false);
    }
    return awakeUntil(timeline.rests());
}

// The rig check must come first, since the group is read from the entity. The story gets the
// character and the list by value, because it outlives this call. An empty list completes without
// playing anything.
Done Character::animate(std::vector<Anim> animations) const {
    if (!checkRig("animate")) return Done::nextFrame();
    return playInTurn(static_cast<Group&>(*(*this)->group), *this, std::move(animations));
}

// Differs from `keepWearing` only in `permanent`: turned off here, left at its default there.
Done Character::wear(std::string_view aspect, const Value& part) const {
    return checkRig("dress") ? awakeUntil(SkinUtils::setSkinPart(*this, aspect, part, {.permanent = false}))
                             : Done::already();
}

Done Character::keepWearing(std::string_view aspect, const Value& part) const {
    return checkRig("dress") ? awakeUntil(SkinUtils::setSkinPart(*this, aspect, part)) : Done::nextFrame();
}

Done Character::wear(const LookData& look) const {
    return checkRig("dress") ? awakeUntil(SkinUtils::applyLook(*this, look, false)) : Done::nextFrame();
}

// Waits only while a load is under way, since `nextLoad` might otherwise wait for one that nobody
// has started. A character without a `RigCharacter` counts as loaded.
Done Character::loaded() const {
    const Ref<RigCharacter> character = checkExists("load") ? (*this)->get<RigCharacter>() : nullptr;
    return character && character->isLoading() ? character->nextLoad() : Done::already();
}

} // namespace game
