/*
 * Registers the profile as a record, gives access to its user fields, turns progress into JSON and
 * copies server responses into the profile. The four extract methods write separate sets of
 * fields, so they do not depend on each other's order. The user fields of all islands share one
 * map with the global ones, which the getter, setter, reset and JSON export rely on.
 */
#include "game/data/profile/ProfileData.h"

#include "app/LanguageCode.h"
#include "engine/util/DataUtils.h"
#include "platform/data/json.h"
#include "platform/data/records.h"

#include <fmt/ranges.h>

namespace game {

void describe(ClassOf<ProfileData>& c) {
    using P = ProfileData;
    // The stored name ends in "Profile", unlike the class name. It is part of the storage format,
    // so renaming the class must not change it.
    c.named("game.data.profile.ProfileData").kind(Kind::Record).storedAs("game.data.profile.Profile");
    c.field("profileVersion", &P::profileVersion).field("login", &P::login).field("guid", &P::guid);
    c.field("isGuest", &P::isGuest).field("profileComplete", &P::profileComplete);
    c.field("avatarFirstName", &P::avatarFirstName).field("avatarLastName", &P::avatarLastName);
    c.field("age", &P::age).field("gender", &P::gender);
    c.field("look", &P::look).field("lookVersionID", &P::lookVersionID).field("closetLooks", &P::closetLooks);
    c.field("coveredParts", &P::coveredParts);
    c.field("specialAbilityDatas", &P::specialAbilityDatas).field("tribeData", &P::tribeData);
    c.field("musicVolume", &P::musicVolume).field("ambientVolume", &P::ambientVolume);
    c.field("effectsVolume", &P::effectsVolume).field("dialogSpeed", &P::dialogSpeed);
    c.field("qualityOverride", &P::qualityOverride).field("preferredLanguage", &P::preferredLanguage);
    c.field("island", &P::island).field("scene", &P::scene);
    c.field("lastX", &P::lastX).field("lastY", &P::lastY).field("lastDirection", &P::lastDirection);
    c.field("lastScene", &P::lastScene);
    c.field("events", &P::events).field("items", &P::items).field("photos", &P::photos);
    c.field("islandCompletes", &P::islandCompletes).field("userFields", &P::userFields);
    c.field("onServer", &P::onServer).field("unknownFields", &P::unknownFields);
    c.field("inventoryType", &P::inventoryType).field("inventorySubType", &P::inventorySubType);
    c.field("newInventoryCard", &P::newInventoryCard);
    c.field("coins", &P::coins).field("bundlesOwned", &P::bundlesOwned).field("dbid", &P::dbid);
    c.field("dlc", &P::dlc).field("campaigns", &P::campaigns);
    storeDirectly(classOf<P>, "events", &P::events);
    storeDirectly(classOf<P>, "items", &P::items);
}

// With the island "ice", the id "x" is read from userFields["ice"]["x"]; without an island, from
// userFields["x"].
const Value& ProfileData::getUserField(std::string_view id, std::string_view island) const {
    return DataUtils::validString(island) ? userFields[island][id] : userFields[id];
}

// Writes to the place that getUserField reads. A global id must not equal an island's name, or the
// value would replace that island's whole map.
void ProfileData::setUserField(std::string_view id, Value value, std::string_view island) {
    (DataUtils::validString(island) ? userFields[island][id] : userFields[id]) = std::move(value);
}

void ProfileData::resetUserFieldsForIsland(std::string_view island) {
    // The entry is emptied rather than removed, so getJSONForIsland still includes "userFields"
    // for this island. An island without an entry does not gain one.
    if (Value* fields = userFields.find(island)) *fields = ValueMap();
}

// A key is written only if the island has an entry for it, so a list that is present but empty
// differs from one that is absent.
std::string ProfileData::getJSONForIsland(std::string_view island) const {
    ValueMap state;
    // The server merges states, so only an empty list takes the last name away.
    if (events.has(island)) state["events"] = toValue(events[island]);
    if (items.has(island)) state["items"] = toValue(items[island]);
    if (userFields.has(island)) state["userFields"] = userFields[island];
    return toJson(state);
}

void ProfileData::extractUserInfo(const ValueMap& response) {
    login = response["username"].text();
    const std::string name = response["fullname"].text();
    // The name is split at the first blank: "Red Quick Fox" gives "Red" and "Quick Fox". A name
    // without a blank becomes the last name and leaves the first name empty.
    const size_t blank = name.find(' ');
    avatarFirstName = blank == name.npos ? "" : name.substr(0, blank);
    avatarLastName = blank == name.npos ? name : name.substr(blank + 1);
    // Any value other than "BOY", even a missing one, gives "female". The language below works the
    // same way, with NUMBER_EN as the fallback.
    gender = response["gender"] == Value("BOY") ? "male" : "female";
    coins = toInt(response["coins"].number());
    preferredLanguage = response["language"] == Value("en-GB") ? LanguageCode::NUMBER_BR : LanguageCode::NUMBER_EN;
}

void ProfileData::extractPlayerLook(ValueMap response) {
    // The gender may arrive as the word "male" or as PlayerLook's own constant. It is rewritten to
    // the constant before the response becomes JSON for instanceFromJSON, which is why the
    // response is taken by value.
    const bool male = response["gender"] == Value("male") || response["gender"] == Value(PlayerLook::MALE);
    response["gender"] = male ? PlayerLook::MALE : PlayerLook::FEMALE;
    look = PlayerLook::instanceFromJSON(toJson(response));
    lookVersionID = response["etag"].text();
    profileComplete = true;
}

// The island is not set here, so a caller that switches islands has to set it separately.
void ProfileData::extractPlayerInfo(const ValueMap& response) {
    scene = response["scene_name"].text();
    lastX = response["x"].number();
    lastY = response["y"].number();
    lastDirection = response["direction"].text();
}

// The fallbacks equal the defaults in the class, so a preference that is missing from the response
// is reset, not kept. The ambient volume is left as it was.
void ProfileData::extractPlayerPrefs(const ValueMap& response) {
    musicVolume = DataUtils::useNumber(response["musicVolume"], 0.5);
    effectsVolume = DataUtils::useNumber(response["effectsVolume"], 0.5);
    dialogSpeed = DataUtils::useNumber(response["dialogSpeed"], 1);
    qualityOverride = DataUtils::useNumber(response["qualityLevel"], 60);
}

std::string ProfileData::toString() const {
    std::string text = fmt::format("[ProfileData v{}\n", profileVersion);
    const auto add = [&](const char* title, const Map<Names>& lists) {
        text += fmt::format("\t{}\n", title);
        for (const auto& [island, names] : lists) text += fmt::format("\t\t{}\t{}\n", island, fmt::join(names, ","));
    };
    add("events", events);
    add("items", items);
    add("photos", photos);
    // The login is cleared on a copy because this profile still needs it as its key.
    const auto shown = make<ProfileData>(*this);
    shown->login.clear(); // The login must not reach a log.
    return text + toJson(shown, {.tabs = true}) + "]\n";
}

} // namespace game
