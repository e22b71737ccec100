/*
 * Holds the strings that select a remote call: service names, the commands called on them, and
 * operation names. MoxGateway joins a service and a command into a target such as
 * "PlayerService/fetch", and for player operations it sends the remote method's name as the first
 * argument. Many operation names serve as that remote name too, so changing such a string changes
 * both what callers pass and what is sent.
 */
#pragma once

namespace game {

// The names of the remoting gateway's services and commands, and of the operations that MoxGateway::call takes.
struct GatewayCommands {
    static constexpr char OPEN_SERVICE_NAME[] = "OpenService";
    // Its target ends in "fetch" or "save", never in the name of the operation, which travels
    // among the arguments.
    static constexpr char PLAYER_SERVICE_NAME[] = "PlayerService";
    // Used with TRACK_COMMAND alone, for all the tracking operations.
    static constexpr char BRAIN_SERVICE_NAME[] = "BrainService";
    static constexpr char FETCH_COMMAND[] = "fetch";
    static constexpr char SAVE_COMMAND[] = "save";
    // Also a prefix: methodRequiresCredentials() exempts every operation whose name begins with
    // it, such as "trackSceneLoaded".
    static constexpr char TRACK_COMMAND[] = "track";
    static constexpr char NO_AUTH_DATA[] = "noAuthData";

    // --- Operations that need no login
    static constexpr char GET_FEATURE_STATUS_COMMAND[] = "getFeatureStatus";
    // Takes a map, of which "age", "gender", "island", "types" and "exclude" are passed on.
    static constexpr char GET_CAMPAIGNS[] = "getCampaigns";
    // Its argument is sent as the "types" entry of a map.
    static constexpr char GET_ACTIVE_CAMPAIGNS[] = "getActiveCampaigns";
    // Takes no argument; one that is given is ignored.
    static constexpr char GET_WEB_PREFIX[] = "getWebPrefix";

    // --- Operations that read the player's data
    static constexpr char GET_PLAYER_FIELDS[] = "getPlayerFields";
    static constexpr char GET_ISLAND_INFO[] = "getIslandInfo";
    static constexpr char GET_USER_INFO[] = "getUserInfo";
    static constexpr char GET_PENDING_REALM_SCENES[] = "getPendingRealmScenes";
    static constexpr char GET_REALMS[] = "getRealms";
    static constexpr char GET_REALM[] = "getRealm";
    static constexpr char GET_REALM_SCENE[] = "getRealmScene";
    static constexpr char GET_REALM_SCENE_MAP[] = "getRealmSceneMap";
    static constexpr char GET_REALM_LAST_SCENE_BY_REALM_ID[] = "getRealmLastSceneByRealmId";
    static constexpr char GET_ITEM_COUNT[] = "getItemCount";
    static constexpr char GET_USER_LAND_ITEMS_BY_TYPE[] = "getUserLandItemsByType";
    static constexpr char GET_PUBLIC_REALMS[] = "getPublicRealms";
    static constexpr char GET_PENDING_REALMS[] = "getPendingRealms";
    // Sent as "getScene". This operation and the next three take no argument, and an empty value
    // is sent in its place.
    static constexpr char GET_LAST_SCENE[] = "getLastScene";
    static constexpr char GET_REALMS_LAST_SCENE[] = "getRealmsLastScene";
    static constexpr char GET_USER_LAND_ITEMS[] = "getUserLandItems";
    static constexpr char GET_USER_STATS[] = "getUserStats";

    // --- Operations that write it
    static constexpr char SET_PLAYER_FIELDS[] = "setPlayerFields";
    // Sent as "visitedScene".
    static constexpr char LOG_SCENE_VISIT[] = "logSceneVisit";
    // Sent as "completedEvents", which differs from COMPLETED_ISLANDS and its own operation.
    static constexpr char COMPLETE_EVENT[] = "completeEvent";
    static constexpr char RESET_ISLAND[] = "resetIsland";
    static constexpr char STARTED_ISLANDS[] = "startedIslands";
    static constexpr char COMPLETED_ISLANDS[] = "completedIslands";
    static constexpr char CREATE_REALM[] = "createRealm";
    static constexpr char SAVE_REALM[] = "saveRealm";
    static constexpr char SAVE_REALM_SCENE[] = "saveRealmScene";
    static constexpr char DELETE_REALM[] = "deleteRealm";
    static constexpr char SAVE_ITEM_COUNT[] = "saveItemCount";
    static constexpr char INCREMENT_ITEM_COUNT[] = "incrementItemCount";
    static constexpr char SAVE_USER_LAND_ITEM[] = "saveUserLandItem";
    static constexpr char SAVE_USER_STATS[] = "saveUserStats";
    static constexpr char VISIT_REALM[] = "visitRealm";
    static constexpr char VISIT_REALM_SCENE[] = "visitRealmScene";
    static constexpr char SAVE_REALM_LOCATION[] = "saveRealmLocation";
    static constexpr char SET_REALM_SHARE_STATUS[] = "setRealmShareStatus";
    static constexpr char SET_SCENE_SHARE_STATUS[] = "setSceneShareStatus";
    static constexpr char SET_REALM_APPROVAL_STATUS[] = "setRealmApprovalStatus";
    static constexpr char SET_SCENE_APPROVAL_STATUS[] = "setSceneApprovalStatus";
    static constexpr char RATE_REALM[] = "rateRealm";
    static constexpr char RATE_SCENE[] = "rateScene";

    // --- Remote methods whose operations have other names
    static constexpr char STATUS_COMMAND[] = "status";                              // Of "getServerStatus".
    // The names in this group are what the server receives. MoxGateway::call() finds an operation
    // by its other name, so passing one of these to it throws.
    static constexpr char ADD_ITEM_TO_INVENTORY[] = "addItemToInventory";           // Of "getItem".
    static constexpr char REMOVE_ITEM_FROM_INVENTORY[] = "removeItemFromInventory"; // Of "removeItem".
    static constexpr char DELETE_EVENTS[] = "deleteEvents";                         // Of "deleteEvent".
};

} // namespace game
