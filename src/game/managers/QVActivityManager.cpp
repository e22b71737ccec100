/*
 * Turns game events, learning games and stars into start and completion statements for the data
 * store. The ids registered for an event or popup are looked up here, and each goes through
 * sendRequest(), which builds its address from the island, the scene's act and the id. Events are
 * listened to anew after every scene load, because removing a scene drops all event listeners.
 */
#include "game/managers/QVActivityManager.h"

#include "engine/ShellApi.h"
#include "engine/group/DisplayGroup.h"
#include "game/data/scene/SceneData.h"
#include "game/managers/SceneManager.h"
#include "game/managers/ServerProgress.h"
#include "game/proxy/Deployment.h"
#include "gov/ardwyn/expapi/statementVerbs.h"
#include "platform/base/trace.h"

#include <array>

namespace game {

namespace {
// The quizzes of the island "future" are all played in act 0, but each belongs to one of the acts from 1 on.
std::string futureAct(std::string_view popupId) {
    // The order matters, as a host's position gives the act: "lisa_quizgame" is at index 1 and
    // yields "act2". An unlisted popup stays in "act0".
    constexpr std::array hosts = {"morris", "lisa", "trevor", "dee", "rob", "zarava", "natalie", "player"};
    for (size_t i = 0; i < hosts.size(); ++i)
        if (popupId == hosts[i] + std::string("_quizgame")) return "act" + std::to_string(i + 1);
    return "act0";
}
} // namespace

void QVActivityManager::construct() {
    if (const Ref<SceneManager> scenes = shellApi->sceneManager())
        scenes->sceneLoaded.add(this, &QVActivityManager::listenToEvents);
}

void QVActivityManager::cleanManager() { started_ = ended_ = popups_ = {}; }

// A scene takes all event listeners with it.
void QVActivityManager::listenToEvents() {
    shellApi->eventTriggered().add(this, &QVActivityManager::handleEventTriggered);
}

void QVActivityManager::handleEventTriggered(const std::string& event) {
    for (const std::string& id : getStartActivityId(event)) sendRequest(id, gov::expapi::START_VERB);
    // Erasing after the loop makes the event report its activities once; the loop still reads the
    // list that is erased here.
    started_.erase(event);
    for (const std::string& id : getEndActivityId(event)) sendRequest(id, gov::expapi::COMPLETE_VERB);
    ended_.erase(event);
}

void QVActivityManager::sendPopup(const std::string& popupId, const std::optional<ValueMap>& results) {
    // Even an empty result map means completion; only absent results mean a start.
    const char* verb = results ? gov::expapi::COMPLETE_VERB : gov::expapi::START_VERB;
    for (const std::string& id : getPopupActivityId(popupId))
        sendRequest(id, verb, results.value_or(ValueMap()), popupId);
}

void QVActivityManager::sendStar(const std::string& star) { sendRequest(star, gov::expapi::COMPLETE_VERB); }

void QVActivityManager::sendRequest(const std::string& id, const std::string& verb, const ValueMap& results,
                                    std::string_view popupId) {
    const Ref<SceneData> scene = ShellApi::dataOfScene(shellApi->sceneGroup().get());
    // Between two scenes there is no act to report, so the request is dropped.
    if (!scene) return;
    std::string act = scene->actId.empty() ? "null" : scene->actId;
    if (shellApi->island == "future" && act == "act0" && id.find("supplementary1") != id.npos) act = futureAct(popupId);
    // On "future" in act0, "supplementary1" with popup "lisa_quizgame" ends in
    // "future/act2/supplementary1".
    const std::string iri = Deployment::current().activityBase + shellApi->island + '/' + act + '/' + id;
    trace("Sending Following Activity Request: {}   {}", iri, verb);
    ServerProgress::store(*shellApi, DataStoreRequest::xAPIStatementStorageRequest(iri, verb, results));
}

} // namespace game
