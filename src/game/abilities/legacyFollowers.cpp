/*
 * Mirrors two kinds of follower into the local store that the legacy game reads. An ability's id
 * decides its kind, and an empty kind means that nothing is written. Adding and removing share one
 * function, which takes out the old entries of the kind and then appends a new one if there is a
 * parameter.
 */
#include "game/abilities/legacyFollowers.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/util/PlatformUtils.h"
#include "game/abilities/SpecialAbilityData.h"
#include "game/data/ProxyUtils.h"
#include "platform/data/numbers.h"
#include "platform/files/LocalStore.h"

namespace game {

namespace {

constexpr std::string_view petKind = "followed", characterKind = "moxFollowed";

// Returns what the legacy game calls the ability, or "" if it is not mirrored.
std::string_view legacyKindOf(const SpecialAbilityData& ability) {
    // Needs both external storage and a browser. The id must match exactly: "Follower" gives
    // "followed", and other ids give "".
    if (!app::AppConfig::storeToExternal || !PlatformUtils::inBrowser()) return "";
    return ability.id == "Follower" ? petKind : ability.id == "Mox Follower" ? characterKind : "";
}

// The store holds two parallel lists: the kinds, and for each a list of parameters. None as the parameter only removes.
void replaceLegacyEntries(ShellApi& shellApi, std::string_view kind, const Value& parameter) {
    const Ref<LocalStore> store = ProxyUtils::as2lso();
    // These are local copies; the store sees the changes when both lists are moved back below.
    Value::List kinds = store->values["specialAbility"].list(),
                parameters = store->values["specialAbilityParams"].list();
    // Entries belong together by index, so both lists need the same length before any is erased.
    // Three kinds with two parameters get an empty third parameter.
    parameters.resize(kinds.size());
    // Walks backwards, so that erasing an entry does not shift those still to be checked. The
    // index is signed because the loop ends at -1, also for an empty list.
    for (ptrdiff_t i = std::ssize(kinds) - 1; i >= 0; --i) {
        if (kinds[static_cast<size_t>(i)].text() != kind) continue;
        kinds.erase(kinds.begin() + i);
        parameters.erase(parameters.begin() + i);
    }
    if (!parameter.none()) {
        kinds.emplace_back(kind);
        // Each parameter entry is itself a list, here with a single value.
        parameters.emplace_back(Value::List(1, parameter));
    }
    store->values["specialAbility"] = std::move(kinds);
    store->values["specialAbilityParams"] = std::move(parameters);
    store->flush();
    shellApi.saveLook();
}

} // namespace

void addLegacyFollower(ShellApi& shellApi, const SpecialAbilityData& ability) {
    const std::string_view kind = legacyKindOf(ability);
    const Value& number = ability.params.byId("num");
    if (kind == characterKind) replaceLegacyEntries(shellApi, kind, ability.getInitParam("look"));
    // Without a "num" parameter the value is none, so older entries of the kind are removed and no
    // new one is added.
    if (kind == petKind) replaceLegacyEntries(shellApi, kind, number.none() ? Value() : toInt(number.number()));
}

// The empty value asks for removal alone. Without the test of the kind, removing an unrelated
// ability would still rewrite and flush the store.
void removeLegacyFollower(ShellApi& shellApi, const SpecialAbilityData& ability) {
    if (const std::string_view kind = legacyKindOf(ability); !kind.empty()) replaceLegacyEntries(shellApi, kind, {});
}

} // namespace game
