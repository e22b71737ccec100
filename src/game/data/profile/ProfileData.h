#pragma once
#include "game/data/character/PlayerLook.h"
#include "game/data/profile/TribeData.h"
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <string>
#include <vector>

namespace game {

// One player: settings, avatar, and the way through the islands. "" and not-a-number stand for what is not known.
class ProfileData : public Object {
public:
    explicit ProfileData(std::string login = "") : login(std::move(login)) {}
    using Names = std::vector<std::string>;

    std::string profileVersion = "1.2";
    std::string login;            // its key among the profiles
    std::string guid;             // by which other players' devices know it
    bool isGuest = false;         // has no account on the server
    bool profileComplete = false; // the avatar is finished

    // --- the avatar
    std::string avatarFirstName, avatarLastName;
    double age = 6;
    std::string gender; // "male", "female"
    Ref<PlayerLook> look;
    std::string lookVersionID; // the server's
    std::vector<Ref<PlayerLook>> closetLooks;
    std::vector<Xml> specialAbilityDatas;
    Ref<TribeData> tribeData;
    std::string avatarName() const { return avatarFirstName + ' ' + avatarLastName; }
    double schoolGrade() const { return age - 5; }

    // --- settings
    double musicVolume = 0.5, ambientVolume = 0.5, effectsVolume = 0.5;
    double dialogSpeed = 1;
    double qualityOverride = 60;
    uint32_t preferredLanguage = 0; // app/LanguageCode.h

    // --- where the player was last
    std::string island, scene;
    double lastX = notGiven, lastY = notGiven;
    std::string lastDirection;  // "left", "right"
    Map<std::string> lastScene; // by island

    // --- progress, by island, in the order in which it was made. Items have sets of other names too: "store", "games".
    Map<Names> events, items, photos;
    Map<double> islandCompletes; // how often, says the server
    ValueMap userFields;         // plain ones by id; those of an island are a map under its name

    std::string inventoryType, inventorySubType;
    bool newInventoryCard = false;

    int coins = 0;
    Value::List bundlesOwned; // ids
    Value dlc;
    Value::List campaigns;

    // Of the older server; in memory only.
    std::string pass_hash;
    double dbid = notGiven;

    // An island's field is never looked for among the plain ones.
    const Value& getUserField(std::string_view id, std::string_view island = "") const;
    void setUserField(std::string_view id, Value, std::string_view island = "");
    void resetUserFieldsForIsland(std::string_view island);

    std::string getJSONForIsland(std::string_view island) const; // its events, items and user fields

    // From the answers of servers.
    void extractUserInfo(const ValueMap& answer);
    void extractPlayerLook(ValueMap answer);
    void extractPlayerInfo(const ValueMap& answer);
    void extractPlayerPrefs(const ValueMap& answer);

    std::string toString() const; // all of it but the login
};
void describe(ClassOf<ProfileData>&);

} // namespace game
