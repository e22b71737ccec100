#pragma once
// The look that a character wears, as one child entity with a SkinPart per aspect.
//
//     skin->applyLook(pirate, false); // Tries a costume on.
//     await(skin->whenLoaded());
//     skin->revertAll();

#include "game/components/skin/SkinPart.h"
#include "game/data/character/LookData.h"
#include "platform/base/Done.h"
#include "vessa/Entity.h"

namespace game {

// The character shares this component with its skin part entities.
class Skin : public Component {
public:
    bool ignoreBitmap = false;         // No part of this character is rasterised.
    bool allowSpecialAbilities = true; // Parts may give the character their special ability.

    // The first entity that is registered under an id stays.
    void addSkinPartEntity(Entity* entity, std::string_view id);
    [[nodiscard]] Ref<Entity> getSkinPartEntity(std::string_view id) const { return entities_[id].get(); }
    [[nodiscard]] Ref<SkinPart> getSkinPart(std::string_view id) const;
    const Map<Weak<Entity>>& entities() const { return entities_; }

    // Aspects that the skin does not have are skipped.
    void applyLook(const LookData& look, bool permanent = true);
    // Takes a look off again: temporary values are reverted, and permanent ones are removed. What a scene makes the
    // character wear over a part of the look stays.
    void revertRemoveLook(const LookData& look, bool permanent = true);
    void confirmAll();
    void revertAll();

    // Swaps the vector art of the rasterised parts back in, or out again.
    void bitmapSourceVisible(bool visible = true);

    // Whether every part, colour and state shows its latest value.
    [[nodiscard]] bool isLoaded() const;
    // Dispatched once when a look, or any number of changed values, is completely shown.
    Signal<> lookLoadComplete;
    // Completes at the next update at which isLoaded() holds, or when the character is removed.
    Done whenLoaded();
    // For the SkinSystem: a value has changed, so lookLoadComplete is due.
    void markChanged() { changed_ = true; }
    // For the CharacterUpdateSystem: notifies the listeners if everything has loaded.
    void partsMetaComplete();

    void destroy() override;

private:
    Map<Weak<Entity>> entities_;
    std::vector<Done> waiting_;
    bool changed_ = false;
};

// Takes over the aspects of SkinUtils::LOOK_ASPECTS for which the skin has a permanent, or else a worn, value.
void applySkin(LookData& look, const Skin& skin, bool permanent = true);

} // namespace game
