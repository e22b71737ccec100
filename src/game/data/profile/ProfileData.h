#pragma once
#include "game/data/character/PlayerLook.h"
#include "game/data/profile/TribeData.h"
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <string>
#include <vector>

namespace game {

// One player's settings, avatar and progress. Unknown values are "" or NaN.
class ProfileData : public Object {
public:
    explicit ProfileData(std::string login = "") : login(std::move(login)) {}
    using Names = std::vector<std::string>;

    std::string profileVersion = "1.2";
    std::string login;            // The key among the profiles.
    std::string guid;             // Identifies the player in multiplayer.
    bool isGuest = false;         // A guest has no account on the server.
    bool profileComplete = false; // Whether the avatar is finished.

    // --- Avatar
    std::string avatarFirstName, avatarLastName;
    double age = 6;
    std::string gender; // "male", "female"
    Ref<PlayerLook> look;
    std::string lookVersionID; // The server's version tag for the look.
    std::vector<Ref<PlayerLook>> closetLooks;
    ValueMap coveredParts; // By aspect: the "own" part of the look that a card's part, the "cover", has replaced.
    std::vector<Xml> specialAbilityDatas;
    Ref<TribeData> tribeData;
    std::string avatarName() const { return avatarFirstName + ' ' + avatarLastName; }
    double schoolGrade() const { return age - 5; }

    // --- Settings
    double musicVolume = 0.5, ambientVolume = 0.5, effectsVolume = 0.5;
    double dialogSpeed = 1;
    double qualityOverride = 60;
    uint32_t preferredLanguage = 0; // See app/LanguageCode.h.

    // --- Last position
    std::string island, scene;
    double lastX = notGiven, lastY = notGiven;
    std::string lastDirection;  // "left", "right"
    Map<std::string> lastScene; // By island.

    // --- Progress by island, oldest first. Items also have sets that are not islands, such as "store" and "games".
    Map<Names> events, items, photos;
    Map<double> islandCompletes; // Completion counts from the server.
    // Global fields by id. An island's fields are a nested map under its name.
    ValueMap userFields;
    Map<std::string> onServer; // By island: the digest of the progress that the server has confirmed.

    std::string inventoryType, inventorySubType;
    bool newInventoryCard = false;

    int coins = 0;
    Value::List bundlesOwned; // Bundle ids.
    Value dlc;
    Value::List campaigns;

    ValueMap unknownFields; // Saved by a later version of the game, for which they are kept.

    // Credentials for the legacy server. They are kept in memory only.
    std::string pass_hash;
    double dbid = notGiven;

    // Returns a user field. An island's field never falls back to a global one.
    const Value& getUserField(std::string_view id, std::string_view island = "") const;
    void setUserField(std::string_view id, Value value, std::string_view island = "");
    void resetUserFieldsForIsland(std::string_view island);

    // Serialises an island's events, items and user fields.
    std::string getJSONForIsland(std::string_view island) const;

    // These copy fields from server responses.
    void extractUserInfo(const ValueMap& response);
    void extractPlayerLook(ValueMap response);
    void extractPlayerInfo(const ValueMap& response);
    void extractPlayerPrefs(const ValueMap& response);

    std::string toString() const; // Lists everything except the login.
};
void describe(ClassOf<ProfileData>&);

} // namespace game
