#pragma once
// A listening socket on this machine that a test drives byte by byte, to play a server that misbehaves.

#include "support/wait.h"

#include <arpa/inet.h>
#include <stdexcept>
#include <string>
#include <string_view>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

class RawServer {
public:
    // One that does not listen refuses connections, and keeps its port from being given to another test.
    explicit RawServer(bool listens = true) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        if (bind(listener_, reinterpret_cast<sockaddr*>(&address), size) || (listens && listen(listener_, 8)))
            throw std::runtime_error("cannot listen");
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    RawServer(const RawServer&) = delete;
    ~RawServer() {
        hangUp();
        close(listener_);
    }

    // These two run the event loop while they wait. It never reads what the client sends.
    bool accept() {
        hangUp();
        return waitUntil([&] { return (peer_ = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK)) >= 0; });
    }
    bool write(std::string_view bytes) {
        return waitUntil([&] {
            bytes.remove_prefix(offer(bytes));
            return bytes.empty();
        });
    }
    size_t offer(std::string_view bytes) const { // Returns how many of them the system has taken.
        const ssize_t sent = send(peer_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        return sent > 0 ? static_cast<size_t>(sent) : 0;
    }
    void hangUp() {
        if (peer_ >= 0) close(std::exchange(peer_, -1));
    }

    uint16_t port = 0;

private:
    const int listener_ = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    int peer_ = -1;
};
