#pragma once
// An asynchronous HTTP request and its response. Any number may run concurrently.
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
    std::string body = {}; // Text or binary data.
    bool followsRedirects = true;
    bool carriesSecrets = false;       // Requires https; a development build also allows http to localhost.
    size_t maxResponseSize = 64 << 20; // A longer response body fails the exchange.
    int maxSeconds = 0;                // If set, the exchange fails after that time, however much is still arriving.
    std::string saveTo = {}; // If set, the response body is streamed into this native file instead of into memory.
};

class HttpExchange : public Object {
public:
    explicit HttpExchange(HttpRequest);

    // The signals are dispatched in this order. None follows `complete`, `failed`, `refused` or a call of abort().
    Signal<> opened;                          // The connection is established.
    Signal<int, const HttpHeaders&> answered; // The status and headers have arrived.
    Signal<double, double> progressed;        // Carries the bytes loaded and the total (0 if unknown).
    Signal<int> ended;                        // Carries the status, or 0 if there was no response.
    Signal<> complete;                        // The status is below 400.
    Signal<int, const std::string&> failed;   // Carries an HTTP status or curl error code, and a message.
    Signal<const std::string&> refused;       // The request was not sent because it would leak secrets.

    void start(); // Sends the request; call it only once.
    void abort();

    const HttpRequest& request() const { return request_; }
    int status() const { return status_; }
    std::vector<uint8_t> body; // The response body, available from `ended` on.
    std::string_view text() const { return {reinterpret_cast<const char*>(body.data()), body.size()}; }

private:
    friend struct Transfer;
    void finish(int status, std::vector<uint8_t> body, int errorCode, const std::string& text);
    void refuse();
    void unregister();

    HttpRequest request_;
    std::shared_ptr<struct Transfer> transfer_;
    int status_ = 0;
};

size_t activeHttpExchanges(); // Returns the number of requests in progress.

// Returns a header's value, or "" if it is absent. Names are case-insensitive, and the last occurrence wins.
std::string headerOf(const HttpHeaders&, std::string_view name);

} // namespace platform
