// What scenes and screens do with server storage, and inside a web page.

#include "game/abilities/AddFollower.h"
#include "game/abilities/SpecialAbilityData.h"
#include "game/data/ProxyUtils.h"
#include "game/data/character/LookConverter.h"
#include "game/data/scene/SceneData.h"
#include "game/managers/PhotoManager.h"
#include "game/managers/QVActivityManager.h"
#include "game/proxy/DataStoreProxy.h"
#include "game/proxy/ServerProxy.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "game/ui/costumizer/Closet.h"
#include "game/ui/costumizer/Costumizer.h"
#include "game/util/SkinUtils.h"
#include "platform/data/json.h"
#include "support/hudLevel.h"
#include "support/online.h"
#include "support/server.h"
#include "support/traces.h"

#include <fmt/core.h>

namespace game {

namespace {

// A specialised store, since neither of the game's own serves the closet or photos.
struct SiteStore : DataStoreProxy {
    using DataStoreProxy::readLSO, DataStoreProxy::refillLSO;
    // Storing is recorded just like retrieving, so a test finds either kind of request in last.
    int store(const DataStoreRequest& request, ResponseCallback callback) override {
        return retrieve(request, std::move(callback));
    }
    // Answers nothing by itself: the test decides when to call respond and with what. A new
    // request replaces the previous one and its callback, so a test that wants both answered must
    // answer the first before the second is made.
    int retrieve(const DataStoreRequest& request, ResponseCallback callback) override {
        last = request;
        respond = std::move(callback);
        return NO_REQUEST;
    }
    DataStoreRequest last;
    ResponseCallback respond;
};

struct IslandLevel : MoxRoredorScene {
    using MoxRoredorScene::playerDidAcceptNewLook;
    void addUI(Container*) override {}
};

bool showsText(const DisplayObject& object, std::string_view text) {
    if (const auto* field = dynamic_cast<const TextField*>(&object))
        return field->text().find(text) != std::string::npos;
    const auto* container = dynamic_cast<const Container*>(&object);
    return container &&
           std::ranges::any_of(container->children(), [&](auto& child) { return showsText(*child, text); });
}

struct OnlineLevel : HudLevel, ServerStorage {
    OnlineLevel() : HudLevel(MOUSE) {
        sceneClass = "game.scenes.test.level.IslandLevel";
        // The class registration outlives a single fixture, so a second OnlineLevel must find it
        // done instead of repeating it. It has to exist before enter(), which goes to the scene
        // named by sceneClass.
        if (!classOf<IslandLevel>.data)
            ClassOf<IslandLevel>().named("game.scenes.test.level.IslandLevel").kind(Kind::Scene);
        enter();
    }
    // Waits for a message box with the text, and confirms it.
    void confirm(Group& opener, std::string_view text) {
        // Settling first lets pending answers arrive, and the frame after it lets their box open.
        // The box is then the opener's last child.
        settle();
        play(1);
        const auto* box = dynamic_cast<Popup*>(opener.children().back().get());
        REQUIRE(box);
        CHECK(showsText(*box->screen, text));
        tapOn(box->screen->getChildByName("okButton"));
        play(1);
    }
};

struct LevelInPage : OnlineLevel {
    // Members are built after the base class, so the level has already been entered when the page
    // and the site store appear.
    TestPage page;
    Ref<SiteStore> site = shell->addManager<IDataStore>(make<SiteStore>());
};

} // namespace

TEST_CASE_FIXTURE(OnlineLevel, "after a conflict the server's look is offered, and taken only if it is one") {
    std::string stored;
    // Reads give the current value of stored, and any other method gets 412, so each save here
    // ends in a conflict. stored is captured by reference, which lets the loop below change the
    // answer.
    TestServer server([&](const TestRequest& asked) {
        return asked.method == "GET" ? TestResponse{.body = stored} : TestResponse{.status = 412};
    });
    shell->addManager<IDataStore>(make<ServerProxy>())->host = server.address("").substr(7);
    shell->saveLook();
    shell->currentProfile()->look->skinColor = 1;
    Group& ui = *group<SceneUIGroup>(SceneUIGroup::GROUP_ID);
    // The row that changes the look stands last, because the others expect skinColor still to be
    // 1. An HTML page and an empty object are no look and leave it alone.
    for (const auto& [body, message, color] : {std::tuple{"<html/>", "Update failed", 1},
                                               {"{}", "Update failed", 1},
                                               {R"({"skinColor":2})", "Update complete.", 2}}) {
        stored = body;
        static_cast<IslandLevel&>(*shell->currentScene()).playerDidAcceptNewLook();
        confirm(ui, "Storage unavailable.");
        confirm(ui, message);
        CHECK(shell->currentProfile()->look->skinColor == color);
    }
}

TEST_CASE_FIXTURE(OnlineLevel, "a statement names the scene's act, but on the future island its quiz's") {
    const auto activities = shell->addManager(make<QVActivityManager>());
    activities->addPopupActivity("supplementary1", "lisa_quizgame");
    activities->addPopupActivity("supplementary1", "other_quizgame");
    activities->addPopupActivity("main", "dee_quizgame");
    // The act is replaced just for lisa_quizgame on the future island while the scene says act0:
    // it becomes act2. With act5, another quiz or the ice island the scene's own act is kept, and
    // a scene without an act gives null.
    const struct {
        const char *island, *act, *popup, *expected;
    } cases[] = {
        {"future", "act0", "lisa_quizgame", "future/act2/supplementary1"},
        {"future", "act0", "other_quizgame", "future/act0/supplementary1"},
        {"future", "act5", "lisa_quizgame", "future/act5/supplementary1"},
        {"future", "act0", "dee_quizgame", "future/act0/main"},
        {"ice", "act0", "lisa_quizgame", "ice/act0/supplementary1"},
        {"ice", "", "dee_quizgame", "ice/null/main"},
    };
    const Traces log;
    for (const auto& [island, act, popup, expected] : cases) {
        shell->island = island;
        scene()->sceneData->actId = act;
        activities->sendPopup(popup);
        // The space after the address makes the match end there, so a longer address can't pass.
        CHECK(log.last().find(fmt::format("https://example.org/{} ", expected)) != std::string::npos);
    }
}

TEST_CASE_FIXTURE(LevelInPage, "in a web page the closet is the server's") {
    hud()->openCostumizer({.skipNPCCheck = true});
    play(1.6);
    const auto costumizer = group<Costumizer>(Costumizer::GROUP_ID);
    for (const auto& [status, message] :
         {std::pair{36, "30 looks"}, {41, "Save your game"}, {22, "Could not access"}}) {
        tapOn(costumizer->content->child<Clip>("panel_R.addLook"));
        REQUIRE(site->last.dataDescriptor == DataStoreRequest::CLOSET_LOOK);
        // The callback is taken out of respond before it runs, so a request that it sends can
        // leave its own callback there.
        std::exchange(site->respond, {})(MoxResponse(status));
        confirm(*costumizer, message);
    }
    CHECK(shell->currentProfile()->closetLooks.empty());

    tapOn(costumizer->content->child<Clip>("panel_R.closet"));
    play(1.5);
    REQUIRE(site->last.dataDescriptor == DataStoreRequest::CLOSET_LOOKS);
    // The entry "8" holds text instead of a look. The closet must still show "9", whose key comes
    // back as lookItemtID when that look is deleted.
    site->respond(
        MoxResponse(7, readJson(R"({"closetLooks":[{"8":"broken"},{"9":{"skinColor":1,"shirt":"4"}}]})").map()));
    play(1);
    const auto closet = group<Closet>(Closet::GROUP_ID);
    CHECK(SkinUtils::getLookAspect(closet->getEntityById("closetModel2"), "shirt").text() == "4");
    tapOn(closet->screen->getChildByName("trashcan"));
    confirm(*closet, "delete this look");
    CHECK(site->last.requestData["lookItemtID"] == Value("9"));
    // SiteStore has not answered the deletion, so the look is hidden without waiting for the
    // server.
    CHECK_FALSE(artOf(closet->getEntityById("closetModel2"))->visible());
}

TEST_CASE_FIXTURE(LevelInPage, "a photo is sent with the player's look") {
    shell->addManager(make<PhotoManager>())->take("beach", "test", SkinUtils::getLook(shell->player));
    CHECK(site->last.requestData["photoID"] == Value("beach"));
    CHECK(site->last.requestData["lookData"].as<PlayerLook>());
}

TEST_CASE_FIXTURE(LevelInPage, "in a web page followers are mirrored in the legacy game's store") {
    const auto follower = [&](const char* id, const char* parameter) {
        const auto ability = make<SpecialAbilityData>(Xml::read(
            fmt::format("<specialAbility id='{}'><className>game.data.specialAbility.character.AddFollower</className>"
                        "<parameters>{}</parameters></specialAbility>",
                        id, parameter)));
        shell->specialAbilityManager()->addSpecialAbility(*shell->player, ability);
        return ability;
    };
    const Ref<LocalStore> legacy = ProxyUtils::as2lso();
    // The legacy store is written when the page embeds the game; otherwise a new follower leaves
    // it empty.
    page.embedsTheGame = false;
    follower("Follower", "<param id='num'>3</param>");
    CHECK(legacy->values.empty());

    page.embedsTheGame = true;
    follower("Follower", "<param id='num'>4</param>");
    const auto character = follower("Mox Follower", "<param id='look'>1,2</param>");
    // The Follower with num 4 has replaced the one with num 3, so each kind appears once, the
    // newest first.
    CHECK(site->last.requestData["look"].text().ends_with("^moxFollowed:1,2^followed:4"));
    follower("Follower", "<param id='num'>5</param>");
    // The two lists run in parallel: index 0 pairs moxFollowed with "1,2", index 1 pairs followed
    // with the number 5. Removing an ability must take its entry out of both.
    CHECK(toJson(legacy->values) ==
          R"({"specialAbility":["moxFollowed","followed"],"specialAbilityParams":[["1,2"],[5]]})");
    shell->specialAbilityManager()->removeSpecialAbility(*shell->player, *character);
    CHECK(toJson(legacy->values) == R"({"specialAbility":["followed"],"specialAbilityParams":[[5]]})");

    legacy->values["returnQuest"] = 7;
    // refillLSO drops the follower lists but keeps returnQuest. With the new pass_hash, whose
    // value the log hides, that makes two properties.
    SiteStore::refillLSO(*legacy, {{"pass_hash", "tulip"}});
    page.log.clear();
    site->readLSO("Char");
    CHECK(page.log == "pass_hash == …\nreturnQuest == 7\nChar contained 2 properties\n");
}

TEST_CASE_FIXTURE(LevelInPage, "in a web page a sponsored follower goes when its campaign has ended") {
    const auto stays = [&](const char* campaign) {
        const auto ability = make<SpecialAbilityData>(&classOf<AddFollower>);
        ability->params.addParam("campaignId", campaign);
        shell->specialAbilityManager()->addSpecialAbility(*shell->player, ability, true);
        play(0.1);
        return !shell->currentProfile()->specialAbilityDatas.empty();
    };
    CHECK(stays("302")); // The page has no list.
    const Ref<LocalStore> legacy = ProxyUtils::as2lso();
    // With a list present, a campaign that is not on it has ended: 17 is listed and stays, 302 is
    // not and goes. The last check wants specialAbilityDatas empty, so the follower for 17 must be
    // gone by then as well.
    legacy->values["currentcampaigns"] = Value::List{Value("301"), Value("17")};
    CHECK(stays("17"));
    CHECK(!stays("302"));
}

TEST_CASE_FIXTURE(LevelInPage, "logging out clears the page's cookie") {
    page.embedsTheGame = false; // An embedded game leaves logging out to its page.
    openMenu();
    tapButton(Hud::SETTINGS);
    play(0.5);
    const Ref<Popup> panel = dynamic_cast<Popup*>(hud()->children().back().get());
    tapOn((panel->content ? panel->content : panel->screen)->getChildByName("logOutButton"));
    play(0.5);
    // The confirmation opens as a child of the settings panel, so the panel has to stay until it
    // is answered; the test removes it at the end.
    tapOn(static_cast<Popup&>(*panel->children().back()).screen->getChildByName("okButton"));
    CHECK(within(1, [&] { return page.cookieValue.empty(); }));
    panel->remove();
    play(0.1);
}

} // namespace game
