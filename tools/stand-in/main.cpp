// Stands in for the identity service, the learning record store and the gateway, on this machine only
// (docs/servers.md).

#include "stand-in/services.h"

#include <filesystem>
#include <fmt/core.h>
#include <fstream>
#include <sys/stat.h>

using namespace standin;

namespace {

constexpr char loopback[] = "127.0.0.1";

// The file appears at once and complete, so that whoever waits for it can start the game.
bool writeDeployment(const std::string& path, int port, const std::string& credential, const std::string& roomPort) {
    // Must come before the file is opened, since the mask applies when a file is created. The file
    // holds the credential, and this way only its owner can read it.
    umask(077);
    std::ofstream file(path + ".part");
    file << fmt::format(R"(<deployment>
  <recordStoreCredential>{2}</recordStoreCredential>
  <accountHomePage>https://example.org</accountHomePage>
  <activityBase>https://example.org/activities/</activityBase>
  <defaultSecureHost>http://{0}:{1}</defaultSecureHost>
  <dataStore><config><host>{0}</host><scheme>http</scheme>
    <port service="idm">{1}</port><port service="lrs">{1}</port></config></dataStore>
  <site><testHost>{0}:{1}</testHost><sfsTest>{0}</sfsTest></site>
  <multiplayer><developmentHost>{0}</developmentHost><port>{3}</port></multiplayer>
</deployment>
)",
                        loopback, port, credential, roomPort);
    // Writes out what is still buffered, so it must come before the rename that makes the file
    // visible. If it fails, the stream keeps the error for the return value.
    file.close();
    std::error_code error;
    // With an error code the rename reports a failure instead of throwing.
    std::filesystem::rename(path + ".part", path, error);
    return file && !error;
}

int usage() {
    fmt::print(stderr, "Usage: stand-in FILE [USER:PASSWORD]... [--delay MILLISECONDS] [--room-port PORT]\n"
                       "Listens on a free port and writes the settings for \"islands --deployment FILE\".\n"
                       "While there is a file FILE.away, it answers every request with 503.\n");
    return 2;
}

} // namespace

int main(int count, char** words) {
    // The file has to come first, so an option in its place leads to the usage text.
    if (count < 2 || words[1][0] == '-') return usage();
    Passwords accounts;
    std::chrono::milliseconds delay{};
    std::string roomPort; // Where the room server listens, if not on its usual port.
    for (int i = 2; i < count; ++i) {
        const std::string word = words[i];
        // The first colon separates the two, so a password may contain more of them: "ann:a:b" is
        // the user "ann" with the password "a:b".
        const size_t colon = word.find(':');
        // Text that is no number gives a delay of 0.
        if (word == "--delay" && i + 1 < count) delay = std::chrono::milliseconds(std::atoi(words[++i]));
        else if (word == "--room-port" && i + 1 < count) roomPort = words[++i];
        else if (colon != word.npos) accounts[word.substr(0, colon)] = word.substr(colon + 1);
        else return usage();
    }
    std::setvbuf(stdout, nullptr, _IOLBF, 0);

    httplib::Server server;
    server.new_task_queue = [] { return new httplib::ThreadPool(1); }; // So the services need no locks.
    // A connection that stays open would occupy the only worker and keep all others waiting, so
    // each is closed after one request.
    server.set_keep_alive_max_count(1);
    const std::string away = std::string(words[1]) + ".away";
    // Runs before each request is routed. The file is looked up each time, so an outage can be
    // started and ended while the server runs. The sleep holds the only worker: with a delay of
    // 200, three requests at once are answered after about 200, 400 and 600 ms.
    server.set_pre_routing_handler([=](const httplib::Request&, httplib::Response& response) {
        std::this_thread::sleep_for(delay);
        if (!std::filesystem::exists(away)) return httplib::Server::HandlerResponse::Unhandled;
        response.status = 503;
        return httplib::Server::HandlerResponse::Handled;
    });
    server.set_logger([](const httplib::Request& request, const httplib::Response& response) {
        fmt::print("{} {} {}\n", request.method, request.path, response.status);
    });

    // The port is bound first because the gateway's address and the settings file need its number.
    // A failure gives a negative port, which is checked before the file is written.
    const int port = server.bind_to_any_port(loopback);
    // It is new on each run and reaches both the record store and the file, so a game has to read
    // the current file to be admitted.
    const std::string credential = "game:" + randomToken();
    addIdentityService(server, accounts);
    addRecordStore(server, credential);
    addGateway(server, fmt::format("http://{}:{}", loopback, port));
    if (port < 0 || !writeDeployment(words[1], port, credential, roomPort)) {
        std::perror("stand-in");
        return EXIT_FAILURE;
    }
    // Blocks until the server stops, so everything else has to be set up before.
    return server.listen_after_bind() ? EXIT_SUCCESS : EXIT_FAILURE;
}
