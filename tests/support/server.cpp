/*
 * Accepts connections on one thread and serves each on a thread of its own, which reads one
 * request, records it, gets the answer from the test's function and then closes. The mutex guards
 * the record of requests but not the answer function, whose calls can overlap.
 */
#include "support/server.h"

#include <arpa/inet.h>
#include <chrono>
#include <sys/socket.h>
#include <unistd.h>

TestServer::TestServer(std::function<TestResponse(const TestRequest&)> answer) : answer_(std::move(answer)) {
    socket_ = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
    ::listen(socket_, 64);
    getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
    port_ = ntohs(address.sin_port);
    listener_ = std::thread([this] { listen(); });
}

TestServer::~TestServer() {
    // Makes the blocked accept() fail, which ends the listener. It is joined first because it may
    // still be adding to serving_; a held response must be released for the joins to finish.
    shutdown(socket_, SHUT_RDWR);
    listener_.join();
    for (auto& thread : serving_) thread.join();
    close(socket_);
}

std::string TestServer::address(std::string path) const { return "http://127.0.0.1:" + std::to_string(port_) + path; }

std::vector<TestRequest> TestServer::asked() {
    std::lock_guard lock(mutex_);
    return asked_;
}

void TestServer::listen() {
    for (int connection; (connection = accept(socket_, nullptr, nullptr)) >= 0;)
        serving_.emplace_back([this, connection] {
            serve(connection);
            close(connection);
        });
}

void TestServer::serve(int connection) {
    std::string text;
    char piece[65536];
    const auto more = [&] {
        const ssize_t got = recv(connection, piece, sizeof piece, 0);
        if (got > 0) text.append(piece, static_cast<size_t>(got));
        return got > 0;
    };
    while (text.find("\r\n\r\n") == text.npos)
        if (!more()) return;
    // For "GET /a HTTP/1.1\r\nHost: x\r\n\r\n", line is 15 and head is 28, so headers gets the 9
    // characters "Host: x\r\n".
    const size_t head = text.find("\r\n\r\n") + 4, line = text.find("\r\n");
    TestRequest asked{.headers = text.substr(line + 2, head - line - 4)};
    asked.method = text.substr(0, text.find(' '));
    asked.path =
        text.substr(asked.method.size() + 1, text.find(' ', asked.method.size() + 1) - asked.method.size() - 1);
    const size_t announced = asked.headers.find("Content-Length: ");
    const size_t length = announced == text.npos ? 0 : std::stoul(asked.headers.substr(announced + 16));
    while (text.size() < head + length)
        if (!more()) return;
    asked.body = text.substr(head);
    {
        // Recorded before the answer is sent, so a client that has its response will find the
        // request in asked().
        std::lock_guard lock(mutex_);
        asked_.push_back(asked);
    }

    const TestResponse answer = answer_(asked);
    const auto tell = [&](std::string_view part) {
        while (!part.empty()) {
            const ssize_t sent = send(connection, part.data(), part.size(), MSG_NOSIGNAL);
            if (sent <= 0) return;
            part.remove_prefix(static_cast<size_t>(sent));
        }
    };
    std::this_thread::sleep_for(std::chrono::milliseconds(answer.delay));
    if (answer.silent) return;
    // Announces the full body length even when breaksOff cuts the body short, so the client can
    // tell that bytes are lacking.
    tell("HTTP/1.1 " + std::to_string(answer.status) + " Told\r\nConnection: close\r\nContent-Length: " +
         std::to_string(answer.body.size()) + "\r\n" + answer.headers + "\r\n");
    if (asked.method == "HEAD") return;
    const std::string_view body = std::string_view(answer.body).substr(0, answer.breaksOff);
    tell(body.substr(0, body.size() / 2));
    // Blocks while the flag is true, so the test must store false and notify it. Of 10 bytes with
    // breaksOff 5, 2 go out before this and 3 after.
    if (answer.held) answer.held->wait(true);
    tell(body.substr(body.size() / 2));
}
