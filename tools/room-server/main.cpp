// The room server for shared scenes, by default on this machine only (docs/multiplayer.md).

#include "platform/base/Loop.h"
#include "room-server/RoomServer.h"

#include <charconv>
#include <csignal>
#include <cstdio>
#include <fmt/core.h>
#include <poll.h>
#include <unistd.h>

using namespace rooms;

namespace {

constexpr char commandHelp[] = "Commands on standard input:\n"
                               "  ants COUNT     turns clients in test mode into load-test bots\n"
                               "  clear          stops all bots\n"
                               "  view on|off    switches the bots' observer view\n"
                               "  scene CLASS    sends everybody to the scene of that fully qualified name\n"
                               "  say TEXT       shows everybody an administrator's message\n";

// Succeeds only if the whole text is a number: "12" passes, while "12x", " 12" and an empty text
// fail. After a failure the number may have changed all the same, as "12x" leaves 12 in it.
template <class T> bool parse(std::string_view text, T& number) {
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end();
}

// Prints what happens on the server, and takes the operator's commands.
class Terminal : public Object {
public:
    Terminal(RoomServer* server, bool verbose) : server_(server) {
        server->logged.add(this, [](const std::string& line) { fmt::print("{}\n", line); });
        if (verbose) server->requested.add(this, &Terminal::printRequest);
    }

    // Takes at most one character per call, so "clear" and its line end need six calls. The wait
    // applies only while nothing has been typed, so a long line is not slowed down by it.
    void awaitInput(int milliseconds) {
        if (poll(&input_, 1, milliseconds) <= 0) return;
        char letter;
        // poll() skips a negative descriptor but still waits for the given time, so the main loop
        // does not start to spin once the input has ended.
        if (read(input_.fd, &letter, 1) != 1) input_.fd = -1; // The server goes on without input.
        else if (letter != '\n') line_ += letter;
        else {
            run(line_);
            line_.clear();
        }
    }

private:
    void printRequest(const Request& request) {
        fmt::print("{} sends {} {}\n", printable(request.user), printable(request.command), request.params.toString());
    }

    void run(const std::string& line) {
        using namespace game::protocol;
        const std::string command = line.substr(0, line.find(' '));
        // "say hello all" gives "say" and "hello all". For "clear" there is no space, and the
        // minimum of 6 and 5 keeps substr() within the line, so the rest is empty.
        const std::string rest = line.substr(std::min(command.size() + 1, line.size()));
        int32_t count = 0;
        // A count that can't be parsed falls through to the help, since no later branch matches
        // "ants". For "view", whatever is not "off" switches the view on.
        if (command == "ants" && parse(rest, count)) fmt::print("{}\n", server_->activateAnts(count).toString());
        else if (command == "clear") fmt::print("{}\n", server_->clearAnts().toString());
        else if (command == "view") server_->setAntViewport(rest != "off");
        else if (command == "scene")
            server_->respond("", CMD_CHANGE_SCENE, KeyedObject().putText(KEY_SCENE_CLASS, rest));
        else if (command == "say") server_->sendAdminMessage("", rest);
        else fmt::print("{}", commandHelp);
    }

    Ref<RoomServer> server_;
    pollfd input_{.fd = STDIN_FILENO, .events = POLLIN};
    std::string line_;
};

int usage() {
    fmt::print(stderr,
               "Usage: room-server [--address ADDRESS] [--port PORT] [--verbose]\n"
               "Listens on 127.0.0.1:{} unless told otherwise; port 0 takes a free one. --verbose prints requests.\n{}",
               game::protocol::PORT, commandHelp);
    return 2;
}

} // namespace

// The try block spans the whole function, so a server that can't be set up ends with a message and
// a failure code.
int main(int count, char** words) try {
    ServerOptions options;
    bool verbose = false;
    for (int i = 1; i < count; ++i) {
        // An option that takes a value is accepted only if another word follows it. An unknown
        // word, or a port that is not entirely a number, ends in the usage text.
        const std::string_view word = words[i];
        if (word == "--verbose") verbose = true;
        else if (word == "--address" && i + 1 < count) options.address = words[++i];
        else if (word != "--port" || i + 1 == count || !parse(words[++i], options.port)) return usage();
    }
    // Line buffering makes each line appear at once even if the output goes to a file or a pipe.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    std::signal(SIGTTIN, SIG_IGN); // Otherwise reading the terminal would stop a server in the background.

    const auto server = make<RoomServer>(options);
    const auto terminal = make<Terminal>(server, verbose);
    fmt::print("listening on {}:{}\n", options.address, server->port());
    for (;;) {
        Loop::pass();
        // Network work and typed commands take turns on this one thread. The short wait paces the
        // loop while nobody types, and it also bounds how long the input can hold up the next
        // pass.
        terminal->awaitInput(5);
    }
} catch (const std::exception& error) {
    fmt::print(stderr, "room-server: {}\n", error.what());
    return EXIT_FAILURE;
}
