/*
 * Puts the metadata of a part into effect on its character and takes it back. `putOn` expects the
 * new metadata in `currentData`, while `takeOff` must run before the old metadata is replaced,
 * since it reads from there what to undo. Other parts are reached through the Skin, and colours
 * and states are linked to theirs as parent and child. Hidden parts are not undone one by one but
 * worked out afresh in each `putOn`.
 */
#include "game/systems/skin/partEffects.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/group/Group.h"
#include "game/abilities/SpecialAbilityData.h"
#include "game/abilities/characterAbilities.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/rig/Rig.h"
#include "game/components/skin/ColorSet.h"
#include "game/components/skin/MetaPart.h"
#include "game/components/skin/Skin.h"
#include "game/components/skin/State.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"

#include <algorithm>

namespace game::partEffects {

namespace {

// Null means either that the aspect has no entity or that the entity lacks the component, so
// callers need a single test.
template <class T> Ref<T> componentOf(const Skin& skin, std::string_view aspect) {
    const Ref<Entity> entity = skin.getSkinPartEntity(aspect);
    return entity ? entity->get<T>() : nullptr;
}

// Returns the aspects that the worn parts hide, leaving out what is hidden by the parts in `except`.
std::vector<std::string> hiddenAspects(const Skin& skin, const std::vector<std::string>& except) {
    std::vector<std::string> hidden;
    for (const auto& [id, entity] : skin.entities()) {
        const Ref<MetaPart> meta = componentOf<MetaPart>(skin, id);
        if (meta && meta->currentData && std::ranges::find(except, id) == except.end())
            std::ranges::copy(meta->currentData->hiddenParts, std::back_inserter(hidden));
    }
    return hidden;
}

// Works the hidden parts out from all that is worn, so that the order of loading does not matter. A part that is
// hidden hides nothing itself.
void updateHiddenParts(const Skin& skin) {
    // The inner call finds all that any part would hide, the outer one then ignores those parts.
    // If a hat hides the hair and the hair hides a ribbon, the first gives hair and ribbon, the
    // second only hair, and the ribbon stays visible.
    const std::vector<std::string> hidden = hiddenAspects(skin, hiddenAspects(skin, {}));
    for (const auto& [id, entity] : skin.entities()) {
        const Ref<SkinPart> part = skin.getSkinPart(id);
        const bool hide = std::ranges::find(hidden, id) != hidden.end();
        // Only a change reaches the display, so a visibility that was set elsewhere is not
        // overwritten each time.
        if (!part || std::exchange(part->hidden, hide) == hide) continue;
        if (const Ref<Display> display = entity->get<Display>()) display->visible = !hide;
    }
}

// Here the other part is the source and this one follows it. If the other has no such colour,
// nothing is linked.
void retrieveColor(const Skin& skin, const ColorByPartData& link, ColorSet& own) {
    const Ref<ColorSet> other = componentOf<ColorSet>(skin, link.partId);
    const Ref<ColorAspectData> source = other ? other->namedOrLast(link.partColorId) : nullptr;
    if (!source) return;
    Ref<ColorAspectData> target = link.colorId.empty() ? nullptr : own.getColorAspect(link.colorId);
    // Without a usable aspect of its own, the part gets one under the id of the source.
    if (!target) target = own.addColorAspect({link.partId, ""}, source->id);
    source->addChildColor(*target);
}

// The opposite direction of `retrieveColor`: this part is the source. Aspects missing on either
// side are added under this part's tag, by which `takeOff` finds them again.
void applyColor(const Skin& skin, const ColorByPartData& link, const SkinPartId& tag, ColorSet& own) {
    const auto findOrAdd = [&](ColorSet& colors, std::string_view id) {
        const Ref<ColorAspectData> found = colors.namedOrLast(id);
        return found ? found : colors.addColorAspect(tag, id);
    };
    const Ref<ColorAspectData> source = findOrAdd(own, link.colorId);
    if (const Ref<ColorSet> other = componentOf<ColorSet>(skin, link.partId))
        source->addChildColor(*findOrAdd(*other, link.partColorId));
}

void applyColors(const Skin& skin, const PartMetaData& data, ColorSet& colors) {
    colors.invalidate = true;
    colors.colorableClips = data.colorables;
    // The part's own aspects come before the links, which look them up by id.
    for (const auto& [id, value] : data.colorAspects) colors.addColorAspect(data.tag(), id, value);
    for (const ColorByPartData& link : data.retrieveColors) retrieveColor(skin, link, colors);
    for (const ColorByPartData& link : data.applyColors) applyColor(skin, link, data.tag(), colors);
}

// A limb is drawn in its last colour. Moving those of the outer parts to the end keeps a coat's sleeves over those of
// a shirt that is put on later.
void raiseOuterColors(const Skin& skin, const Rig& rig, const Entity& inner) {
    // Relies on `rig.parts` running from inner to outer. The flag is raised at the end of a pass,
    // so `inner` itself is not moved, only the parts after it.
    bool isOuter = false;
    for (const auto& [id, part] : rig.parts) {
        const Ref<MetaPart> meta = part ? part->get<MetaPart>() : nullptr;
        if (isOuter && meta && meta->currentData)
            for (const ColorByPartData& link : meta->currentData->applyColors)
                if (const Ref<ColorSet> colors = componentOf<ColorSet>(skin, link.partId))
                    colors->moveToEnd(link.partColorId);
        isOuter |= part.get() == &inner;
    }
}

void applyState(const Skin& skin, const PartMetaData& data, State& state) {
    const Ref<StateData> own = state.addState(data.stateId);
    // The state of this part becomes the parent of those in other parts. A target without a State
    // component is given one.
    for (const StateByPartData& link : data.applyStates)
        if (const Ref<Entity> target = skin.getSkinPartEntity(link.partId))
            own->addChildState(*target->getOrAdd<State>()->addState(link.partStateId));
}

// Returns the character that wears the part, or null while the part has none.
Ref<Entity> wearerOf(Entity& part) {
    // The search starts at the part itself and climbs until it meets a RigCharacter or runs out of
    // parents.
    Ref<Entity> wearer = &part;
    while (wearer && !wearer->has<RigCharacter>()) wearer = EntityUtils::getParent(wearer);
    return wearer;
}

void grantAbility(Entity& part, const Xml& special) {
    const auto ability = make<SpecialAbilityData>(special);
    const Ref<Entity> wearer = wearerOf(part);
    if (wearer && ability->isValidIsland(EntityUtils::getOwningGroup(wearer)->shellApi->island))
        CharUtils::addSpecialAbility(wearer, ability, true);
}

} // namespace

void putOn(Entity& part) {
    const Skin& skin = *part.get<Skin>();
    // Comes before the test for metadata, because a part that was just emptied may have been
    // hiding others.
    updateHiddenParts(skin);
    const Ref<PartMetaData> data = part.get<MetaPart>()->currentData;
    if (!data) return;
    // Added first, so that the lookups below also find what the metadata itself brings along.
    for (const Ref<Component>& component : data->components) part.add(component);
    if (const Ref<ColorSet> colors = part.get<ColorSet>()) applyColors(skin, *data, *colors);
    // Only a part that colours others can have pushed its colours in front of those of the outer
    // parts.
    if (part.has<Rig>() && !data->applyColors.empty()) raiseOuterColors(skin, *part.get<Rig>(), part);
    if (data->special && skin.allowSpecialAbilities) grantAbility(part, data->special);
    if (!data->stateId.empty()) applyState(skin, *data, *part.getOrAdd<State>());
}

void takeOff(Entity& part) {
    const Ref<PartMetaData> data = part.get<MetaPart>()->currentData;
    if (!data) return;
    for (const Ref<Component>& component : data->components) part.take(component->exactClass());
    // The data is built anew from the same XML, so the ability to remove cannot be told by the
    // identity of the object.
    if (const Ref<Entity> wearer = data->special ? wearerOf(part) : nullptr)
        CharUtils::removeSpecialAbility(wearer, *make<SpecialAbilityData>(data->special));
    if (const Ref<ColorSet> colors = part.get<ColorSet>()) {
        colors->colorableClips.clear();
        // Walks a copy, because removing an aspect may change the list. Aspects tagged by other
        // parts stay.
        for (const Ref<ColorAspectData>& aspect : std::vector(colors->colorAspects))
            if (aspect->skinPartId == data->tag()) aspect->remove();
    }
}

} // namespace game::partEffects
