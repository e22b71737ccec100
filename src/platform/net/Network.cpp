/*
 * Runs curl transfers on one thread of its own. start() and stop() only queue a command and wake
 * that thread, which alone adds, drives and removes the transfers while it runs. The same loop
 * waits on a netlink socket, where there is one, and posts a dispatch of `changed` when something
 * arrives there.
 */
#include "platform/net/Network.h"

#include "platform/base/workers.h"

#include <algorithm>

#ifdef __linux__
#include <linux/rtnetlink.h>
#include <sys/socket.h>
#include <unistd.h>
#endif

namespace platform {

namespace {
#ifdef __linux__
// Subscribes to changes of links and of IPv4 and IPv6 addresses. The socket is non-blocking so
// that drainNetlink() stops when nothing is left.
int openNetlink() {
    const int link = socket(AF_NETLINK, SOCK_RAW | SOCK_CLOEXEC | SOCK_NONBLOCK, NETLINK_ROUTE);
    sockaddr_nl address{.nl_family = AF_NETLINK, .nl_groups = RTMGRP_LINK | RTMGRP_IPV4_IFADDR | RTMGRP_IPV6_IFADDR};
    if (link >= 0) bind(link, reinterpret_cast<sockaddr*>(&address), sizeof address);
    return link;
}
// Empties the queue without looking at the contents, so a burst of messages causes one signal.
// Unread messages would make the next wait return at once.
bool drainNetlink(int link) {
    char message[8192];
    bool received = false;
    while (recv(link, message, sizeof message, 0) > 0) received = true;
    return received;
}
#else
int openNetlink() { return -1; }
bool drainNetlink(int) { return false; }
#endif
} // namespace

Network& Network::instance() {
    static Network network;
    return network;
}

Network::Network() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    netlink_ = openNetlink();
    // The thread comes last, because run() uses the handles set above.
    thread_ = std::thread([this] { run(); });
}

Network::~Network() {
    closing_ = true;
    // Without the wake-up, the join could wait up to a minute for curl_multi_poll(). After the
    // join, this thread may use running_.
    curl_multi_wakeup(multi_);
    thread_.join();
    for (auto& transfer : running_) curl_multi_remove_handle(multi_, transfer->curl);
    running_.clear();
    curl_multi_cleanup(multi_);
}

void Network::start(std::shared_ptr<Transfer> transfer) { enqueue({std::move(transfer), true}); }
void Network::stop(std::shared_ptr<Transfer> transfer) { enqueue({std::move(transfer), false}); }

void Network::enqueue(Command command) {
    {
        std::lock_guard lock(mutex_);
        commands_.push_back(std::move(command));
    }
    curl_multi_wakeup(multi_);
}

void Network::run() {
    while (!closing_) {
        runCommands();
        int running, left;
        curl_multi_perform(multi_, &running);
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left))
            if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
        curl_waitfd system{netlink_, CURL_WAIT_POLLIN, 0};
        // A wake-up sent before this wait begins is remembered and ends it at once, so a command
        // queued since runCommands() is not delayed. A negative descriptor is left out by the
        // count of 0.
        curl_multi_poll(multi_, &system, netlink_ < 0 ? 0 : 1, 60'000, nullptr);
        if (system.revents && drainNetlink(netlink_)) post([this] { changed.dispatch(); });
    }
}

void Network::runCommands() {
    std::vector<Command> commands;
    {
        std::lock_guard lock(mutex_);
        // Swapping keeps the lock short: transfers are prepared after it is released.
        commands.swap(commands_);
    }
    for (Command& command : commands) {
        if (command.starts) {
            command.transfer->prepare();
            curl_multi_add_handle(multi_, command.transfer->curl);
            running_.push_back(std::move(command.transfer));
        } else if (std::erase(running_, command.transfer)) {
            curl_multi_remove_handle(multi_, command.transfer->curl);
        }
    }
}

void Network::finish(CURL* curl, CURLcode code) {
    const auto found = std::ranges::find(running_, curl, [](auto& transfer) { return transfer->curl; });
    // This copy keeps the transfer alive after its erasure, as its handle is still used below.
    // Only transfers in running_ have handles in multi_, so the search succeeds.
    const std::shared_ptr<Transfer> transfer = *found;
    running_.erase(found);
    transfer->finish(code);
    curl_multi_remove_handle(multi_, curl);
}

} // namespace platform
