#pragma once
// One exchange over HTTP. Many run at once.
//
//     auto exchange = make<HttpExchange>(HttpRequest{.address = host + "/me"});
//     exchange->complete.add(this, &Login::welcomed);
//     exchange->start();

#include "platform/base/Signal.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

struct HttpHeader {
    std::string name, value;
};
using HttpHeaders = std::vector<HttpHeader>;

struct HttpRequest {
    std::string address;
    std::string method = "GET"; // or POST, DELETE, HEAD
    HttpHeaders headers = {};
    std::string body = {}; // text or bytes
    bool followsRedirects = true;
    bool carriesSecrets = false; // leaves over https only; in a development build also to this machine
};

class HttpExchange : public Object {
public:
    explicit HttpExchange(HttpRequest);

    // In this order. After `complete`, `failed` or `refused` nothing comes any more, and nothing after abort().
    Signal<> opened;                          // connected
    Signal<int, const HttpHeaders&> answered; // the status, before the body
    Signal<double, double> progressed;        // bytes loaded, and in all; 0: unknown
    Signal<int> ended;                        // the status again; 0: nothing answered
    Signal<> complete;                        // a status below 400
    Signal<int, const std::string&> failed;   // the rest: number and text
    Signal<const std::string&> refused;       // it was not sent, for safety

    void start(); // once
    void abort();

    const HttpRequest& request() const { return request_; }
    int status() const { return status_; }
    std::vector<uint8_t> body; // what has arrived, once it has ended
    std::string_view text() const { return {reinterpret_cast<const char*>(body.data()), body.size()}; }

private:
    friend struct Transfer;
    void finish(int status, std::vector<uint8_t> body, int problem, const std::string& text);
    void refuse();
    void leave();

    HttpRequest request_;
    std::shared_ptr<struct Transfer> transfer_;
    int status_ = 0;
};

// The value of a header, or "". Letter case does not count; of several the last counts.
std::string headerOf(const HttpHeaders&, std::string_view name);

} // namespace platform
