/*
 * Turns the actions of a card's buttons into calls on the game. runCardAction looks the action's
 * type up in actionTypes and hands the function found there an ActionContext, through which it
 * reads the card, the parameters and the services it needs. Parameters may come by name or by
 * place, and the context works out the fallbacks for events, classes and looks. A new action needs
 * a row in the table, and isCardActionType then knows it as well.
 */
#include "game/cards/cardActions.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/abilities/SpecialAbilityManager.h"
#include "game/cards/CardGroup.h"
#include "game/cards/PrintAvatarPoster.h"
#include "game/components/character/Npc.h"
#include "game/components/skin/Skin.h"
#include "game/data/character/LookConverter.h"
#include "game/data/profile/ProfileData.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/Scene.h"
#include "game/ui/popup/Popup.h"
#include "game/util/AudioUtils.h"
#include "game/util/IHud.h"
#include "game/util/SkinUtils.h"
#include "game/util/costumes.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

namespace game {

namespace {

// Holds references, so it must not outlive the call that it is built for.
struct ActionContext {
    CardGroup& group;
    ShellApi& shellApi;
    CardItem& card;
    const ParamList& params;

    std::string param(std::string_view id) const { return DataUtils::getString(params.byId(id)); }
    std::string at(int position) const { return DataUtils::getString(params.byIndex(position)); }
    // The named parameter wins; without a valid one the first parameter counts, whatever its name.
    std::string paramOrFirst(std::string_view id) const {
        return DataUtils::validString(param(id)) ? param(id) : at(0);
    }
    // With neither an "event" parameter nor a valid first one, the card's own value names the
    // event.
    std::string event() const {
        return DataUtils::validString(paramOrFirst("event")) ? paramOrFirst("event") : card.value().text();
    }
    std::string island() const { return DataUtils::useString(param("island"), shellApi.island); }

    // The text of "className" is taken if it names a class of whatever kind, and the first
    // parameter otherwise. The kind matters only in the outer call, so a "className" of the wrong
    // kind is not replaced by the first parameter.
    Class* namedClass(Kind kind) const {
        return classNamed(classNamed(param("className")) ? param("className") : at(0), kind);
    }

    // The parameter "useLook" holds the look's key, or names the condition whose value that is.
    const LookData* look() const {
        const Xml condition = params.byId("useLook").element().child("conditional");
        const std::string key =
            condition ? DataUtils::getString(card.cardData->getConditionalValue(condition.attribute("id")))
                      : param("useLook");
        // An empty key leaves the choice to the card's value, and a key without a look leads to
        // the card's default look. The result can still be null, so callers check it.
        const LookData* chosen = card.cardData->getLook(key.empty() ? card.value() : Value(key));
        return chosen ? chosen : card.cardData->getLook();
    }
    bool playerHasSkin() const { return shellApi.player && shellApi.player->has<Skin>(); }
};

void trackCardEvent(const ActionContext& c) {
    c.shellApi.track(
        c.param("eventtype"),
        {.choice = c.param("choice"), .subChoice = c.param("subchoice"), .campaign = c.card.cardData->campaignId});
}

void setCardUserField(const ActionContext& c) {
    // Both the field's name and its value must be valid, or nothing is stored.
    if (DataUtils::validString(c.param("userField")) && DataUtils::validString(c.param("value")))
        c.shellApi.setUserField(c.param("userField"), c.param("value"), c.island(), {.toServer = true});
}

void costumize(const ActionContext& c) {
    const LookData* look = c.card.cardData->getLook(c.card.value());
    if (IHud* hud = IHud::find(c.group); hud && look) hud->openCostumizer(look, true);
}

void openCardPopup(const ActionContext& c) {
    const Class* popupClass = c.namedClass(Kind::Popup);
    // dynamic_cast gives null for a class that is not a Popup. The Ref takes hold of the object
    // before the temporary from create goes at the end of the statement.
    const Ref<Popup> popup = popupClass ? dynamic_cast<Popup*>(create(*popupClass).get()) : nullptr;
    if (!popup) return trace("Error :: CardGroup : {} is not a valid class name.", c.param("className"));
    Scene& scene = *c.shellApi.currentScene();
    // The popup has its parameters and its container before the scene takes it in.
    popup->setParams(c.params);
    popup->container = scene.overlayContainer;
    if (IHud* hud = IHud::find(c.group)) hud->popupTransfer(*popup);
    scene.addChildGroup(popup);
}

void loadCardScene(const ActionContext& c) {
    if (Class* scene = c.namedClass(Kind::Scene)) c.shellApi.loadScene(scene);
}

// The new group belongs to the owner of the screen that shows the card, so that it outlasts that screen.
void addCardGroup(const ActionContext& c) {
    const Class* groupClass = c.params.length() ? c.namedClass(Kind::Group) : nullptr;
    const Ref<Group> added = groupClass ? dynamic_cast<Group*>(create(*groupClass).get()) : nullptr;
    if (!added) return;
    c.group.parent()->parent()->addChildGroup(added);
    // init gets the parameters' texts in order, without those that name the group's own class: of
    // "ClassA", "3" and "red", where the first is that class, it gets "3" and "red". The group is
    // already in the tree by then. If no "init" is found, the group is just added.
    Value::List arguments;
    for (const ParamData& parameter : c.params.params)
        if (classNamed(parameter.value.text()) != groupClass) arguments.push_back(parameter.value.text());
    if (const Operation* init = operationNamed(*groupClass, "init")) (*init)(added, arguments);
}

void applyCardLook(const ActionContext& c) {
    const LookData* look = c.look();
    // Without parameters the look is permanent; once there are some, "perm" must be "true" for
    // that. An action with nothing but "useLook" is therefore not permanent.
    const bool permanent = c.params.length() == 0 || c.param("perm") == "true";
    if (!look) return;
    if (c.playerHasSkin()) {
        if (permanent) putOnCostume(c.shellApi, *look);
        else SkinUtils::applyLook(c.shellApi.player, *look, permanent);
        return;
    }
    // Without a skin to dress, the card's look is merged with the player's present one and put in
    // the profile. It is saved only if it is permanent.
    const LookData merged = SkinUtils::getPlayerLook(c.shellApi).value_or(LookData()).merge(*look);
    c.shellApi.currentProfile()->look = LookConverter::playerLookFromLookData(merged);
    if (permanent) c.shellApi.saveLook(merged);
}

void applyCardLookToNpcs(const ActionContext& c) {
    // There is no fallback to the default look here, so a value without a look leaves the
    // characters as they are.
    const LookData* look = c.card.cardData->getLook(c.card.value().text());
    const Ref<CharacterGroup> characters = CharacterGroup::of(c.group);
    if (!look || !characters) return;
    for (const Ref<Entity>& character : characters->getCharactersInScene())
        if (character->has<Npc>()) SkinUtils::applyLook(character, *look);
}

void removeCardLook(const ActionContext& c) {
    const LookData* look = c.look();
    // Here the first parameter decides by its place, whatever its name.
    const bool permanent = c.params.length() == 0 || c.at(0) == "true";
    if (!look || !c.playerHasSkin()) return;
    if (permanent) takeOffCostume(c.shellApi, *look);
    else SkinUtils::removeLook(c.shellApi.player, *look, permanent);
}

void activatePower(const ActionContext& c) {
    const Ref<SpecialAbilityData> ability = c.card.cardData->getSpecialData(c.param("id"));
    if (!ability || !c.shellApi.player) return;
    // Set before the ability is added, so that the manager receives it with the card's value.
    ability->value = c.card.value();
    c.shellApi.specialAbilityManager()->addSpecialAbility(*c.shellApi.player, ability, c.param("trigger") == "true");
}

void deactivatePower(const ActionContext& c) {
    const Ref<SpecialAbilityData> ability = c.card.cardData->getSpecialData(c.at(0));
    if (ability && c.shellApi.player)
        c.shellApi.specialAbilityManager()->removeSpecialAbility(*c.shellApi.player, *ability);
}

// A valid "mouthframe" of whatever content gives the angry mouth; the text itself is not used
// further.
void printPoster(const ActionContext& c) {
    const auto number = [&](std::string_view id) { return DataUtils::getNumber(c.params.byId(id)); };
    c.shellApi.currentScene()->addChildGroup(
        make<PrintAvatarPoster>(PosterSpec{.path = c.param("path"),
                                           .x = number("xpos"),
                                           .y = number("ypos"),
                                           .rotation = number("rotation"),
                                           .scaleX = number("xscale"),
                                           .scaleY = number("yscale"),
                                           .pose = c.param("pose"),
                                           .frame = DataUtils::getUint(c.params.byId("frame")),
                                           .eyeState = c.param("eyestate"),
                                           .pupilAngle = number("eyesrotation"),
                                           .angry = DataUtils::validString(c.param("mouthframe"))}));
}

// run is a plain function pointer, to which a lambda without captures converts, so short actions
// can stand in the table itself.
struct ActionType {
    std::string_view name;
    void (*run)(const ActionContext&);
};

// Names must match the action's type exactly, and the first match wins, so a second row with the
// same name would never run.
constexpr ActionType actionTypes[] = {
    {"track", trackCardEvent},
    {"triggerEvent", [](const ActionContext& c) { c.shellApi.triggerEvent(c.event(), c.at(1) == "true"); }},
    {"removeEvent", [](const ActionContext& c) { c.shellApi.removeEvent(c.event()); }},
    {"setUserField", setCardUserField},
    {"removeItem", [](const ActionContext& c) { c.shellApi.removeItem(c.paramOrFirst("item")); }},
    {"getItem",
     [](const ActionContext& c) {
         c.shellApi.getItem(c.paramOrFirst("item"), "", DataUtils::useBoolean(c.at(1), true));
     }},
    {"showItem", [](const ActionContext& c) { c.shellApi.showItem(c.paramOrFirst("item")); }},
    {"costumize", costumize},
    {"openPopup", openCardPopup},
    {"openVideoPopup", openCardPopup},
    {"loadScene", loadCardScene},
    {"addGroup", addCardGroup},
    {"applyLook", applyCardLook},
    {"applyLookNPC", applyCardLookToNpcs},
    {"removeLook", removeCardLook},
    {"activatePower", activatePower},
    {"deactivatePower", deactivatePower},
    {"printPoster", printPoster},
    {"playSound", [](const ActionContext& c) { AudioUtils::play(c.shellApi.currentScene(), c.param("urlId")); }},
};

const ActionType* findActionType(std::string_view name) {
    const auto found = std::ranges::find(actionTypes, name, &ActionType::name);
    return found != std::end(actionTypes) ? found : nullptr;
}

} // namespace

// Reads just the action's type and parameters. Its condition, its tracking and blockInventoryClose
// are not looked at here, so a caller that depends on them has to handle them itself. The context
// is a temporary that lasts until run returns.
void runCardAction(CardGroup& group, CardItem& card, const CardAction& action) {
    if (const ActionType* type = findActionType(action.type)) type->run({group, *group.shellApi, card, action.params});
    else trace("CardGroup : handleAction : action type not found: {}", action.type);
}

// The pointer converts to true if there is a row; unlike runCardAction, this traces nothing for an
// unknown type.
bool isCardActionType(std::string_view type) { return findActionType(type); }

} // namespace game
