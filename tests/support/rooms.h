#pragma once
// A room server in the test's own process, and real clients for it. Everything moves with the event loop's frames, and
// the server's states follow the Clock.
//
//     TestRooms rooms;
//     rooms.install(*game.shell);                              // The game's manager, not yet connected.
//     const auto ann = rooms.join("ann", "test", "Level");     // Another player.
//     ann->send("A", action, ann->lastJoinedRoom());
//     rooms.server->respond("", "S_CHG", change);              // As if the server had thought of it.
//     CHECK(game.until([&] { return rooms.requests("U").size() == 3; }));

#include "engine/ShellApi.h"
#include "game/data/CommunicationData.h"
#include "game/multiplayer/SmartFoxManager.h"
#include "game/proxy/Deployment.h"
#include "game/proxy/IDataStore.h"
#include "room-server/RoomServer.h"
#include "support/wait.h"

#include <map>
#include <stdexcept>

// A data store that only answers which features are on. It never answers for a feature that it does not list.
struct FeatureStore : game::IDataStore {
    static game::MoxResponse status(const char* value) {
        return game::MoxResponse(game::GatewayConstants::AMFPHP_SUCCESS, platform::ValueMap{{"feature_status", value}});
    }
    std::map<std::string, game::MoxResponse> answers = {{"smartfox", status("on")}};
    std::vector<std::string> asked;
    platform::Ref<game::CommunicationData> hosts = platform::make<game::CommunicationData>();

    int retrieve(const game::DataStoreRequest& request, ResponseCallback callback) override {
        asked.push_back(request.requestData["featureName"].text());
        if (const auto answer = answers.find(asked.back()); answer != answers.end())
            platform::later({this, &FeatureStore::deliver, answer->second,
                             std::make_shared<ResponseCallback>(std::move(callback))});
        return NO_REQUEST;
    }
    void deliver(const game::MoxResponse& answer, const std::shared_ptr<ResponseCallback>& callback) {
        (*callback)(answer);
    }

    std::string gameHost() const override { return ""; }
    std::string fileHost() const override { return ""; }
    std::string secureHost() const override { return ""; }
    std::string adHost() const override { return ""; }
    platform::Ref<game::CommunicationData> commData() const override { return hosts; }
    int store(const game::DataStoreRequest&, ResponseCallback) override { return NO_REQUEST; }
    void init(const platform::Ref<game::CommunicationData>&) override {}
    void cancelGatewayRequest(int) override {}
    void useDefaultSecureURL() override {}
};

// A client that keeps the extension responses it gets.
struct TestClient : platform::RoomClient {
    TestClient() {
        extensionResponse.add(this, [this](const platform::ExtensionResponse& response) {
            responses[response.command].push_back(response.params);
        });
    }
    std::map<std::string, std::vector<platform::KeyedObject>> responses; // By command.
};

class TestRooms {
public:
    static constexpr char loopback[] = "127.0.0.1";
    static constexpr char defaultLook[] = "0,16764057,5382915,16764057,100,3,1,2,4,11,bald,1,1,1,1,1,1,none:";

    explicit TestRooms(rooms::ServerOptions options = {}) {
        options.port = 0;
        server = platform::make<rooms::RoomServer>(options);
        server->requested.add(log_.get(), &Log::add);
        features->hosts->sfsHost = loopback;
        game::Deployment::current().multiplayer = {.developmentHost = loopback, .port = server->port()};
    }
    ~TestRooms() {
        game::Deployment::current().multiplayer = {};
        game::SmartFoxManager::TEST_MODE_ON = false;
    }

    // Registers `features` as the game's data store, and a multiplayer manager.
    platform::Ref<game::SmartFoxManager> install(engine::ShellApi& shell) {
        shell.addManager<game::IDataStore>(features);
        return shell.addManager(platform::make<game::SmartFoxManager>());
    }

    // These run the event loop, but not the Clock or the engine, until the new client has got that far.
    platform::Ref<TestClient> logIn(const std::string& name) {
        const auto client = platform::make<TestClient>();
        client->connect(loopback, server->port());
        require([&] { return client->isConnected(); });
        client->logIn(name, "", app::AppConfig::multiplayerZone);
        require([&] { return client->mySelf() != nullptr; });
        return client;
    }
    platform::Ref<TestClient> join(const std::string& name, const std::string& island, const std::string& scene,
                                   const std::string& look = defaultLook, const char* type = "S_PUB") {
        const auto client = logIn(name);
        client->send("UC", platform::KeyedObject().putText("char_look", look).putText("char_name", name));
        client->send("joinScene",
                     platform::KeyedObject().putText("type", type).putText("island", island).putText("scene", scene));
        require([&] { return client->lastJoinedRoom() != nullptr; });
        return client;
    }

    // Returns once the server has served what the client has sent, and the client has got what was sent to it.
    static void roundTrip(platform::RoomClient& client) {
        const auto listener = platform::make<Echo>();
        client.extensionResponse.add(listener.get(), &Echo::listen);
        client.send("GS");
        require([&] { return listener->heard; });
    }

    // The requests with that command that the server has received, from one user or from all.
    std::vector<rooms::Request> requests(std::string_view command, std::string_view user = {}) const {
        std::vector<rooms::Request> found;
        for (const rooms::Request& request : log_->all)
            if (request.command == command && (user.empty() || request.user == user)) found.push_back(request);
        return found;
    }

    platform::Ref<rooms::RoomServer> server; // Set it to null, and the server dies.
    const platform::Ref<FeatureStore> features = platform::make<FeatureStore>();

private:
    struct Log : platform::Object {
        void add(const rooms::Request& request) { all.push_back(request); }
        std::vector<rooms::Request> all;
    };
    struct Echo : platform::Object {
        void listen(const platform::ExtensionResponse& response) { heard |= response.command == "GS"; }
        bool heard = false;
    };
    template <class F> static void require(F&& condition) {
        if (!waitUntil(condition)) throw std::runtime_error("the room server does not answer");
    }

    const platform::Ref<Log> log_ = platform::make<Log>();
};
