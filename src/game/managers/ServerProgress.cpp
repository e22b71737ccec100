/*
 * Exchanges a player's progress with the server and merges the two sides. Requests go through the
 * site proxy if external storing is on; some answers come from the device instead, in a later
 * turn, so that callers can treat both alike. An island is joined by fetching its document,
 * merging it with the device's progress, saving the result and sending it back if the server still
 * lacks something. The player's onServer map holds, for each island, a digest of what the server
 * has confirmed.
 */
#include "game/managers/ServerProgress.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/ProfileManager.h"
#include "game/proxy/ILegacyDataManager.h"
#include "game/proxy/IslandProgress.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/data/ascii.h"
#include "platform/data/json.h"

namespace game::ServerProgress {

namespace {

void respondLater(ResponseCallback callback, MoxResponse response) {
    if (!callback) return;
    // Read first, because the callback is moved away below.
    Object* const owner = callback.owner();
    later({owner, [](ResponseCallback& then, MoxResponse& with) { then(with); }, std::move(callback),
           std::move(response)});
}

void keepCompletions(const MoxResponse& response, ProfileData& player) {
    if (!response.hasData()) return trace("WARNING :: number of completions were not received");
    // Lowercases the first letter to match the island names used as keys: "Future" is counted
    // under "future". An empty name has no first letter and is skipped.
    for (const auto& [name, count] : response.data()["island_completions"].map())
        if (!name.empty()) player.islandCompletes[toLowerChar(name[0]) + name.substr(1)] = count.number();
}

// A value known on the device is reported as a success without a request. If it is unknown and
// there is no server, the callback still gets an answer, with the status for a missing field.
void fetchUnless(const Value& known, const ShellApi& shellApi, const DataStoreRequest& request,
                 ResponseCallback callback) {
    if (!known.none()) respondLater(std::move(callback), MoxResponse(GatewayConstants::AMFPHP_SUCCESS, known.map()));
    else if (enabled(shellApi)) shellApi.siteProxy()->retrieve(request, std::move(callback));
    else respondLater(std::move(callback), MoxResponse(GatewayConstants::AMFPHP_NOFIELD));
}

void joinDocument(ShellApi& shellApi, ProfileData& player, const std::string& island, const ValueMap& document) {
    const IslandProgress device = IslandProgress::of(player, island), server = IslandProgress::from(document);
    // Asks for unsent progress while onServer still holds the old digest; the next line replaces
    // it.
    const IslandProgress both = joined(device, server, hasUnsentProgress(player, island));
    player.onServer[island] = server.digest();
    both.copyTo(player, island);
    shellApi.profileManager()->save();
    // Asked again with the new digest and the merged progress: what the server does not have yet
    // is sent now.
    if (hasUnsentProgress(player, island)) store(shellApi, DataStoreRequest::islandDataStorageRequest(island));
}

} // namespace

bool enabled(const ShellApi& shellApi) { return app::AppConfig::storeToExternal && shellApi.siteProxy(); }

void store(const ShellApi& shellApi, const DataStoreRequest& request, ResponseCallback callback) {
    // Without a server the callback is dropped and not called, so a caller that depends on an
    // answer must check enabled() first, as completedIsland() does.
    if (enabled(shellApi)) shellApi.siteProxy()->store(request, std::move(callback));
}

Ref<Retrieval> fetch(const ShellApi& shellApi, const DataStoreRequest& request) {
    const auto receive = [](const MoxResponse& response, Ref<Retrieval>& retrieval, Ref<DoneGuard>&) {
        // The response is stored before arrived finishes, so that whoever waits for it can read
        // it.
        retrieval->response = response;
        retrieval->arrived.finish();
    };
    const auto guard = make<DoneGuard>();
    auto retrieval = make<Retrieval>();
    retrieval->arrived = guard->done;
    // The callback holds the retrieval and the guard, which keeps both alive while the request is
    // under way.
    if (enabled(shellApi)) shellApi.siteProxy()->retrieve(request, {retrieval.get(), receive, retrieval, guard});
    return retrieval;
}

// Needs a current player and a site proxy; joinUnsentIslands() checks enabled() before it calls
// this.
void joinIsland(ShellApi& shellApi, const std::string& island, ResponseCallback joined) {
    const auto arrived = [&shellApi](const MoxResponse& response, Ref<ProfileData>& player, const std::string& island,
                                     ResponseCallback& joined) {
        // Not found is an answer too: the server has no document for the island, so the device's
        // progress is joined with an empty one. After other failures nothing is merged.
        const bool known = response.succeeded() || response.status == GatewayConstants::HTTP_NOT_FOUND;
        // If another player has become active since the request, the document is not merged, but
        // the callback still runs.
        if (known && player == shellApi.currentProfile()) joinDocument(shellApi, *player, island, response.data());
        if (joined) joined(response);
    };
    const Ref<ProfileData> player = shellApi.currentProfile();
    // The entry also lets joinUnsentIslands() find the island later if this request fails.
    if (!player->onServer.has(island)) player->onServer[island] = ""; // It has confirmed nothing yet.
    shellApi.siteProxy()->retrieve(DataStoreRequest::islandDataRetrievalRequest(island),
                                   {&shellApi, arrived, player, island, std::move(joined)});
}

void joinUnsentIslands(ShellApi& shellApi) {
    const Ref<ProfileData> player = shellApi.currentProfile();
    if (!enabled(shellApi) || player->isGuest) return;
    // joinIsland() adds no entry during this loop, since every island visited has one already.
    for (const auto& [island, digest] : player->onServer)
        if (hasUnsentProgress(*player, island)) joinIsland(shellApi, island);
}

Ref<PlayerLook> lookFrom(const ValueMap& record) {
    // A record without a numeric skin colour does not count as a look and gives null.
    return record["skinColor"].kind() == Value::Kind::Number ? PlayerLook::instanceFromJSON(toJson(record)) : nullptr;
}

void fetchUserField(const ShellApi& shellApi, const std::string& field, const std::string& island,
                    ResponseCallback callback) {
    const Value value = shellApi.getUserField(field, island);
    // A null field becomes an empty Value, which makes fetchUnless() ask the server. A known one
    // is wrapped under its field name.
    fetchUnless(DataUtils::isNull(value) ? Value() : ValueMap{{field, value}}, shellApi,
                DataStoreRequest::userFieldRetrievalRequest(field, island), std::move(callback));
}

void fetchUserFields(const ShellApi& shellApi, const std::vector<std::string>& fields, const std::string& island,
                     ResponseCallback callback) {
    fetchUnless(shellApi.getUserFields(fields, island), shellApi,
                DataStoreRequest::userFieldsRetrievalRequest(fields, island), std::move(callback));
}

void completedIsland(ShellApi& shellApi, const std::string& island, ResponseCallback callback) {
    // The player is passed along, so the completions go to whoever finished the island, even if
    // another player is active by then.
    const auto finished = [](const MoxResponse& response, Ref<ProfileData>& player, ResponseCallback& then) {
        keepCompletions(response, *player);
        if (then) then(response);
    };
    const Ref<ProfileData> player = shellApi.currentProfile();
    ResponseCallback handler{&shellApi, finished, player, std::move(callback)};
    // Guests get a failure in a later turn. It passes through the same handler, which leaves their
    // completions as they are and calls the callback.
    if (player->isGuest || !enabled(shellApi))
        return respondLater(std::move(handler),
                            MoxResponse(GatewayConstants::AMFPHP_PROBLEM, {}, "External DataStore disallowed"));
    // An invalid island name stands for the current island.
    store(shellApi,
          DataStoreRequest::islandFinishStorageRequest(DataUtils::validString(island) ? island : shellApi.island),
          std::move(handler));
}

Ref<ILegacyDataManager> legacyStore(const ShellApi& shellApi) {
    return app::AppConfig::storeToExternal ? shellApi.getManager<ILegacyDataManager>() : nullptr;
}

} // namespace game::ServerProgress
