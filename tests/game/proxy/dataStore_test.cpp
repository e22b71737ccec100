/*
 * Checks, without a server, what DataStoreRequest's factories put into a request and how
 * MoxResponse turns a parsed answer into a status and a text. The factories are compared with a
 * table of request type, data descriptor and JSON, the stored look with the text that
 * LookConverter writes for the same LookData. Requests and responses don't meet here: a response
 * is filled by updateFromObject and judged by toString and succeeded.
 */
#include "game/data/character/LookConverter.h"
#include "game/proxy/IDataStore.h"
#include "game/scene/Scene.h"
#include "platform/data/json.h"

#include <doctest/doctest.h>

using namespace game;

TEST_CASE("each factory builds the request that the servers expect") {
    using R = DataStoreRequest;
    // In these rows type 1 goes with storing, deletion and logout, 2 with asking and 3 with the
    // internal request, so descriptor 18 can serve settings both ways. An island reset sends
    // "Ice_as3" for "ice", but plain "Ice" when its second argument is true. The caller's fields
    // override the defaults of an xAPI statement: {"verbID", "w"} replaces the "v" of the
    // argument.
    const struct {
        R request;
        unsigned type, descriptor;
        const char* data;
    } cases[] = {
        {R(), 2, 0, "{}"},
        {R::storageRequest(), 1, 0, "{}"},
        {R::internalRequest(), 3, 0, "{}"},
        {R::closetLooksRetrievalRequest(), 2, 3, R"({"numLooks":30,"offset":0})"},
        {R::closetLookDeletionRequest("7"), 1, 5, R"({"lookItemtID":"7"})"},
        {R::sceneVisitStorageRequest(nullptr, 1, 2, "left"), 1, 7,
         R"({"scene":null,"playerX":1,"playerY":2,"playerDirection":"left"})"},
        {R::userFieldStorageRequest("a", 3, "ice"), 1, 8, R"({"fieldID":"a","fieldValue":3,"islandName":"ice"})"},
        {R::userFieldRetrievalRequest("a"), 2, 8, R"({"fieldID":"a","islandName":""})"},
        {R::userFieldsRetrievalRequest({"a"}, "ice"), 2, 8, R"({"fieldIDs":["a"],"islandName":"ice"})"},
        {R::userTribeRetrievalRequest(), 2, 9, "{}"},
        {R::islandStartStorageRequest("ice"), 1, 10, R"({"islandName":"ice"})"},
        {R::islandFinishStorageRequest("ice"), 1, 11, R"({"islandName":"ice"})"},
        {R::islandResetStorageRequest("ice"), 1, 12, R"({"islandName":"Ice_as3"})"},
        {R::islandResetStorageRequest("ice", true), 1, 12, R"({"islandName":"Ice"})"},
        {R::itemGainedStorageRequest("net", "ice"), 1, 13, R"({"itemName":"net","itemType":"ice"})"},
        {R::itemRemovedStorageRequest("net", "ice"), 1, 14, R"({"itemName":"net","itemType":"ice"})"},
        {R::eventsCompletedStorageRequest({"a"}, "ice"), 1, 15, R"({"events":["a"],"islandName":"ice"})"},
        {R::eventsDeletedStorageRequest({"a"}, "ice"), 1, 16, R"({"events":["a"],"islandName":"ice"})"},
        {R::featureStatusRequest("chat"), 2, 17, R"({"featureName":"chat"})"},
        {R::settingsRetrievalRequest(), 2, 18, "{}"},
        {R::settingsStorageRequest(1, 2, 3, 60, 4), 1, 18,
         R"({"musicVolume":1,"effectsVolume":2,"dialogSpeed":3,"qualityLevel":60,"preferredLanguage":4})"},
        {R::playerPrefsStorageRequest(1, 2, 3, "en"), 1, 18,
         R"({"musicVolume":1,"effectsVolume":2,"dialogSpeed":3,"language":"en"})"},
        {R::playerPrefsRetrievalRequest("ann"), 2, 18, R"({"userName":"ann"})"},
        {R::credentialsRequest("ann", "a&b=%"), 2, 19, R"({"username":"ann","password":"a&b=%"})"},
        {R::userInfoRequest("t"), 2, 20, R"({"token":"t"})"},
        {R::avatarLookStorageRequest("x"), 1, 21, R"({"lookString":"x"})"},
        {R::playerLookRetrievalRequest("ann", "null"), 2, 21, R"({"userName":"ann"})"},
        {R::playerInfoRetrievalRequest("ann", "Ann Lee"), 2, 22, R"({"userName":"ann","avatarName":"Ann Lee"})"},
        {R::logoutRequest("t"), 1, 23, R"({"token":"t"})"},
        {R::activityStateStorageRequest("a", "s", {{"n", 1}}), 1, 24, R"({"n":1,"activityID":"a","stateID":"s"})"},
        {R::activityStateRetrievalRequest("a", "s"), 2, 24, R"({"activityID":"a","stateID":"s"})"},
        {R::xAPIStatementStorageRequest("a", "v"), 1, 25, R"({"verbID":"v","activityID":"a"})"},
        {R::xAPIStatementStorageRequest("a", "v", {{"verbID", "w"}}), 1, 25, R"({"verbID":"w","activityID":"a"})"},
        {R::meDataRequest(), 2, 26, "{}"},
    };
    for (const auto& expected : cases) {
        CAPTURE(expected.descriptor);
        CHECK(expected.request.requestType == expected.type);
        CHECK(expected.request.dataDescriptor == expected.descriptor);
        // The JSON is compared as text, so the order of the keys counts as well: an activity state
        // puts the caller's "n" before activityID and stateID.
        CHECK(toJson(expected.request.requestData) == expected.data);
    }
    // playerInfo holds JSON as text inside the request, hence the second parse before direction
    // can be read.
    const R info = R::playerInfoStorageRequest(*make<Scene>(), 1, 2, "left");
    CHECK(readJson(info.requestData["playerInfo"].text())["direction"].text() == "left");
}

TEST_CASE("a stored look ends with the player's followers, the newest first") {
    // The list runs from the oldest to the newest, so the stored text reverses it: the Mox
    // Follower's look comes first, then the Follower's num 5. The parameter x, the Follower
    // without parameters and the Balloon leave no trace.
    const std::vector<Xml> abilities{
        Xml::read(R"(<a id="Follower"><parameters><param id="x">1</param><param id="num">5</param></parameters></a>)"),
        Xml::read(R"(<a id="Follower"/>)"), Xml::read(R"(<a id="Balloon"/>)"),
        Xml::read(R"(<a id="Mox Follower"><parameters><param id="look">1,2</param></parameters></a>)")};
    const LookData look;
    CHECK(DataStoreRequest::playerLookStorageRequest(look, abilities).requestData["look"].text() ==
          LookConverter::getLookStringFromLookData(look) + "^moxFollowed:1,2^followed:5");
}

TEST_CASE("a response takes a server's answer and describes itself without secrets") {
    // An error without a status reads as undefined, an unreadable status such as "abc" as problem,
    // and the text "7" counts like the number 7. The value of ticket is replaced by …, while name
    // is shown; the status isn't repeated among the data.
    const std::pair<const char*, const char*> cases[] = {
        {"{}", "uninitialized"},
        {R"({"error":"x"})", R"(undefined, error: "x")"},
        {R"({"status":"abc"})", "problem,"},
        {R"({"status":409})", "lookup-failed,"},
        {R"({"name":"Ann Lee","status":"7"})", "success, data: name=Ann Lee"},
        {R"({"status":7,"ticket":"a b&c","n":1})", "success, data: ticket=…&n=1"},
    };
    for (const auto& [answer, text] : cases) {
        MoxResponse response;
        response.updateFromObject(readJson(answer).map());
        CHECK(response.toString() == "[MoxResponse status: " + std::string(text) + "]");
        CHECK(response.succeeded() == std::string_view(text).starts_with("success"));
    }
}
