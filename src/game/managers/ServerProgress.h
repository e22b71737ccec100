#pragma once
// The player's progress on the server. Nothing here sends anything while AppConfig::storeToExternal is off.
//
//     const auto look = ServerProgress::fetch(*shellApi, DataStoreRequest::playerLookRetrievalRequest(login));
//     await(look->arrived);
//     if (look->response.succeeded()) wear(look->response.data());

#include "game/proxy/IDataStore.h"
#include "platform/base/Done.h"

namespace game {
class ILegacyDataManager;
class PlayerLook;
} // namespace game

namespace game::ServerProgress {

using ResponseCallback = IDataStore::ResponseCallback;

[[nodiscard]] bool enabled(const ShellApi& shellApi);
void store(const ShellApi& shellApi, const DataStoreRequest& request, ResponseCallback callback = {});

// A retrieval that a story can wait for. It also ends, without a valid response, if the request is never served.
struct Retrieval : Object {
    Done arrived;
    MoxResponse response;
};
[[nodiscard]] Ref<Retrieval> fetch(const ShellApi& shellApi, const DataStoreRequest& request);

// Joins the current player's progress on an island with the server's, and sends what the server lacks. The callback
// gets the response to the retrieval.
void joinIsland(ShellApi& shellApi, const std::string& island, ResponseCallback joined = {});
// Does so for all islands whose latest progress the server has not confirmed.
void joinUnsentIslands(ShellApi& shellApi);

// Reads a look that a server has sent. Returns null if the record is not one.
[[nodiscard]] Ref<PlayerLook> lookFrom(const ValueMap& record);

// Ask the server for user fields that the device lacks. If it has them, the response is made of its own values.
void fetchUserField(const ShellApi& shellApi, const std::string& field, const std::string& island,
                    ResponseCallback callback);
void fetchUserFields(const ShellApi& shellApi, const std::vector<std::string>& fields, const std::string& island,
                     ResponseCallback callback);

// Reports that the player has finished an island, by default the current one, and keeps the server's counts.
void completedIsland(ShellApi& shellApi, const std::string& island = "", ResponseCallback callback = {});

// Returns null unless a build has registered one and server storage is on.
[[nodiscard]] Ref<ILegacyDataManager> legacyStore(const ShellApi& shellApi);

} // namespace game::ServerProgress
