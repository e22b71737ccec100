/*
 * Takes each rig character from a selected record to a visible figure, a step per frame where
 * something has yet to load. A difference between nextCharData and currentCharData starts the
 * work: the first record builds the figure, and every record is then applied. After that,
 * awaitsLook stays set until the skin and the animation are ready, and finishLoad reveals the
 * figure and reports.
 */
#include "game/group/character/CharacterUpdateSystem.h"

#include "engine/components/Sleep.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/hit/colliders.h"
#include "game/components/skin/Skin.h"
#include "game/dialog/Dialog.h"
#include "game/group/character/characterBuilder.h"
#include "game/managers/VariantLibrary.h"
#include "game/util/CharUtils.h"
#include "platform/base/trace.h"

namespace game {

void CharacterUpdateSystem::updateNode(CharacterUpdateNode& node, double) {
    RigCharacter& character = *node.character;
    if (character.nextCharData != character.currentCharData) {
        // A missing current record means that nothing is built yet. While the variant loads, the
        // records stay different, so the next frame tries again.
        if (!character.currentCharData && !build(node)) return;
        character.currentCharData = character.nextCharData;
        character.awaitsLook = true;
        if (node.entity->has<Skin>()) characterBuilder::applyRecord(node.entity);
    }
    if (character.awaitsLook && isReady(node)) finishLoad(node);
    if (const Ref<Skin> skin = node.entity->get<Skin>()) skin->partsMetaComplete();
    if (!character.revealed || !node.entity->has<Dialog>()) return; // Portraits and mannequins stand nowhere.
    const Ref<PlatformCollider> feet = node.entity->get<PlatformCollider>();
    const bool stands = !feet || feet->isHit;
    // The exchange stores the new state and redraws the shadow just when it changes.
    if (std::exchange(character.castsShadow, stands) != stands) characterBuilder::castShadow(*node.entity, stands);
}

bool CharacterUpdateSystem::build(CharacterUpdateNode& node) {
    const Ref<VariantLibrary> library = shellApi->getManager<VariantLibrary>();
    const std::string& name = node.character->nextCharData->variant;
    library->add(name);
    const Ref<VariantData> variant = library->getVariantData(name);
    if (!variant) return false;
    if (variant->isComplete()) characterBuilder::build(node.entity, *variant);
    else warning("character \"{}\" has the unknown variant \"{}\"", node.id->id, name);
    // An unknown variant counts as done, too; otherwise the character would try again in every
    // frame.
    return true;
}

bool CharacterUpdateSystem::isReady(const CharacterUpdateNode& node) {
    const Ref<RigAnimation> animation = node.entity->get<RigAnimation>();
    if (!animation) return true; // It could not be built, and stays an empty shell.
    // Anim::None has nothing to load, so there is no current animation to wait for.
    return node.entity->get<Skin>()->isLoaded() && (animation->current() || animation->next() == Anim::None);
}

void CharacterUpdateSystem::finishLoad(CharacterUpdateNode& node) {
    RigCharacter& character = *node.character;
    character.awaitsLook = false;
    // The exchange lets this block run once per character; later records go straight to the
    // report.
    if (node.entity->has<RigAnimation>() && !std::exchange(character.revealed, true)) {
        characterBuilder::reveal(node.entity);
        if (character.type() != CharacterType::PLAYER) node.entity->get<Sleep>()->ignoreOffscreenSleep = false;
        if (!character.currentCharData->animSequence) CharUtils::stateDrivenOn(node.entity);
    }
    character.finishLoad();
}

} // namespace game
