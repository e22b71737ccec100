/*
 * Turns clips and table entries into hit entities: a kind word is looked up, and the build
 * function of its row adds the components. Single hits put their systems into the group straight
 * away, whereas the two batch functions collect them and leave it to the caller to add what they
 * return. The batch functions share one table, split by whether an entry has a colour: those
 * without one belong to clips, the others get an entity without a Display. Sounds and the visible
 * clips that follow a hit are attached along the way.
 */
#include "game/creators/scene/HitCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/util/ArrayUtils.h"
#include "game/components/hit/BitmapHitArea.h"
#include "game/components/hit/EntityIdList.h"
#include "game/components/hit/HitAudio.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game {

namespace {

// Makes the clip of that name, a sibling of the hit's own, follow the hit.
void addFollower(const HitSource& hit, const std::string& name) {
    // The id check keeps a follower from being made twice, for instance when several records of
    // one hit name the same clip, or when `visible` repeats a name from `visibles`.
    if (name.empty() || hit.group->getEntityById(name)) return;
    const Ref<Container> parent = hit.clip->parent();
    const Ref<DisplayObject> art = parent ? parent->getChildByName(name) : nullptr;
    if (!art) return warning("HitCreator :: Visible displayObject {} not found.", name);

    const Ref<Entity> entity = EntityUtils::createSpatialEntity(nullptr, art);
    entity->get<Display>()->disableMouse();
    entity->add<Id>(name);
    auto* follow = entity->add<FollowTarget>(hit.entity->get<Spatial>().get());
    follow->setProperties(hit.data->followProperties);
    hit.group->addEntity(entity);
    hit.group->addSystem<FollowTargetSystem>();
}

// Colour hits have neither clip nor group here, so they get no followers.
void addFollowers(const HitSource& hit) {
    if (!hit.data || !hit.clip || !hit.group) return;
    for (const std::string& name : hit.data->visibles) addFollower(hit, name);
    addFollower(hit, hit.data->visible);
}

// Builds one kind and collects its systems. Returns whether it made the entity a hit.
bool buildKind(std::string_view word, const HitSource& source, HitCreator::Systems& systems) {
    const HitKind* kind = findHitKind(word);
    // A refused kind leaves both the entity and the list of systems untouched.
    if (!kind || (kind->needsData && !source.data) || (kind->needsClip && !source.clip)) return false;
    // Collected before the build and whatever it returns: MOVING_HIT returns false because it only
    // modifies another kind, yet it needs its MovingHitSystem. Unused slots of the array are null.
    for (const AddHitSystem system : kind->systems)
        if (system) ArrayUtils::addOnce(systems, system);
    if (!kind->build(source)) return false;

    source.entity->add<EntityIdList>();
    return true;
}

// The source is a copy, so its record can be exchanged for that of each component in turn. An
// entry with MOVING_HIT and WALL gives false | true, hence a hit.
bool buildKinds(const Ref<HitData>& data, HitSource source, HitCreator::Systems& systems) {
    source.entity->add(data);
    bool isHit = false;
    for (const auto& [word, record] : data->components) {
        source.data = record;
        isHit |= buildKind(word, source, systems);
    }
    // Followers wait for a second pass, since they join the group at once; an entity that is no
    // hit must not leave any behind.
    if (!isHit) return false;
    for (const auto& [word, record] : data->components) {
        source.data = record;
        addFollowers(source);
    }
    return true;
}

} // namespace

Ref<Entity> HitCreator::createClipEntity(DisplayObject& clip) const {
    const auto entity = make<Entity>();
    entity->add<Spatial>(clip.x(), clip.y());
    auto* display = entity->add<Display>(&clip, nullptr, showHits);
    display->isStatic = true;
    display->disableMouse();
    // An unnamed clip gets no Id, so the duplicate check in addHitsFromContainer does not apply to
    // it.
    if (!HitType::isUnnamed(clip.name())) entity->add<Id>(clip.name());
    entity->add<Sleep>();
    return entity;
}

Ref<Entity> HitCreator::createHit(DisplayObject* clip, std::string_view kind, const Options& options) const {
    const Ref<DisplayObject> art = clip ? Ref<DisplayObject>(clip) : make<Clip>(); // Missing art stops no scene.
    const Ref<Entity> entity = createClipEntity(*art);
    // Set before makeHit, so that a kind that moves can still clear isStatic. The visibility is
    // combined with |=, so the default option does not hide a clip that showHits has made visible.
    entity->get<Display>()->isStatic = options.isStatic;
    entity->get<Display>()->visible |= options.visible;
    makeHit(entity, kind, options.data, options.group);
    if (options.group) options.group->addEntity(entity);
    return entity;
}

Ref<Entity> HitCreator::makeHit(const Ref<Entity>& entity, std::string_view kind, HitDataComponent* data,
                                Group* group) {
    if (!entity->has<Display>()) {
        warning("HitCreator :: Error!  Cannot use 'makeHit' on an entity without a Display component.");
        return nullptr;
    }
    // The collected systems are dropped, because addHitSystemForType adds those of the kind to the
    // group directly, whatever buildKind returned.
    Systems unused;
    const HitSource source{entity, entity->get<Display>()->displayObject, data, group};
    buildKind(kind, source, unused);
    addFollowers(source);
    addHitSystemForType(kind, group);
    return entity;
}

void HitCreator::addHitSystemForType(std::string_view word, Group* group) {
    if (const HitKind* kind = group ? findHitKind(word) : nullptr)
        for (const AddHitSystem addSystem : kind->systems)
            if (addSystem) addSystem(*group);
}

HitCreator::Systems HitCreator::addHitsFromContainer(const Container& container, const HitTable& hits, Group& group,
                                                     const SoundTable* sounds) const {
    Systems systems;
    // The list is a copy that holds references, so the loop stays valid even if a build changes
    // the container.
    const std::vector<Ref<DisplayObject>> children = container.children();
    // Runs from the last child to the first. If two clips share a name and the last one becomes a
    // hit, the earlier one is reported and skipped.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        auto* clip = dynamic_cast<Clip*>(child->get());
        if (!clip) continue;
        const Ref<HitData>& data = hits[clip->name()];
        // Entries with a colour are left to addBitmapHitsFromData.
        if (data && data->color) continue;
        if (!HitType::isUnnamed(clip->name()) && group.getEntityById(clip->name())) {
            trace("HitCreator :: hit already exists : {}", clip->name());
            continue;
        }

        // A table entry decides the kinds by itself; the clip's name counts only without one.
        // There is no record then, so a kind that needs data, such as MOVER, makes no hit from a
        // name alone.
        const HitSource source{createClipEntity(*clip), clip, nullptr, &group};
        const bool isHit =
            data ? buildKinds(data, source, systems) : buildKind(HitType::ofClipName(clip->name()), source, systems);
        if (!isHit) continue;
        addHitSoundsToEntity(source.entity, sounds, group.shellApi);
        group.addEntity(source.entity);
    }
    return systems;
}

HitCreator::Systems HitCreator::addBitmapHitsFromData(const HitTable& hits, Group& group, const SoundTable* sounds) {
    Systems systems;
    for (const auto& [id, data] : hits) {
        if (!data->color) continue;
        const auto entity = make<Entity>();
        // Without a clip, kinds with needsClip are refused. The result is ignored: the entity
        // joins the group for its colour even if none of its kinds made it a hit.
        buildKinds(data, {entity, nullptr, nullptr, nullptr}, systems);
        auto* bitmapHit = entity->add<BitmapHit>();
        bitmapHit->color = data->color;
        // The first MoverHitData found stays, and later records no longer replace it. If there is
        // none, the last record remains.
        for (const auto& [word, record] : data->components) // The platform systems look for the surface's record here.
            if (!dynamic_cast<MoverHitData*>(bitmapHit->data.get())) bitmapHit->data = record;
        entity->add<Id>(id);
        addHitSoundsToEntity(entity, sounds, group.shellApi);
        group.addEntity(entity);
    }
    return systems;
}

// --- sounds

void HitCreator::addHitSoundsToEntity(const Ref<Entity>& entity, const SoundTable* sounds, ShellApi* shellApi,
                                      std::string id) {
    if (!sounds) return;
    entity->getOrAdd<HitAudio>();
    addAudioToHit(entity, (*sounds)[id.empty() ? getIdName(entity) : id], shellApi);
}

void HitCreator::addAudioToHit(const Ref<Entity>& entity, const Ref<EventSounds>& sounds, ShellApi* shellApi) {
    entity->getOrAdd<HitAudioData>()->follow(sounds, shellApi);
}

void HitCreator::addAudioToHit(const Ref<Entity>& entity, const std::string& file, std::string_view action) {
    const auto sound = make<SoundData>("effects/" + file);
    sound->type = SoundType::EFFECTS;
    // Replaces a sound that the entity already has for this action.
    entity->getOrAdd<HitAudioData>()->currentActions[action] = sound;
}

} // namespace game
