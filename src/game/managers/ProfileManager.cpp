/*
 * Restores the players and the global data from the long-term store, or else from backup files,
 * and writes them back after changes. Restoring waits for the memory manager and ends with an
 * active player: the last one to log in if still known, otherwise another or a new one. A change
 * only sets a flag and asks the store to flush; the values are serialised when the store signals
 * that it is writing. The bytes then go to both the store and the backup, unless they equal what
 * is stored.
 */
#include "game/managers/ProfileManager.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "engine/util/GUID.h"
#include "game/data/bundles/BundleData.h"
#include "game/managers/LongTermMemoryManager.h"
#include "platform/base/trace.h"
#include "platform/data/records.h"
#include "platform/files/places.h"

#include <algorithm>

namespace game {

namespace {
// The location of the backup that is used if the store is corrupt.
std::string backup(const std::string& name) { return "app-storage:/" + name; }

// Compares versions as decimal numbers: "1.3" is later than "1.2", while "1.2" itself is not.
bool isLaterVersion(const std::string& version) {
    return toNumber(version) > toNumber(ProfileManager::CURRENT_PROFILE_VERSION);
}

bool isGlobalData(const Value& value) { return value.as<GlobalData>(); }
bool isProfileMap(const Value& value) {
    const auto isProfile = [](const auto& entry) { return entry.value.template as<ProfileData>() != nullptr; };
    // There is always somebody who plays: an empty list is a damaged one, and must not replace the backup.
    return value.kind() == Value::Kind::Map && !value.map().empty() &&
           std::all_of(value.map().begin(), value.map().end(), isProfile);
}
} // namespace

// --- restoring

void ProfileManager::construct() {
    // Must come before restore(), since the stored values can hold objects of these classes.
    registerClasses<ProfileData, PlayerLook, TribeData, GlobalData, DLCContentData, DLCFileData, BundleData>();
    shellApi->managerAdded.add(this, &ProfileManager::restore);
    restore();
}

// Runs again whenever a manager is added, until the memory manager is there; then it stops
// listening, so the rest happens once.
void ProfileManager::restore() {
    memory_ = shellApi->getManager<LongTermMemoryManager>();
    if (!memory_) return;
    shellApi->managerAdded.remove(this, &ProfileManager::restore);
    memory_->store()->writing.add(this, &ProfileManager::serialiseChanges);

    globalData_ = fromValue<Ref<GlobalData>>(read("globalData", isGlobalData));
    if (!globalData_) globalData_ = make<GlobalData>();
    // Asked before read(), which may set a damaged backup aside, and before save(), which writes a
    // new one. On a first start there is no backup, so the empty list does not count as lost
    // players.
    const bool playedBefore = fileExists(backup("profiles"));
    profiles_ = fromValue<Map<Ref<ProfileData>>>(read("profiles", isProfileMap));
    playersLost_ = playedBefore && profiles_.empty();
    // Has to precede save(), which replaces the stored bytes that are to be kept.
    keepLaterProfiles();
    // The const access looks the login up without adding an empty entry for an unknown one.
    Ref<ProfileData> last = std::as_const(profiles_)[globalData_->lastLogin];
    if (!last && !profiles_.empty()) last = (profiles_.end() - 1)->value;
    if (last) activate(last);
    else create(std::string(defaultProfileId), true);
    save();
}

// Fields that a later version of the game has added are kept, but those that it has changed may be lost to this one. So
// its profiles are also kept as they are, until this version has saved them.
void ProfileManager::keepLaterProfiles() {
    const auto isLater = [](const auto& entry) { return isLaterVersion(entry.value->profileVersion); };
    const Bytes& stored = memory_->data("profiles").bytes();
    // These are the bytes that this version would write. If they equal the stored ones, nothing
    // would be lost and no copy is needed.
    Bytes own;
    store(toValue(profiles_), own);
    if (std::any_of(profiles_.begin(), profiles_.end(), isLater) && own != stored)
        LocalStore::writeBeside(backup("profiles.later"), stored, {});
}

// Falls back to the backup if the stored value is missing or damaged. Damaged files are kept for a later rescue.
Value ProfileManager::read(const std::string& name, bool (*isValid)(const Value&)) {
    if (const Value stored = restored(memory_->data(name).bytes()); isValid(stored)) return stored;
    // A value that was never stored is no sign of damage, so the store's file then stays where it
    // is.
    if (!memory_->data(name).none()) memory_->store()->setFileAside();
    const std::string path = nativePath(backup(name));
    // A missing backup is read as empty bytes and has to pass the same check as a damaged one.
    if (const Value stored = restored(readNativeFile(path).value_or(Bytes())); isValid(stored)) {
        trace("ProfileManager :: {} : restored from its backup", name);
        return stored;
    }
    setAside(path);
    return {};
}

// --- saving

void ProfileManager::save() {
    profilesChanged_ = true;
    saveGlobalData();
}

void ProfileManager::saveGlobalData() {
    globalDataChanged_ = true;
    // Without the memory manager the flag just stays set.
    if (memory_) memory_->store()->flush();
}

// Called by the store before it writes. Each flag is cleared as it is tested, so a later change
// marks its value again.
void ProfileManager::serialiseChanges() {
    if (std::exchange(profilesChanged_, false)) write("profiles", toValue(profiles_));
    if (std::exchange(globalDataChanged_, false)) write("globalData", globalData_);
}

void ProfileManager::write(const std::string& name, const Value& value) {
    Bytes bytes;
    store(value, bytes);
    // Unchanged bytes touch neither the store nor the backup, so save() may mark both values when
    // only one has changed.
    if (bytes == memory_->data(name).bytes()) return;
    // The store comes first because the backup then takes the bytes by move.
    memory_->save(name, bytes);
    LocalStore::writeBeside(backup(name), std::move(bytes), {this, [](bool& saved) {
                                                                 if (!saved)
                                                                     trace("ProfileManager :: save backup error");
                                                             }});
}

// --- players

// The only way to change the active profile.
void ProfileManager::activate(const Ref<ProfileData>& profile) {
    // Does not save, which is left to the callers. The signal comes last, so that its listeners
    // already find the new player active and with a GUID.
    active_ = profile;
    globalData_->lastLogin = profile->login;
    if (profile->guid.empty()) profile->guid = GUID::create();
    activated.dispatchInTurns(*profile);
}

Ref<ProfileData> ProfileManager::create(const std::string& login, bool makeActive) {
    auto profile = make<ProfileData>(login);
    add(profile, makeActive);
    save();
    return profile;
}

void ProfileManager::add(const Ref<ProfileData>& profile, bool makeActive) {
    Ref<ProfileData>& place = profiles_[profile->login];
    // Must be read before the entry is overwritten. If "default1" is active and a new object with
    // that login is added, the new one is activated even without makeActive; otherwise active()
    // would keep an object that is no longer in the map.
    const bool replacesActive = active_ && place == active_;
    place = profile;
    if (makeActive || replacesActive) activate(profile);
}

void ProfileManager::remove(ProfileData* profile) {
    // This reference keeps the profile alive while its entry, found by login, is erased.
    const Ref<ProfileData> removed = std::as_const(profiles_)[profile->login];
    if (!removed) return;
    profiles_.erase(profile->login);
    if (removed == active_) active_ = nullptr;
    save();
}

// With a login, the other profiles remain in memory and create() marks the whole map for writing,
// so they return to the cleared store.
void ProfileManager::clear(const std::string& login) {
    memory_->clear();
    if (login.empty()) profiles_.clear();
    create(login.empty() ? std::string(defaultProfileId) : login, true);
}

Ref<ProfileData> ProfileManager::getProfile(std::string_view login) const {
    const Ref<ProfileData>* found = profiles_.find(login);
    if (!found) trace("ProfileManager :: ProfileData does not exist.");
    return found ? *found : nullptr;
}

void ProfileManager::setActiveLogin(std::string_view login) {
    const Ref<ProfileData> profile = std::as_const(profiles_)[login];
    if (!profile) return;
    // Upgraded first, so that the listeners of the activated signal see the fields in their new
    // places.
    upgradeProfile(*profile);
    activate(profile);
    save();
}

void ProfileManager::updateLogin(const std::string& from, const std::string& to) {
    const Ref<ProfileData> profile = std::as_const(profiles_)[from];
    if (from == to || !profile) return;
    if (profiles_.has(to)) return trace("ProfileManager :: updateLogin : the new login belongs to another profile");
    // The map's key, the profile's login and lastLogin must agree, or the next start would not
    // find this player by lastLogin.
    profiles_.erase(from);
    profiles_[to] = profile;
    profile->login = to;
    if (profile == active_) globalData_->lastLogin = to;
    save();
}

void ProfileManager::upgradeProfile(ProfileData& profile) {
    ValueMap& fields = profile.userFields;
    const auto move = [&](const char* island, std::initializer_list<const char*> ids) {
        for (const char* id : ids)
            if (const Value* plain = std::as_const(fields).find(id)) {
                // Copied first, because adding the island's entry to the same map may move the
                // value that the pointer refers to.
                const Value value = *plain;
                fields[island][id] = value;
                fields.erase(id);
            }
    };
    // The steps run in sequence: an empty version or "0" has its fields moved under their islands
    // and becomes "1.1", then its bundles are reduced to their ids, and it ends as "1.2".
    std::string& version = profile.profileVersion;
    if (version.empty() || version == "0") {
        move("quorvenpolis", {"TribalNpcs", "TribalRanks", "last_quorvenpolis_match"});
        move("germPatrol", {"damage", "gunLevel", "activeWeapon"});
        version = "1.1";
    }
    if (version == "1.1")
        for (Value& bundle : profile.bundlesOwned)
            bundle = bundle.object() ? DataUtils::getProp(bundle, "id").text() : bundle.text();
    // A later version such as "1.3" keeps its number, by which keepLaterProfiles() recognises it.
    if (!isLaterVersion(version)) version = CURRENT_PROFILE_VERSION;
}

} // namespace game
