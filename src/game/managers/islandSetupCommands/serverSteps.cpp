/*
 * Waits a limited time for the server's progress on a new island and, in a separate step,
 * registers the island's activities. Both complete at once if the island stays the same.
 * SetupActivities asks which events have already happened, so its result depends on the progress
 * joined before it.
 */
#include "engine/ShellApi.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/QVActivityManager.h"
#include "game/managers/ServerProgress.h"
#include "game/managers/islandSetupCommands/islandFiles.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

// --- GetIslandDataFromServer

void GetIslandDataFromServer::execute() {
    constexpr double patience = 15; // In seconds. After it the child plays on with what the device has.
    const Ref<ProfileData> player = change->player;
    if (!change->newIsland || player->login.empty() || player->isGuest) return complete();
    trace("GetIslandDataFromServer :: island {}, network available: {}", change->island, shellApi->networkAvailable());
    ServerProgress::joinIsland(*shellApi, change->island, {this, &GetIslandDataFromServer::joined});
    const auto giveUp = [this] { joined(MoxResponse(GatewayConstants::AMFPHP_PROBLEM, {}, "no answer yet")); };
    // Without a network the step does not wait at all, though the joining has been requested all
    // the same.
    if (shellApi->networkAvailable()) after(patience, {this, giveUp});
    else giveUp();
}

void GetIslandDataFromServer::joined(const MoxResponse& response) {
    // The answer and giveUp() both end here, and only the first may complete the step. After an
    // answer at 3 seconds, the timer at 15 does nothing; an answer at 20 seconds is passed over in
    // the same way.
    if (std::exchange(answered_, true)) return;
    if (!response.succeeded()) trace("GetIslandDataFromServer :: request failed: {}", response.error().text());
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
    // The manager is reused from island to island, so it is cleaned before the new activities are
    // added.
    manager->cleanManager();
    // An event that has already happened is not registered: if the start event is stored and the
    // end event is not, only the end is added. A popup depends on no event and is added
    // regardless.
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
