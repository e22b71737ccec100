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
int listenToSystem() {
    const int link = socket(AF_NETLINK, SOCK_RAW | SOCK_CLOEXEC | SOCK_NONBLOCK, NETLINK_ROUTE);
    sockaddr_nl address{.nl_family = AF_NETLINK, .nl_groups = RTMGRP_LINK | RTMGRP_IPV4_IFADDR | RTMGRP_IPV6_IFADDR};
    if (link >= 0) bind(link, reinterpret_cast<sockaddr*>(&address), sizeof address);
    return link;
}
bool heardSystem(int link) {
    char news[8192];
    bool heard = false;
    while (recv(link, news, sizeof news, 0) > 0) heard = true;
    return heard;
}
#else
int listenToSystem() { return -1; }
bool heardSystem(int) { return false; }
#endif
} // namespace

Network& Network::instance() {
    static Network network;
    return network;
}

Network::Network() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    system_ = listenToSystem();
    thread_ = std::thread([this] { run(); });
}

Network::~Network() {
    closing_ = true;
    curl_multi_wakeup(multi_);
    thread_.join();
    for (auto& transfer : running_) curl_multi_remove_handle(multi_, transfer->curl);
    running_.clear();
    curl_multi_cleanup(multi_);
}

void Network::start(std::shared_ptr<Transfer> transfer) { order({std::move(transfer), true}); }
void Network::stop(std::shared_ptr<Transfer> transfer) { order({std::move(transfer), false}); }

void Network::order(Order order) {
    {
        std::lock_guard lock(mutex_);
        orders_.push_back(std::move(order));
    }
    curl_multi_wakeup(multi_);
}

void Network::run() {
    while (!closing_) {
        obey();
        int running, left;
        curl_multi_perform(multi_, &running);
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left))
            if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
        curl_waitfd system{system_, CURL_WAIT_POLLIN, 0};
        curl_multi_poll(multi_, &system, system_ < 0 ? 0 : 1, 60'000, nullptr);
        if (system.revents && heardSystem(system_)) post([this] { changed.dispatch(); });
    }
}

void Network::obey() {
    std::vector<Order> orders;
    {
        std::lock_guard lock(mutex_);
        orders.swap(orders_);
    }
    for (Order& order : orders) {
        if (order.starts) {
            order.transfer->prepare();
            curl_multi_add_handle(multi_, order.transfer->curl);
            running_.push_back(std::move(order.transfer));
        } else if (std::erase(running_, order.transfer)) {
            curl_multi_remove_handle(multi_, order.transfer->curl);
        }
    }
}

void Network::finish(CURL* curl, CURLcode code) {
    const auto found = std::ranges::find(running_, curl, [](auto& transfer) { return transfer->curl; });
    const std::shared_ptr<Transfer> transfer = *found;
    running_.erase(found);
    transfer->over(code);
    curl_multi_remove_handle(multi_, curl);
}

} // namespace platform
