// The part of the facade that serves the player's progress and settings.

#include "app/AppConfig.h"
#include "app/LanguageCode.h"
#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/abilities/SpecialAbilityManager.h"
#include "game/data/TrackingEvents.h"
#include "game/data/character/LookConverter.h"
#include "game/items/ItemGroup.h"
#include "game/items/PhotoGroup.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ItemManager.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/PhotoManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/SceneManager.h"
#include "game/managers/ServerProgress.h"
#include "game/managers/TextManager.h"
#include "game/proxy/ILegacyDataManager.h"
#include "game/proxy/IslandProgress.h"
#include "game/scene/Scene.h"
#include "game/util/CharUtils.h"
#include "game/util/SceneUtil.h"
#include "game/util/SkinUtils.h"
#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

#include <array>
#include <cmath>

namespace engine {

using namespace game;

// Serves the player's events, items, user fields, photos, looks and settings by forwarding to the
// registered managers and the active profile, then passing many of the changes on to a server. A
// change is applied locally before its request is sent, and several requests are built before the
// change so that they keep the island that was current at the start. Events, items and photos fall
// back to the visible scene's island through islandOrCurrent(), while user fields and
// resetIslandData() take the island exactly as given. Managers are looked up on every call, and
// where the result is used without a null test, that manager has to be registered first.
Ref<LongTermMemoryManager> ShellApi::longTermMemoryManager() const { return getManager<LongTermMemoryManager>(); }
Ref<ProfileManager> ShellApi::profileManager() const { return getManager<ProfileManager>(); }
Ref<GameEventManager> ShellApi::gameEventManager() const { return getManager<GameEventManager>(); }
Ref<ItemManager> ShellApi::itemManager() const { return getManager<ItemManager>(); }
Ref<SpecialAbilityManager> ShellApi::specialAbilityManager() const { return getManager<SpecialAbilityManager>(); }
Ref<LanguageManager> ShellApi::languageManager() const { return getManager<LanguageManager>(); }
Ref<TextManager> ShellApi::textManager() const { return getManager<TextManager>(); }
Ref<ProfileData> ShellApi::currentProfile() const {
    const Ref<ProfileManager> players = profileManager();
    return players ? players->active() : nullptr;
}

void ShellApi::saveGame() {
    profileManager()->save();
    // The icon needs a scene to appear in, and it is left out while the store reports that it is
    // failing, so the player is not shown a save that did not succeed.
    if (currentScene() && !longTermMemoryManager()->store()->failing()) SceneUtil::createSaveIcon(currentScene());
}

// --- events

// Returns a copy, because a listener may change the island during the call.
std::string ShellApi::islandOrCurrent(const std::string& island) const {
    if (DataUtils::validString(island)) return island;
    // While the player travels from island "a" to "b", island may already be "b" although the
    // scene of "a" is still visible. islandLeft is then "a" and wins, so progress made in the old
    // scene is booked on the old island.
    return islandLeft.empty() ? this->island : islandLeft;
}

ShellApi::EventSignal& ShellApi::eventTriggered() const { return gameEventManager()->eventTriggered; }

void ShellApi::setupEventTrigger(EventListener listener) {
    // The list is a copy taken before the replay, so events that the listener itself stores
    // meanwhile are not added to the replay. With "a" and "b" stored, the listener receives
    // "default", "a", "b".
    std::vector<std::string> events = getEvents();
    events.insert(events.begin(), "default");
    for (const std::string& event : events) runTurn([&] { listener(event, true, true, ""); });
    // Joining the signal comes last, so the listener is not yet subscribed while it handles the
    // replayed events.
    eventTriggered().add(std::move(listener));
}

bool ShellApi::checkEvent(const std::string& event, const std::string& island) const {
    return gameEventManager()->check(event, islandOrCurrent(island));
}
std::vector<std::string> ShellApi::getEvents(const std::string& island) const {
    return gameEventManager()->getEvents(islandOrCurrent(island));
}
bool ShellApi::completeEvent(const std::string& event, const std::string& island) {
    const bool isNew = gameEventManager()->complete(event, islandOrCurrent(island));
    // A repeated event stops here with false, so it is neither tracked nor sent again. A new one
    // returns true even when external storage is off.
    if (!isNew || !AppConfig::storeToExternal) return isNew;
    track(TrackingEvents::COMPLETE_EVENT, {.choice = event});
    ServerProgress::store(*this, DataStoreRequest::eventsCompletedStorageRequest({event}, islandOrCurrent(island)));
    return true;
}
void ShellApi::triggerEvent(const std::string& event, bool save, bool makeCurrent, const std::string& island) {
    // Both the island and the request are fixed before trigger() runs, because a listener may
    // change the island. Resolving it afterwards could store the event under the wrong one.
    const std::string place = islandOrCurrent(island);
    const DataStoreRequest request = DataStoreRequest::eventsCompletedStorageRequest({event}, place);
    // The server hears of the event only if trigger() returns true and the caller asked to save;
    // the manager is called in either case.
    if (gameEventManager()->trigger(event, place, save, makeCurrent) && save) ServerProgress::store(*this, request);
}
void ShellApi::removeEvent(const std::string& event, const std::string& island, bool refresh) {
    const std::string place = islandOrCurrent(island);
    const DataStoreRequest request = DataStoreRequest::eventsDeletedStorageRequest({event}, place);
    if (gameEventManager()->remove(event, place, refresh)) ServerProgress::store(*this, request);
}

// --- items

bool ShellApi::getItem(const std::string& item, const std::string& set, bool show) {
    return itemManager()->getItem(item, islandOrCurrent(set), show);
}
Done ShellApi::showItem(const std::string& item, const std::string& set) {
    const Ref<game::Scene> scene = currentScene();
    // With no scene or no overlay to hold the card, the result is already complete, so a caller
    // that waits for the card to close carries on instead of hanging.
    if (!scene || !scene->overlayContainer) return Done::already();
    const std::string place = islandOrCurrent(set);
    // Cards of the "store" set are addressed with a prefix: item "12" is shown as "item12". Other
    // sets use the item's name unchanged.
    return game::ItemGroup::of(*scene)->showItem(place == "store" ? "item" + item : item, place);
}
void ShellApi::removeItem(const std::string& item, const std::string& set) {
    const DataStoreRequest request = DataStoreRequest::itemRemovedStorageRequest(item, islandOrCurrent(set));
    if (!itemManager()->remove(item, islandOrCurrent(set))) return;
    // Only the "hasItem_" event goes; "gotItem_" stays as the record that the item was once
    // received. This is what lets checkItemUsedUp() return true afterwards. The event's own
    // deletion request is sent before the item's.
    removeEvent("hasItem_" + item, set);
    ServerProgress::store(*this, request);
}
bool ShellApi::checkHasItem(const std::string& item, const std::string& set) const {
    return itemManager()->checkHas(item, islandOrCurrent(set));
}
bool ShellApi::checkItemEvent(const std::string& item, bool has, const std::string& set) const {
    return checkEvent((has ? "hasItem_" : "gotItem_") + item, set);
}
bool ShellApi::checkItemUsedUp(const std::string& item, const std::string& set) const {
    return checkItemEvent(item, false, set) && !checkItemEvent(item, true, set);
}
CardSet ShellApi::getCardSet(const std::string& set) const { return itemManager()->getSet(islandOrCurrent(set)); }

// --- user fields

Value ShellApi::getUserField(const std::string& field, const std::string& island) const {
    const Ref<ProfileData> player = currentProfile();
    if (!player) return {};
    const Ref<ILegacyDataManager> legacy = ServerProgress::legacyStore(*this);
    // The profile is asked first, and the legacy store only for a null value. What it finds is
    // copied into the profile and saved, so this getter can write, and the next call is answered
    // locally. The legacy lookup uses the field name alone, without the island.
    if (legacy && DataUtils::isNull(player->getUserField(field, island)))
        if (const Value value = legacy->getUserField(field); !DataUtils::isNull(value)) {
            player->setUserField(field, value, island);
            profileManager()->save();
        }
    return player->getUserField(field, island);
}
Value ShellApi::getUserFields(const std::vector<std::string>& fields, const std::string& island) const {
    if (!currentProfile()) return {};
    ValueMap values;
    for (const std::string& field : fields) {
        values[field] = currentProfile()->getUserField(field, island);
        // The first missing field ends the loop. For fields a, b, c with b missing, a is read,
        // then the legacy store is asked for all three, and its answer replaces what was gathered;
        // c is never read from the profile. An empty field list returns an empty map.
        if (!values[field].none()) continue;
        trace("ShellApi : getUserFields : there is no {}", field);
        const Ref<ILegacyDataManager> legacy = ServerProgress::legacyStore(*this);
        const Value found = legacy ? legacy->getUserFields(fields) : Value();
        // Overwrites the profile's values for every returned field, including those that the
        // profile already had.
        for (const auto& [id, value] : found.map()) currentProfile()->setUserField(id, value, island);
        if (!found.none()) profileManager()->save();
        return found;
    }
    return values;
}
void ShellApi::setUserField(const std::string& field, const Value& value, const std::string& island,
                            UserFieldOptions options) {
    trace("ShellApi : setUserField : {} : {} : {}", field, value.text(), island);
    currentProfile()->setUserField(field, value, island);
    if (options.save) saveGame();
    // When nothing is sent, the callback still runs, synchronously and with an empty response, so
    // callers can rely on it to continue. The profile has been changed by then.
    if (!options.toServer || !ServerProgress::enabled(*this)) {
        if (options.stored) options.stored(MoxResponse());
        return;
    }
    if (const Ref<ILegacyDataManager> legacy = ServerProgress::legacyStore(*this)) legacy->setUserField(field, value);
    ServerProgress::store(*this, DataStoreRequest::userFieldStorageRequest(field, value, island),
                          std::move(options.stored));
}

// --- photos

Ref<PhotoManager> ShellApi::photoManager() const { return getManager<PhotoManager>(); }
static Ref<PhotoGroup> photoGroupOf(const Scene* scene, Callback<>& done) {
    const Ref<PhotoGroup> photos = scene ? scene->getGroup<PhotoGroup>(PhotoGroup::GROUP_ID) : nullptr;
    // Takes over the callback only if there is no photo group, and defers it so that it does not
    // run inside the caller. The callers' `photos &&` then skips the use of the moved-from
    // callback. If a group exists, done is left untouched for it.
    if (!photos && done) later(std::move(done));
    return photos;
}

bool ShellApi::takePhoto(const std::string& photo, Callback<> done) {
    const Ref<PhotoGroup> photos = photoGroupOf(currentScene(), done);
    return photos && photos->takePhoto(photo, std::move(done));
}

bool ShellApi::takePhotoByEvent(const std::string& event, Callback<> done) {
    const Ref<PhotoGroup> photos = photoGroupOf(currentScene(), done);
    return photos && photos->takePhotoByEvent(event, std::move(done));
}

void ShellApi::removePhoto(const std::string& photo, const std::string& island) {
    if (const Ref<PhotoManager> photos = photoManager()) photos->remove(photo, islandOrCurrent(island));
}

// --- looks

void ShellApi::saveLook(const LookData& look, ResponseCallback stored) {
    // The profile is updated and saved before any server is contacted, so the look is kept locally
    // whatever becomes of the requests.
    currentProfile()->look = LookConverter::playerLookFromLookData(look);
    profileManager()->save();
    trace("ShellApi : saveLook : look saved.");
    if (const Ref<ILegacyDataManager> legacy = ServerProgress::legacyStore(*this)) legacy->savePlayerLook(look);
    if (ServerProgress::enabled(*this)) {
        // The leg colour is read from the player entity, not from the look. Without a player it is
        // notGiven, a NaN, which is sent as an empty value.
        const double legColor = player ? CharUtils::getPartColor(player, CharUtils::LEG_FRONT) : notGiven;
        siteProxy()->store(DataStoreRequest::playerLookStorageRequest(look, currentProfile()->specialAbilityDatas,
                                                                      std::isnan(legColor) ? Value() : legColor),
                           std::move(stored));
    }
    // Runs with or without a server, and last, so listeners find the new look already in the
    // profile.
    profileManager()->onLookSaved.dispatch(look);
}
void ShellApi::saveLook(Entity* character, ResponseCallback stored) {
    // Whichever character the look is read from, it is written to the active player's profile. If
    // no look can be read, nothing is saved and stored does not run.
    if (const auto look = SkinUtils::getLook(character ? character : player.get())) saveLook(*look, std::move(stored));
    else trace("Warning :: ShellApi : saveLook : LookData is null and cannot be saved.");
}
bool ShellApi::saveLookToCloset(const LookData& look, ResponseCallback stored) {
    // In a browser the profile's closet is left alone and true is returned without waiting for the
    // server's answer, so the size limit below does not apply.
    if (PlatformUtils::inBrowser()) {
        ServerProgress::store(*this, DataStoreRequest::closetLookStorageRequest(look), std::move(stored));
        return true;
    }
    // Has to be a reference: the insertion below must change the profile's own list, which
    // saveGame() then saves. New looks go to the front, so the list runs from newest to oldest.
    auto& closet = currentProfile()->closetLooks;
    if (closet.size() >= ProfileManager::MAX_CLOSET_LOOKS) return false;
    closet.insert(closet.begin(), LookConverter::playerLookFromLookData(look));
    saveGame();
    return true;
}

// --- resetting

void ShellApi::resetData(const std::string& login) { profileManager()->clear(login); }

void ShellApi::resetIslandData(const std::string& island) {
    gameEventManager()->reset(island);
    itemManager()->reset(island);
    const Ref<ProfileData> player = currentProfile();
    // Read before the fields are reset, because the counter is itself a user field of the island.
    // It is written back one higher, so an island restarted 2 times holds 3 afterwards.
    const double restarts = IslandProgress::of(*player, island).restarts();
    player->resetUserFieldsForIsland(island);
    player->setUserField(IslandProgress::RESTARTS, restarts + 1, island);
    player->lastScene.erase(island);
    profileManager()->save();
}

// --- settings

namespace {
// Profiles store the position in this list, so reordering or removing entries would change the
// language of existing players. Add new ones at the end; the first entry is also the fallback.
constexpr std::array languages = {LanguageCode::LANGUAGE_EN, LanguageCode::LANGUAGE_FR, LanguageCode::LANGUAGE_ES,
                                  LanguageCode::LANGUAGE_PT, LanguageCode::LANGUAGE_BR}; // Indexed by language id.
}

std::string ShellApi::preferredLanguage() const {
    const Ref<ProfileData> player = currentProfile();
    // Without a profile, or with a stored id of 5 or more, index 0 is used, which gives
    // LANGUAGE_EN.
    return std::string(
        languages[player && player->preferredLanguage < languages.size() ? player->preferredLanguage : 0]);
}

void ShellApi::setPreferredLanguage(std::string_view language) {
    const auto found = std::ranges::find(languages, language);
    // An unlisted code leaves the current language as it is. A listed one is stored as its
    // position, for example 2 for LANGUAGE_ES.
    if (found == languages.end()) return;
    currentProfile()->preferredLanguage = static_cast<uint32_t>(found - languages.begin());
    if (const Ref<LanguageManager> texts = languageManager()) texts->followPlayer();
}

void ShellApi::setGeneralSettings(double music, double effects, double dialogSpeed, double quality) {
    // NaN marks an omitted argument, so 0 is a real setting: passing only music = 0 sets that
    // volume to 0 and keeps the other three.
    const auto take = [](double& setting, double given) {
        if (!std::isnan(given)) setting = given;
    };
    const Ref<ProfileData> player = currentProfile();
    take(player->musicVolume, music);
    take(player->effectsVolume, effects);
    take(player->dialogSpeed, dialogSpeed);
    take(player->qualityOverride, quality);
    // The request carries the full set of settings, changed or not, plus the language id. A
    // quality override that was never given is NaN in the profile and is sent as -1.
    ServerProgress::store(*this, DataStoreRequest::settingsStorageRequest(
                                     player->musicVolume, player->effectsVolume, player->dialogSpeed,
                                     std::isnan(player->qualityOverride) ? -1 : player->qualityOverride,
                                     static_cast<int>(player->preferredLanguage)));
    profileManager()->save();
}

// --- pausing

void ShellApi::pause() {
    // Needs a current scene, so it must not be called between two scenes; the same holds for
    // unpause(). The flag changes after the scene has been told, and togglePause() relies on it to
    // pick the next call.
    sceneManager()->currentScene()->pause();
    paused = true;
}
void ShellApi::unpause() {
    sceneManager()->currentScene()->unpause();
    paused = false;
}

} // namespace engine
