/*
 * Answers the conditions of a card. determineConditionals finds each condition's type in
 * conditionTypes, calls its function with a ConditionContext, and writes the answer back into the
 * condition, as isTrue for a test or as value for the types that give one. The functions read the
 * state of the game through ShellApi. checkEvents may also change the card's data, so an
 * evaluation can have a side effect.
 */
#include "game/cards/cardConditions.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/abilities/characterAbilities.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/profile/TribeData.h"
#include "game/managers/GameEventManager.h"
#include "game/scene/Scene.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "game/util/TribeUtils.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

namespace game {

namespace {

struct ConditionContext {
    CardItem& card;
    ShellApi& shellApi;
    const ParamList& params;

    std::string first() const { return DataUtils::getString(params.byIndex(0)); }
    std::string param(std::string_view id) const { return DataUtils::getString(params.byId(id)); }
    // A player without a look gets an empty one, so the functions below need no check of their
    // own.
    LookData playerLook(bool permanent) const {
        return SkinUtils::getPlayerLook(shellApi, permanent).value_or(LookData());
    }
};

// --- Tests

Value hasAbility(const ConditionContext& c) {
    const Ref<SpecialAbilityData> ability = c.card.cardData->getSpecialData(c.first());
    return ability && c.shellApi.player && CharUtils::hasSpecialAbility(c.shellApi.player, *ability);
}

Value inScene(const ConditionContext& c) {
    const Ref<Scene> scene = c.shellApi.currentScene();
    // One match among the listed class names is enough. The comparison is with the scene's exact
    // class, so naming a base class of it does not match.
    return scene && std::ranges::any_of(DataUtils::getArray(c.first()), [&](const std::string& name) {
               return classNamed(name) == &scene->exactClass();
           });
}

Value hasPart(const ConditionContext& c) {
    const std::string worn = c.playerLook(false).getValue(c.first()).text();
    // The first parameter names the part and the rest are the accepted values: with "p", "a" and
    // "b" the answer is true if the player's p is a or b. With the first alone it is false.
    for (int i = 1; i < c.params.length(); ++i)
        if (c.params.byIndex(i).text() == worn) return true;
    return false;
}

Value hasLook(const ConditionContext& c) {
    const LookData* look = c.card.cardData->getLook(c.card.value());
    const LookData worn = c.playerLook(true);
    // Each aspect of the card's look must match, while further ones on the player do not count. A
    // look without aspects passes.
    return look && std::ranges::all_of(look->lookAspects(), [&](const auto& aspect) {
               return aspect.value.equals(worn.getValue(aspect.key));
           });
}

// It may also choose the value with which the card starts.
Value checkEvents(const ConditionContext& c) {
    const bool stored = c.shellApi.gameEventManager()->check(c.first(), c.card.cardData->subType);
    // The outcome picks the parameter named "true" or "false", whose text, if valid, replaces the
    // card's value. The answer of the test stays the same either way.
    if (const std::string value = c.param(stored ? "true" : "false"); DataUtils::validString(value))
        c.card.cardData->value = value;
    return stored;
}

Value checkLanguage(const ConditionContext& c) {
    return DataUtils::getUint(c.first()) == c.shellApi.currentProfile()->preferredLanguage;
}

// --- Values

Value checkTribe(const ConditionContext& c) {
    if (const Ref<TribeData> tribe = TribeUtils::getTribeOfPlayer(c.shellApi)) return tribe->id;
    trace("Error :: CardGroup :: tribe value not found for player, being set to default");
    // The first tribe stands in, so that the condition has a value even for a player without one.
    return TribeUtils::getTribeDataByIndex(0)->id;
}

Value checkUserField(const ConditionContext& c) {
    const Value field =
        c.shellApi.getUserField(c.param("userField"), DataUtils::useString(c.param("island"), c.shellApi.island));
    // A list is given as its length, so a field with three entries yields 3.
    return field.kind() == Value::Kind::List ? Value(static_cast<int>(field.list().size())) : field;
}

struct ConditionType {
    std::string_view name;
    Value (*evaluate)(const ConditionContext&);
    // If false, the result is read as a flag into isTrue; if true, it is kept whole in value.
    bool givesValue = false;
};

constexpr ConditionType conditionTypes[] = {
    {ConditionalData::HAS_ABILITY, hasAbility},
    {ConditionalData::IN_ISLAND, [](const ConditionContext& c) -> Value { return c.first() == c.shellApi.island; }},
    {ConditionalData::IN_SCENE, inScene},
    {ConditionalData::HAS_PART, hasPart},
    {ConditionalData::HAS_LOOK, hasLook},
    {ConditionalData::CHECK_EVENTS, checkEvents},
    {ConditionalData::USED_ITEM,
     [](const ConditionContext& c) -> Value { return c.shellApi.checkItemUsedUp(c.first()); }},
    {ConditionalData::CHECK_IF_MOBILE, [](const ConditionContext&) -> Value { return PlatformUtils::onTouchDevice(); }},
    {ConditionalData::CHECK_LANGUAGE, checkLanguage},
    {ConditionalData::CHECK_TRIBE, checkTribe, true},
    {ConditionalData::CHECK_USER_FIELD, checkUserField, true},
    {ConditionalData::CHECK_GENDER,
     [](const ConditionContext& c) { return c.playerLook(true).getValue(SkinUtils::GENDER); }, true},
};

const ConditionType* findConditionType(std::string_view name) {
    const auto found = std::ranges::find(conditionTypes, name, &ConditionType::name);
    return found != std::end(conditionTypes) ? found : nullptr;
}

} // namespace

void determineConditionals(CardItem& card, ShellApi& shellApi) {
    for (ConditionalData& condition : card.cardData->conditionals) {
        const ConditionType* type = findConditionType(condition.type);
        // An unknown type leaves the condition's isTrue and value as they were.
        if (!type) continue;
        // A condition without parameters gets an empty list. The list is a temporary that lasts
        // until evaluate has returned, so a function must not keep a reference to it.
        const Value result = type->evaluate({card, shellApi, condition.paramList.value_or(ParamList())});
        if (type->givesValue) condition.value = result;
        else condition.isTrue = result.flag();
    }
}

bool isCardConditionType(std::string_view type) { return findConditionType(type); }

} // namespace game
