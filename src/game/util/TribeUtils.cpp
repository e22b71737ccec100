/*
 * Looks tribes up in a fixed table and keeps the player's tribe in both the profile and a user
 * field. Lookups by id end in the lookup by index, which makes a new TribeData each time, so two
 * results for one tribe are different objects. For the player, the profile comes first, and the
 * user field counts only while the profile has no tribe.
 */
#include "game/util/TribeUtils.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/components/character/Profile.h"
#include "game/data/profile/ProfileData.h"
#include "platform/base/trace.h"

namespace game::TribeUtils {

namespace {

struct Tribe {
    std::string_view id, name;
    std::string_view jersey = {};
};
// The position of a row is the tribe's index, and the user field holds that index plus 4001, so a
// new order would give stored players another tribe.
constexpr Tribe tribes[tribeTotal] = {
    {SQUID, "Squid"}, {WILDFIRE, "Wildfire"}, {YELLOW, "Yellow", "yellowj"},       {PATH, "Path"},
    {FLAGS, "Flags"}, {NIGHT, "Night"},       {SERAPHIM, "Seraphim", "seraphins"}, {NANOBOTS, "Nanobots"}};

} // namespace

Ref<TribeData> getTribeDataByIndex(int index) {
    // 4003 becomes 2, Yellow. 4000 becomes -1 and 4009 becomes 8, which the range check turns
    // away.
    if (index >= 4000) index = convertId(index);
    if (index < 0 || index >= tribeTotal) return nullptr;
    const Tribe& tribe = tribes[index];
    return make<TribeData>(index, std::string(tribe.id), std::string(tribe.name), tribe.jersey);
}

Ref<TribeData> getTribeDataById(std::string_view id) {
    for (int index = 0; index < tribeTotal; ++index)
        if (tribes[index].id == id) return getTribeDataByIndex(index);
    trace("TribeUtils :: getTribeDataById : invalid tribe id : {}", id);
    return nullptr;
}

Ref<TribeData> getTribeByEntity(const Ref<Entity>& character) {
    const Ref<Profile> profile = character->get<Profile>();
    return profile && profile->profileData ? profile->profileData->tribeData : nullptr;
}

Ref<TribeData> getTribeOfPlayer(ShellApi& shellApi) {
    // This refers to the profile's own field, so the assignment below fills in the profile.
    Ref<TribeData>& tribe = shellApi.currentProfile()->tribeData;
    if (const Value stored = shellApi.getUserField(TRIBE_FIELD); !tribe && DataUtils::isValidStringOrNumber(stored))
        tribe = getTribeDataByIndex(toInt(stored.number()));
    return tribe;
}

Done setPlayerTribe(std::string_view tribeId, ShellApi& shellApi, bool toServer) {
    const Ref<TribeData> tribe = getTribeDataById(tribeId);
    if (!tribe) {
        trace("TribeUtils :: setPlayerTribe : no TribeData found for tribeId: {}", tribeId);
        return Done::already();
    }
    trace("TribeUtils :: setPlayerTribe : setting to tribeData: {}", tribe->name);
    // The profile changes at once; only the returned Done waits for the user field.
    shellApi.currentProfile()->tribeData = tribe;
    const Done stored;
    const auto finish = [](const MoxResponse&, const Done& done) { done.finish(); };
    shellApi.setUserField(TRIBE_FIELD, convertId(tribe->index, false), "",
                          {.toServer = toServer, .stored = {&shellApi, finish, stored}});
    return stored;
}

} // namespace game::TribeUtils
