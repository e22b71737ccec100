/*
 * Passes looks on to the SkinPart of each matching child entity, which is found by its id. The
 * calls that change a look return before anything is shown: applyLook() records the change in
 * changed_, and whenLoaded() adds a Done to waiting_. Both are settled by partsMetaComplete(),
 * which does nothing until isLoaded() holds and therefore has to be called again and again.
 * Entities are held weakly, so each loop copes with one that is gone.
 */
#include "game/components/skin/Skin.h"

#include "engine/components/Display.h"
#include "engine/data/display/BitmapWrapper.h"
#include "game/components/skin/ColorSet.h"
#include "game/components/skin/State.h"
#include "game/data/character/aspects.h"
#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

namespace game {

void Skin::addSkinPartEntity(Entity* entity, std::string_view id) {
    if (!entities_.has(id)) entities_[id] = entity;
}

Ref<SkinPart> Skin::getSkinPart(std::string_view id) const {
    const Ref<Entity> entity = getSkinPartEntity(id);
    return entity ? entity->get<SkinPart>() : nullptr;
}

void Skin::applyLook(const LookData& look, bool permanent) {
    markChanged(); // A look that changes nothing is reported, too.
    for (const auto& [id, value] : look.lookAspects())
        if (const Ref<SkinPart> part = getSkinPart(id)) part->setValue(value, permanent);
}

void Skin::revertRemoveLook(const LookData& look, bool permanent) {
    for (const auto& [id, value] : look.lookAspects()) {
        const Ref<SkinPart> part = getSkinPart(id);
        if (!part)
            trace("Error :: Skin :: revertRemoveLook :: LookAspectData id : {} did not find a matching SkinPart within "
                  "skin.",
                  id);
        else if (permanent && !part->isPermanent() && part->permanent().equals(value)) {
            // Something temporary covers the permanent value that has to go. remove() replaces
            // both values, so the cover is copied first and put back as a temporary one: "crown"
            // worn over a permanent "hat" becomes "crown" over "empty".
            const Value cover = part->value();
            part->remove();
            part->setValue(cover, false);
        } else if (!part->revertValue()) part->remove(permanent);
    }
}

// Unlike revertAll(), this also affects locked parts, because confirmValue() does not go through
// setValue().
void Skin::confirmAll() {
    for (const auto& [id, entity] : entities_)
        if (const Ref<SkinPart> part = getSkinPart(id)) part->confirmValue();
}

void Skin::revertAll() {
    for (const auto& [id, entity] : entities_)
        if (const Ref<SkinPart> part = getSkinPart(id)) part->revertValue();
}

void Skin::bitmapSourceVisible(bool visible) {
    for (const auto& [id, entity] : entities_)
        if (const Ref<Display> display = entity ? entity->get<Display>() : nullptr; display && display->bitmapWrapper)
            display->bitmapWrapper->sourceVisible(!visible);
}

bool Skin::isLoaded() const {
    for (const auto& [id, entity] : entities_) {
        // An entity that is gone or has no SkinPart cannot hold up the loading.
        if (!entity || !entity->has<SkinPart>()) continue;
        if (entity->get<SkinPart>()->isLoading()) return false;
        if (const auto colors = entity->get<ColorSet>(); colors && colors->invalidate) return false;
        // States only settle while the character is awake, and a wait must not depend on that.
        if (const auto state = entity->get<State>(); state && state->invalidate && !entity->isSleeping()) return false;
    }
    return true;
}

Done Skin::whenLoaded() { return waiting_.emplace_back(); }

void Skin::partsMetaComplete() {
    // isLoaded() visits the parts, so it is asked last, when somebody waits or a change is
    // unreported.
    if ((waiting_.empty() && !changed_) || !isLoaded()) return;
    // changed_ and waiting_ are emptied before any listener runs. A listener may apply another
    // look or wait again, and that request must survive for a later call.
    const bool changed = std::exchange(changed_, false);
    for (const Done& done : std::exchange(waiting_, {})) runTurn([&] { done.finish(); });
    if (changed) lookLoadComplete.dispatchInTurns();
}

void Skin::destroy() {
    // The waits end with the skin, so that code awaiting them is not left hanging.
    for (const Done& done : std::exchange(waiting_, {})) later(done.finisher());
}

void applySkin(LookData& look, const Skin& skin, bool permanent) {
    for (const std::string_view aspect : SkinUtils::LOOK_ASPECTS)
        if (const Ref<SkinPart> part = skin.getSkinPart(aspect))
            look.setValue(aspect, permanent ? part->permanent() : part->value());
}

} // namespace game
