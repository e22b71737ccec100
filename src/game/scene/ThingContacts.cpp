/*
 * Builds the signals behind a script's wait for the player to arrive at or touch an entity, and
 * takes an entity's hit components off and puts them back. The arrival and touch verbs first fetch
 * or set up the components and systems that report the contact, then hang a callback or a Done on
 * the resulting signal. Switching hits off moves the components into a holder on the same entity,
 * and switching them on empties it. Solidity and presence have separate holders, so neither gives
 * back what the other took.
 */
#include "engine/ShellApi.h"
#include "engine/components/Children.h"
#include "engine/components/Sleep.h"
#include "engine/group/OwningGroup.h"
#include "game/scene/Thing.h"
#include "game/scene/interaction/SceneInteractionSystem.h"
#include "game/systems/hit/HitTestSystem.h"
#include "game/systems/hit/PlatformHitSystem.h"
#include "game/systems/hit/ZoneHitSystem.h"
#include "game/systems/scene/DoorSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/ToolTipCreator.h"

#include <span>

// The verbs of Thing that concern the player's contact with it.

namespace game {

namespace {

// Passes on the player's contacts with an entity, and drops those of other colliders.
class PlayerContact : public Component {
public:
    explicit PlayerContact(Entity* entity) : entity_(entity) {}
    Signal<Entity&> touched;

    void zoneEntered(const std::string&, const std::string& colliderId) { notify(colliderId); }
    void hitEntered(Entity&, const std::string& colliderId) { notify(colliderId); }

private:
    void notify(const std::string& colliderId) {
        if (colliderId == "player" && entity_) touched.dispatchInTurns(*entity_.get());
    }
    // Weak because the entity owns this component: a Ref back to it would keep both alive.
    Weak<Entity> entity_;
};

// The hit components that `solid(false)` took away.
class SuspendedHits : public Component {
public:
    std::vector<Ref<Component>> components;
};

// Whatever `setPresent(false)` took away.
class AbsentHits : public Component {
public:
    std::vector<Ref<Component>> components;
};

template <class... Kinds> std::array<Class*, sizeof...(Kinds)> classesOf() { return {&classOf<Kinds>...}; }
const auto solidKinds = classesOf<hit::Platform, hit::PlatformRebound, hit::Wall, hit::Ceiling, hit::Climb, hit::Bounce,
                                  hit::Radial, hit::Hazard>();

// Appends to `taken`, so a second solid(false) finds nothing more and leaves the earlier
// components in the holder. The find before each take keeps nulls out of the list.
void takeHits(const Ref<Entity>& entity, std::span<Class* const> kinds, std::vector<Ref<Component>>& taken) {
    for (Class* kind : kinds)
        if (entity->find(*kind)) taken.push_back(entity->take(*kind));
}

// A character that leans against a wall does not notice when the wall goes.
void walkOn(const Ref<Entity>& character) {
    if (character && CharUtils::getStateType(character) == "push") CharUtils::setState(character, "stand");
}

// Its children sleep with it, unless they look after themselves.
void setAsleep(Entity& entity, bool asleep) {
    entity.sleeping = entity.managedSleep = asleep; // So it stays hidden while its group is paused.
    entity.paused = false;
    // A child with its own Sleep is skipped together with everything below it.
    if (!entity.has<Children>()) return;
    for (const Ref<Entity>& child : entity.get<Children>()->children)
        if (!child->has<Sleep>()) setAsleep(*child, asleep);
}

} // namespace

// --- arriving

Signal<Entity&, Entity&>* Thing::reachedSignal() const {
    // Sets up the approach on first use; a SceneInteraction that is already there is used as it
    // is. Returns null if the entity is missing or cannot be made clickable, and both callers
    // allow for that.
    if (!checkExists("approach")) return nullptr;
    if (!entity_->has<SceneInteraction>()) {
        if (!entity_->has<Interaction>() && !InteractionCreator::addToEntity(entity_, {InputKind::Click}))
            return nullptr;
        entity_->add<SceneInteraction>();
        ToolTipCreator::addToEntity(entity_);
        runFor<SceneInteractionSystem>(entity_);
    }
    auto& signal = entity_->get<SceneInteraction>()->reached;
    // Stands outside the setup above, so a door that came with its own SceneInteraction loses its
    // opening handler, too.
    if (entity_->has<hit::Door>()) {
        const Ref<DoorSystem> doors = entity_->get<OwningGroup>()->group->getSystem<DoorSystem>();
        if (doors) signal.remove(doors.get(), &DoorSystem::doorReached);
    }
    return &signal;
}

void Thing::onReached(Callback<Entity&, Entity&> callback) const {
    if (auto* signal = reachedSignal()) signal->add(std::move(callback));
}

Done Thing::reached() const {
    auto* signal = reachedSignal();
    // Without a signal nothing would ever finish the Done, and the script would wait forever.
    if (!signal) return Done::nextFrame();
    const Done done;
    done.finishOn(*signal);
    return done;
}

// --- touching

Signal<Entity&>* Thing::touchedSignal() const {
    if (!checkExists("watch")) return nullptr;
    // The contact is connected once and then shared. Connecting it again would report one touch
    // several times.
    if (const Ref<PlayerContact> contact = entity_->get<PlayerContact>()) return &contact->touched;

    auto* contact = entity_->add<PlayerContact>(entity_.get());
    // Ceilings, hazards and the other kinds count as hits here only if they have an EntityIdList.
    // Otherwise they get a zone, and a thing that already is a zone keeps using it.
    const bool isHit = entity_->has<EntityIdList>() || entity_->has<hit::Platform>() || entity_->has<hit::Wall>();
    if (isHit && !entity_->has<hit::Zone>()) {
        entity_->getOrAdd<EntityIdList>();
        entity_->getOrAdd<HitTest>()->onEnter.add(contact, &PlayerContact::hitEntered);
        runFor<HitTestSystem>(entity_);
    } else {
        if (!entity_->has<Id>()) entity_->add<Id>(entity_->name());
        entity_->getOrAdd<hit::Zone>()->entered.add(contact, &PlayerContact::zoneEntered);
        runFor<ZoneHitSystem>(entity_);
    }
    return &contact->touched;
}

void Thing::onTouched(Callback<Entity&> callback) const {
    if (auto* signal = touchedSignal()) signal->add(std::move(callback));
}

Done Thing::touched() const {
    auto* signal = touchedSignal();
    if (!signal) return Done::nextFrame();
    const Done done;
    done.finishOn(*signal);
    return done;
}

// Switching on has three cases: hits in the holder come back, a thing without any of the solid
// kinds becomes a platform, and a thing that still has one is left alone.
void Thing::solid(bool solid) const {
    if (!checkExists(solid ? "make solid" : "make passable")) return;
    if (!solid) {
        // Must be read before takeHits, which removes the wall.
        const bool isWall = entity_->has<hit::Wall>();
        takeHits(entity_, solidKinds, entity_->getOrAdd<SuspendedHits>()->components);
        if (isWall) walkOn(EntityUtils::getOwningGroup(entity_)->shellApi->player);
    } else if (const Ref<SuspendedHits> suspended = entity_->remove<SuspendedHits>()) {
        for (const Ref<Component>& component : suspended->components) entity_->add(component);
    } else if (std::ranges::none_of(solidKinds, [&](Class* kind) { return entity_->find(*kind); })) {
        entity_->add<hit::Platform>();
        entity_->getOrAdd<EntityIdList>();
        runFor<PlatformHitSystem>(entity_);
    }
}

// --- being there

void Thing::setPresent(bool present) const {
    // The AbsentHits holder doubles as the mark of absence. Bringing back a thing without it
    // compares true with false and returns, and so does taking away a thing that has it (false
    // against true), so repeated calls change nothing.
    if (!checkExists(present ? "bring back" : "take away") || present != entity_->has<AbsentHits>()) return;
    if (present) {
        const Ref<AbsentHits> taken = entity_->remove<AbsentHits>();
        for (const Ref<Component>& hit : taken->components) entity_->add(hit);
    } else {
        auto& taken = entity_->add<AbsentHits>()->components;
        takeHits(entity_, solidKinds, taken);
        // Zones and items go only here: solid(false) leaves them working.
        takeHits(entity_, classesOf<hit::Zone, hit::Item>(), taken);
    }
    // Gives the thing a Sleep of its own, so setAsleep on a parent passes over it. The call below
    // still reaches the thing itself, because only children are tested for Sleep.
    entity_->getOrAdd<Sleep>()->absent = !present;
    setAsleep(*entity_, !present);
}

} // namespace game
