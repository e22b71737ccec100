/*
 * Describes a request to a data store as plain data, together with factories for the usual ones. A
 * factory returns a filled request by value, and the caller passes it to a store, which picks its
 * action by the type and the descriptor and then reads the named members. Nothing here checks that
 * the three fit together, so a request put together by hand must follow the member names that the
 * matching factory uses.
 */
#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

namespace engine {
class Group;
}

namespace game {

class LookData;

// A request to a data store (IDataStore.h): what to do, with which kind of data, and the data itself. The factories
// know the member names that the servers expect.
struct DataStoreRequest {
    // Tells what is to be done with the data. The factories that delete or remove something use
    // STORAGE_REQUEST_TYPE as well and leave the distinction to the descriptor, so a store can't
    // recognise a removal by the type.
    enum Type : uint32_t {
        STORAGE_REQUEST_TYPE = 1,
        RETRIEVAL_REQUEST_TYPE = 2,
        INTERNAL_REQUEST_TYPE = 3,
        DELETION_REQUEST_TYPE = 4,
    };
    // Tells which kind of data is meant. One descriptor may serve both directions, as USER_FIELDS
    // does for storing and retrieving, so it has to be read together with the type. The values are
    // written out, so adding or moving an entry leaves the others' numbers as they are.
    enum Descriptor : uint32_t {
        NO_DESCRIPTOR = 0,
        SERVER_STATUS = 1,
        PLAYER_LOOK = 2,
        CLOSET_LOOKS = 3,
        CLOSET_LOOK = 4,
        DELETE_CLOSET_LOOK = 5,
        SCENE_PHOTO = 6,
        SCENE_VISIT = 7,
        USER_FIELDS = 8,
        USER_TRIBE = 9,
        ISLAND_START = 10,
        ISLAND_FINISH = 11,
        ISLAND_RESET = 12,
        GAIN_ITEM = 13,
        REMOVE_ITEM = 14,
        COMPLETE_EVENT = 15,
        DELETE_EVENT = 16,
        FEATURE_STATUS = 17,
        USER_PREFERENCES = 18,
        CREDENTIALS = 19,
        USER_INFO = 20,
        AVATAR_DATA = 21,
        PLAYER_INFO = 22,
        LOGOUT = 23,
        ACTIVITY_STATE = 24,
        XAPI_STATEMENT = 25,
        ME_DATA = 26,
        // The numbers run on without a gap up to 26; ISLAND_DATA lies outside that run, so an
        // entry added after it without a number of its own would get 133.
        ISLAND_DATA = 132,
    };
    // The default count for closetLooksRetrievalRequest, which accepts other counts too.
    static constexpr unsigned MAX_CLOSET_LOOKS = 30;
    using Names = std::vector<std::string>;

    // The factories fill these three fields by position, so their order must not change. Trailing
    // fields may be left out and then take the defaults given here.
    Type requestType = RETRIEVAL_REQUEST_TYPE;
    Descriptor dataDescriptor = NO_DESCRIPTOR;
    ValueMap requestData = {}; // Empty if the request carries no data.

    // --- generic
    static DataStoreRequest storageRequest();
    // Gives the same request as a default-constructed one, since retrieval is the default type.
    static DataStoreRequest retrievalRequest();
    static DataStoreRequest internalRequest();

    // --- accounts
    static DataStoreRequest credentialsRequest(const std::string& username, const std::string& password);
    static DataStoreRequest userInfoRequest(const std::string& token);
    static DataStoreRequest meDataRequest();
    // The token is the only thing that identifies the session here; no user name goes with it.
    static DataStoreRequest logoutRequest(const std::string& token);
    // The one request that DataStoreProxy::retrieve passes on to its gateway.
    static DataStoreRequest featureStatusRequest(const std::string& featureName);

    // --- looks. A look travels as a PlayerLook, and `lineColor` is that of the character's legs.
    static DataStoreRequest playerLookStorageRequest(const LookData& look, const std::vector<Xml>& abilities,
                                                     const Value& lineColor = {});
    // Expects a look string that is already complete, whereas playerLookStorageRequest builds one
    // from its parts.
    static DataStoreRequest avatarLookStorageRequest(const std::string& lookString);
    // An empty avatar name is the usual case, and then the request carries the user name alone.
    static DataStoreRequest playerLookRetrievalRequest(const std::string& userName, const std::string& avatarName = "");
    static DataStoreRequest closetLooksRetrievalRequest(unsigned numLooks = MAX_CLOSET_LOOKS, unsigned offset = 0);
    static DataStoreRequest closetLookStorageRequest(const LookData& look);
    static DataStoreRequest closetLookDeletionRequest(const std::string& id);
    static DataStoreRequest scenePhotoStorageRequest(const std::string& photoID, const std::string& setID,
                                                     const LookData& look);

    // --- settings
    static DataStoreRequest settingsRetrievalRequest();
    // For the full set of settings, with the language as a number. playerPrefsStorageRequest takes
    // it as text and has no quality level.
    static DataStoreRequest settingsStorageRequest(double musicVolume, double effectsVolume, double dialogSpeed,
                                                   double qualityLevel, int preferredLanguage);
    static DataStoreRequest playerPrefsRetrievalRequest(const std::string& userName,
                                                        const std::string& avatarName = "");
    static DataStoreRequest playerPrefsStorageRequest(double musicVolume, double effectsVolume, double dialogSpeed,
                                                      const std::string& language);

    // --- the player's location
    static DataStoreRequest sceneVisitStorageRequest(Group* scene, double x, double y, const std::string& direction);
    // Needs a live scene only during the call, because the request keeps the name of its class and
    // not the scene.
    static DataStoreRequest playerInfoStorageRequest(const Group& scene, double x, double y,
                                                     const std::string& direction);
    static DataStoreRequest playerInfoRetrievalRequest(const std::string& userName, const std::string& avatarName = "");

    // --- user fields
    static DataStoreRequest userFieldStorageRequest(const std::string& fieldID, const Value& value,
                                                    const std::string& islandName);
    static DataStoreRequest userFieldRetrievalRequest(const std::string& fieldID, const std::string& islandName = "");
    // Fetches several fields in one request; an empty list is passed on as an empty list.
    static DataStoreRequest userFieldsRetrievalRequest(const Names& fieldIDs, const std::string& islandName = "");
    static DataStoreRequest userTribeRetrievalRequest();

    // --- progress on the islands
    static DataStoreRequest islandStartStorageRequest(const std::string& island);
    static DataStoreRequest islandFinishStorageRequest(const std::string& island);
    // The flag chooses between two spellings of the island's name and changes nothing else in the
    // request.
    static DataStoreRequest islandResetStorageRequest(const std::string& island, bool legacyForm = false);
    static DataStoreRequest islandDataStorageRequest(const std::string& island); // All progress on it.
    static DataStoreRequest islandDataRetrievalRequest(const std::string& island);
    static DataStoreRequest itemGainedStorageRequest(const std::string& itemName, const std::string& itemType);
    static DataStoreRequest itemRemovedStorageRequest(const std::string& itemName, const std::string& itemType);
    static DataStoreRequest eventsCompletedStorageRequest(const Names& events, const std::string& island);
    static DataStoreRequest eventsDeletedStorageRequest(const Names& events, const std::string& island);

    // --- learning records. A statement's extra members replace those of the same name.
    static DataStoreRequest xAPIStatementStorageRequest(const std::string& activityID, const std::string& verbID,
                                                        const ValueMap& extra = {});
    // Takes the data by value, so a caller that is done with its map can move it in.
    static DataStoreRequest activityStateStorageRequest(const std::string& activityID, const std::string& stateID,
                                                        ValueMap data);
    static DataStoreRequest activityStateRetrievalRequest(const std::string& activityID, const std::string& stateID);
};

} // namespace game
