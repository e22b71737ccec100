#include "engine/ShellApi.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/QVActivityManager.h"
#include "game/managers/islandSetupCommands/islandFiles.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "game/proxy/ServerProgress.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

// --- GetIslandDataFromServer

namespace {
void takeNames(const Value& list, Map<ProfileData::Names>& byIsland, const std::string& island) {
    const auto isText = [](const Value& item) { return item.kind() == Value::Kind::Text; };
    if (list.kind() != Value::Kind::List || !std::ranges::all_of(list.list(), isText)) return;
    ProfileData::Names& names = byIsland[island];
    names.clear();
    for (const Value& name : list.list()) names.push_back(name.text());
}
} // namespace

void GetIslandDataFromServer::execute() {
    constexpr double patience = 15; // In seconds. After it the child plays on with what the device has.
    const Ref<ProfileData> player = change->player;
    if (!change->newIsland || player->login.empty() || player->isGuest) return complete();
    trace("GetIslandDataFromServer :: island {}, network available: {}", change->island, shellApi->networkAvailable());
    if (!shellApi->networkAvailable()) return complete();

    DataStoreRequest request = DataStoreRequest::retrievalRequest();
    request.dataDescriptor = DataStoreRequest::ISLAND_DATA;
    request.requestData["island"] = change->island;
    shellApi->siteProxy()->retrieve(request, {this, &GetIslandDataFromServer::saveIslandDataToProfile});
    const auto giveUp = [this] {
        saveIslandDataToProfile(MoxResponse(GatewayConstants::AMFPHP_PROBLEM, {}, "timeout"));
    };
    after(patience, {this, giveUp});
}

void GetIslandDataFromServer::saveIslandDataToProfile(const MoxResponse& response) {
    if (std::exchange(answered_, true)) return;
    if (!response.succeeded()) {
        trace("GetIslandDataFromServer::saveIslandDataToProfile() island info retrieval request failed: {}",
              response.error().text());
    } else if (shellApi->island == change->island) {
        ProfileData& player = *change->player;
        takeNames(response.data()["events"], player.events, change->island);
        takeNames(response.data()["items"], player.items, change->island);
        if (const Value& fields = response.data()["userFields"]; fields.kind() == Value::Kind::Map)
            player.userFields[change->island] = fields;
        shellApi->profileManager()->save();
    }
    complete();
}

// --- SetupActivities

void SetupActivities::execute() {
    if (!change->newIsland) return complete();
    const Xml activities =
        shellApi->getFile(islandFile(*shellApi, change->island, "island.xml")).xml().child("activities");
    if (!activities) return complete();

    Ref<QVActivityManager> manager = shellApi->getManager<QVActivityManager>();
    if (!manager) manager = shellApi->addManager(make<QVActivityManager>());
    manager->cleanManager();
    const auto isAhead = [this](const Xml& event) {
        return event && !shellApi->checkEvent(event.text(), change->island);
    };
    for (const Xml& activity : activities.children("activity")) {
        const std::string id = activity.attribute("id");
        for (const Xml& trigger : activity.children("trigger")) {
            if (const Xml event = trigger.child("startEvent"); isAhead(event))
                manager->addStartActivity(id, event.text());
            if (const Xml event = trigger.child("endEvent"); isAhead(event)) manager->addEndActivity(id, event.text());
            if (const Xml popup = trigger.child("popupId")) manager->addPopupActivity(id, popup.text());
        }
    }
    complete();
}

} // namespace game
