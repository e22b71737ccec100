/*
 * Builds the requests that are handed to a data store. Each factory fills in a request type, a
 * descriptor and a map of named members, and sends nothing itself. The member names are a contract
 * with whatever reads the request, and they differ between factories that look alike, so they
 * can't be unified here alone. Several factories share a descriptor, and then the request type or
 * the members present tell them apart. Small helpers cover the retrieval of another user's data
 * and the text that describes a player's followers.
 */
#include "game/proxy/DataStoreRequest.h"

#include "engine/group/Group.h"
#include "engine/util/DataUtils.h"
#include "game/data/ProxyUtils.h"
#include "game/data/character/LookConverter.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/data/json.h"

namespace game {

namespace {

// Copies the names in their order and keeps duplicates.
Value listOf(const DataStoreRequest::Names& names) { return Value::List(names.begin(), names.end()); }

// Shared by the look, preferences and player info retrievals, which differ only in the descriptor.
// "avatarName" is left out altogether if validString rejects it, so a reader must allow for its
// absence.
DataStoreRequest profileRetrievalRequest(DataStoreRequest::Descriptor descriptor, const std::string& userName,
                                         const std::string& avatarName) {
    DataStoreRequest request{DataStoreRequest::RETRIEVAL_REQUEST_TYPE, descriptor, {{"userName", userName}}};
    if (DataUtils::validString(avatarName)) request.requestData["avatarName"] = avatarName;
    return request;
}

// Returns the text that stands for one ability in the look string, or an empty string if the
// ability is not a follower. Each entry begins with "^" and a label, which keeps it apart from its
// neighbours when they are joined.
std::string followerEntry(const Xml& ability) {
    const Xml parameters = ability.child("parameters");
    if (ability.attribute("id") == "Mox Follower") {
        // A look may be given directly as the text of the parameters element or spread over its
        // children. The element's own text is used only if there are no children; otherwise the
        // children's texts are joined in order without a separator.
        std::string look = parameters.children().empty() ? parameters.text() : "";
        for (const Xml& parameter : parameters.children()) look += parameter.text();
        return "^moxFollowed:" + look;
    }
    if (ability.attribute("id") != "Follower") return "";
    // A plain follower is identified by its "num" parameter, and the first one found is used. With
    // the text "12" the entry is "^followed:12". Without one, the ability adds nothing to the look
    // but a trace.
    for (const Xml& parameter : parameters.children())
        if (parameter.attribute("id") == "num") return "^followed:" + parameter.text();
    trace("SpecialAbilities: no id found for follower to save");
    return "";
}

// The server keeps the player's followers at the end of the look string, the newest first.
std::string followerEntries(const std::vector<Xml>& abilities) {
    std::string entries;
    // Inserting at the front reverses the order. A "Follower" with num 12, followed by a "Mox
    // Follower" with the look "x", gives "^moxFollowed:x^followed:12". Other abilities insert an
    // empty string and leave no gap.
    for (const Xml& ability : abilities) entries.insert(0, followerEntry(ability));
    return entries;
}

} // namespace

// --- generic

DataStoreRequest DataStoreRequest::storageRequest() { return {STORAGE_REQUEST_TYPE}; }

// The generic factories set only the type. The descriptor stays NO_DESCRIPTOR and the data empty
// until the caller fills them in; DataStoreProxy::retrieve turns down a request left like that.
DataStoreRequest DataStoreRequest::retrievalRequest() { return {RETRIEVAL_REQUEST_TYPE}; }

DataStoreRequest DataStoreRequest::internalRequest() { return {INTERNAL_REQUEST_TYPE}; }

// --- accounts

DataStoreRequest DataStoreRequest::credentialsRequest(const std::string& username, const std::string& password) {
    // The request holds the password just as it was given, which matters to code that prints or
    // keeps requestData.
    return {RETRIEVAL_REQUEST_TYPE, CREDENTIALS, {{"username", username}, {"password", password}}};
}

DataStoreRequest DataStoreRequest::userInfoRequest(const std::string& token) {
    return {RETRIEVAL_REQUEST_TYPE, USER_INFO, {{"token", token}}};
}

DataStoreRequest DataStoreRequest::meDataRequest() { return {RETRIEVAL_REQUEST_TYPE, ME_DATA}; }

// Logging out counts as storage although it carries nothing but the token.
DataStoreRequest DataStoreRequest::logoutRequest(const std::string& token) {
    return {STORAGE_REQUEST_TYPE, LOGOUT, {{"token", token}}};
}

// DataStoreProxy::retrieve reads this same "featureName" member, so the two have to change
// together.
DataStoreRequest DataStoreRequest::featureStatusRequest(const std::string& featureName) {
    return {RETRIEVAL_REQUEST_TYPE, FEATURE_STATUS, {{"featureName", featureName}}};
}

// --- looks

DataStoreRequest DataStoreRequest::playerLookStorageRequest(const LookData& look, const std::vector<Xml>& abilities,
                                                            const Value& lineColor) {
    // The followers' entries must come after the complete look string, since they are part of the
    // same "look" text and not a member of their own.
    return {STORAGE_REQUEST_TYPE,
            PLAYER_LOOK,
            {{"look", LookConverter::getLookStringFromLookData(look, lineColor) + followerEntries(abilities)}}};
}

// Takes a finished look string and adds no followers. Both the descriptor and the member name
// differ from those of playerLookStorageRequest.
DataStoreRequest DataStoreRequest::avatarLookStorageRequest(const std::string& lookString) {
    return {STORAGE_REQUEST_TYPE, AVATAR_DATA, {{"lookString", lookString}}};
}

// Asks under AVATAR_DATA, the descriptor of avatarLookStorageRequest, and not under PLAYER_LOOK.
DataStoreRequest DataStoreRequest::playerLookRetrievalRequest(const std::string& userName,
                                                              const std::string& avatarName) {
    return profileRetrievalRequest(AVATAR_DATA, userName, avatarName);
}

// Both numbers are passed on as given; MAX_CLOSET_LOOKS is just the default count and is not
// enforced here.
DataStoreRequest DataStoreRequest::closetLooksRetrievalRequest(unsigned numLooks, unsigned offset) {
    return {RETRIEVAL_REQUEST_TYPE, CLOSET_LOOKS, {{"numLooks", numLooks}, {"offset", offset}}};
}

// The look goes in as the converter's player look, not as a look string like that of
// playerLookStorageRequest.
DataStoreRequest DataStoreRequest::closetLookStorageRequest(const LookData& look) {
    return {STORAGE_REQUEST_TYPE, CLOSET_LOOK, {{"lookData", LookConverter::playerLookFromLookData(look)}}};
}

// The type is storage here too; it is the descriptor that makes this a deletion.
DataStoreRequest DataStoreRequest::closetLookDeletionRequest(const std::string& id) {
    return {STORAGE_REQUEST_TYPE, DELETE_CLOSET_LOOK, {{"lookItemtID", id}}};
}

DataStoreRequest DataStoreRequest::scenePhotoStorageRequest(const std::string& photoID, const std::string& setID,
                                                            const LookData& look) {
    return {STORAGE_REQUEST_TYPE,
            SCENE_PHOTO,
            {{"photoID", photoID}, {"setID", setID}, {"lookData", LookConverter::playerLookFromLookData(look)}}};
}

// --- settings

DataStoreRequest DataStoreRequest::settingsRetrievalRequest() { return {RETRIEVAL_REQUEST_TYPE, USER_PREFERENCES}; }

// Shares its type and descriptor with playerPrefsStorageRequest. The difference lies in the
// members: this one has "qualityLevel" and a numeric "preferredLanguage", the other a textual
// "language" and no quality.
DataStoreRequest DataStoreRequest::settingsStorageRequest(double musicVolume, double effectsVolume, double dialogSpeed,
                                                          double qualityLevel, int preferredLanguage) {
    return {STORAGE_REQUEST_TYPE,
            USER_PREFERENCES,
            {{"musicVolume", musicVolume},
             {"effectsVolume", effectsVolume},
             {"dialogSpeed", dialogSpeed},
             {"qualityLevel", qualityLevel},
             {"preferredLanguage", preferredLanguage}}};
}

// Uses the descriptor of settingsRetrievalRequest, but names a user. The presence of "userName" is
// what separates the two.
DataStoreRequest DataStoreRequest::playerPrefsRetrievalRequest(const std::string& userName,
                                                               const std::string& avatarName) {
    return profileRetrievalRequest(USER_PREFERENCES, userName, avatarName);
}

DataStoreRequest DataStoreRequest::playerPrefsStorageRequest(double musicVolume, double effectsVolume,
                                                             double dialogSpeed, const std::string& language) {
    return {STORAGE_REQUEST_TYPE,
            USER_PREFERENCES,
            {{"musicVolume", musicVolume},
             {"effectsVolume", effectsVolume},
             {"dialogSpeed", dialogSpeed},
             {"language", language}}};
}

// --- the player's location

DataStoreRequest DataStoreRequest::sceneVisitStorageRequest(Group* scene, double x, double y,
                                                            const std::string& direction) {
    // The scene travels as the object itself, so the reader has to derive a name from it if it
    // needs one. playerInfoStorageRequest sends the name instead.
    return {STORAGE_REQUEST_TYPE,
            SCENE_VISIT,
            {{"scene", scene}, {"playerX", x}, {"playerY", y}, {"playerDirection", direction}}};
}

DataStoreRequest DataStoreRequest::playerInfoStorageRequest(const Group& scene, double x, double y,
                                                            const std::string& direction) {
    // The location is packed into a single JSON text under "playerInfo", so its inner names belong
    // to that text and not to the request. exactClass gives the scene's own class, although the
    // parameter is declared as a Group.
    const ValueMap info{
        {"scene_name", qualifiedName(scene.exactClass())}, {"x", x}, {"y", y}, {"direction", direction}};
    return {STORAGE_REQUEST_TYPE, PLAYER_INFO, {{"playerInfo", toJson(info)}}};
}

DataStoreRequest DataStoreRequest::playerInfoRetrievalRequest(const std::string& userName,
                                                              const std::string& avatarName) {
    return profileRetrievalRequest(PLAYER_INFO, userName, avatarName);
}

// --- user fields

DataStoreRequest DataStoreRequest::userFieldStorageRequest(const std::string& fieldID, const Value& value,
                                                           const std::string& islandName) {
    // The value keeps whatever type the caller gave it; nothing is converted to text here.
    return {
        STORAGE_REQUEST_TYPE, USER_FIELDS, {{"fieldID", fieldID}, {"fieldValue", value}, {"islandName", islandName}}};
}

DataStoreRequest DataStoreRequest::userFieldRetrievalRequest(const std::string& fieldID,
                                                             const std::string& islandName) {
    // "islandName" is present even if it is empty, unlike the "avatarName" of the profile
    // retrievals, which is then left out.
    return {RETRIEVAL_REQUEST_TYPE, USER_FIELDS, {{"fieldID", fieldID}, {"islandName", islandName}}};
}

// Has the same type and descriptor as the request for a single field. The plural "fieldIDs" with a
// list, in place of "fieldID" with a text, marks it as the one for several fields.
DataStoreRequest DataStoreRequest::userFieldsRetrievalRequest(const Names& fieldIDs, const std::string& islandName) {
    return {RETRIEVAL_REQUEST_TYPE, USER_FIELDS, {{"fieldIDs", listOf(fieldIDs)}, {"islandName", islandName}}};
}

DataStoreRequest DataStoreRequest::userTribeRetrievalRequest() { return {RETRIEVAL_REQUEST_TYPE, USER_TRIBE}; }

// --- progress on the islands

DataStoreRequest DataStoreRequest::islandStartStorageRequest(const std::string& island) {
    return {STORAGE_REQUEST_TYPE, ISLAND_START, {{"islandName", island}}};
}

DataStoreRequest DataStoreRequest::islandFinishStorageRequest(const std::string& island) {
    return {STORAGE_REQUEST_TYPE, ISLAND_FINISH, {{"islandName", island}}};
}

// The member is called "island" here and in the matching retrieval, whereas the start, finish and
// reset requests call it "islandName".
DataStoreRequest DataStoreRequest::islandDataStorageRequest(const std::string& island) {
    return {STORAGE_REQUEST_TYPE, ISLAND_DATA, {{"island", island}}};
}

DataStoreRequest DataStoreRequest::islandDataRetrievalRequest(const std::string& island) {
    return {RETRIEVAL_REQUEST_TYPE, ISLAND_DATA, {{"island", island}}};
}

// Of the island requests, this is the one that converts the name. The flag picks the converter, so
// the caller must know which form its receiver expects; the other factories pass the island on as
// they get it.
DataStoreRequest DataStoreRequest::islandResetStorageRequest(const std::string& island, bool legacyForm) {
    return {STORAGE_REQUEST_TYPE,
            ISLAND_RESET,
            {{"islandName", legacyForm ? ProxyUtils::convertIslandToAS2Format(island)
                                       : ProxyUtils::convertIslandToServerFormat(island)}}};
}

DataStoreRequest DataStoreRequest::itemGainedStorageRequest(const std::string& itemName, const std::string& itemType) {
    return {STORAGE_REQUEST_TYPE, GAIN_ITEM, {{"itemName", itemName}, {"itemType", itemType}}};
}

// Carries the same members as the gain of an item, so the descriptor alone tells the two apart.
DataStoreRequest DataStoreRequest::itemRemovedStorageRequest(const std::string& itemName, const std::string& itemType) {
    return {STORAGE_REQUEST_TYPE, REMOVE_ITEM, {{"itemName", itemName}, {"itemType", itemType}}};
}

// The events travel together in one request, as a list under "events", even if there is just one.
DataStoreRequest DataStoreRequest::eventsCompletedStorageRequest(const Names& events, const std::string& island) {
    return {STORAGE_REQUEST_TYPE, COMPLETE_EVENT, {{"events", listOf(events)}, {"islandName", island}}};
}

DataStoreRequest DataStoreRequest::eventsDeletedStorageRequest(const Names& events, const std::string& island) {
    return {STORAGE_REQUEST_TYPE, DELETE_EVENT, {{"events", listOf(events)}, {"islandName", island}}};
}

// --- learning records

DataStoreRequest DataStoreRequest::xAPIStatementStorageRequest(const std::string& activityID, const std::string& verbID,
                                                               const ValueMap& extra) {
    ValueMap data{{"verbID", verbID}, {"activityID", activityID}};
    // The extras are written last and so win: with the verb "a" and an extra "verbID" of "b", the
    // statement carries "b".
    for (const auto& [name, value] : extra) data[name] = value;
    return {STORAGE_REQUEST_TYPE, XAPI_STATEMENT, std::move(data)};
}

DataStoreRequest DataStoreRequest::activityStateStorageRequest(const std::string& activityID,
                                                               const std::string& stateID, ValueMap data) {
    // Here the arguments win, the reverse of xAPIStatementStorageRequest: an "activityID" or
    // "stateID" already in the data is overwritten. The map is taken by value, so the caller's own
    // copy stays as it was.
    data["activityID"] = activityID;
    data["stateID"] = stateID;
    return {STORAGE_REQUEST_TYPE, ACTIVITY_STATE, std::move(data)};
}

DataStoreRequest DataStoreRequest::activityStateRetrievalRequest(const std::string& activityID,
                                                                 const std::string& stateID) {
    return {RETRIEVAL_REQUEST_TYPE, ACTIVITY_STATE, {{"activityID", activityID}, {"stateID", stateID}}};
}

} // namespace game
