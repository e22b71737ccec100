/*
 * Carries an exchange from start() to its final signal, with the network layer doing the transfer.
 * A set `transfer_` means that the exchange is in progress, and abort(), refuse() and finish()
 * test it so that only one of them ends it. While it runs, a global list holds a reference to it.
 */
#include "platform/net/http.h"

#include "platform/base/Loop.h"
#include "platform/data/ascii.h"
#include "platform/net/Network.h"

#include <algorithm>

namespace platform {

namespace {
#ifdef NDEBUG
constexpr bool inDevelopment = false;
#else
constexpr bool inDevelopment = true;
#endif

std::vector<Ref<HttpExchange>>& activeExchanges() { // Keeps each exchange alive until it has finished.
    // Never destroyed, so the list stays usable while the program exits.
    static auto* exchanges = new std::vector<Ref<HttpExchange>>;
    return *exchanges;
}

bool maySendSecrets(const std::string& address) {
    if (address.starts_with("https://")) return true;
    CURLU* parts = curl_url();
    char* host = nullptr;
    if (!curl_url_set(parts, CURLUPART_URL, address.c_str(), 0)) curl_url_get(parts, CURLUPART_HOST, &host, 0);
    const std::string name = host ? host : "";
    curl_free(host);
    curl_url_cleanup(parts);
    return inDevelopment && (name == "localhost" || name == "127.0.0.1" || name == "[::1]");
}
} // namespace

HttpExchange::HttpExchange(HttpRequest request) : request_(std::move(request)) {}

void HttpExchange::start() {
    activeExchanges().push_back(this);
    transfer_ = std::make_shared<Transfer>(this, request_);
    if (request_.carriesSecrets && !maySendSecrets(request_.address)) later({this, &HttpExchange::refuse});
    else Network::instance().start(transfer_);
}

void HttpExchange::abort() {
    if (!transfer_) return;
    Network::instance().stop(transfer_);
    unregister();
}

void HttpExchange::unregister() {
    // The transfer is shared and may outlive this reference, so it must lose its way back to the
    // exchange.
    transfer_->exchange = nullptr;
    transfer_ = nullptr;
    std::erase_if(activeExchanges(), [this](auto& exchange) { return exchange.get() == this; });
}

void HttpExchange::refuse() {
    // abort() may have run between start() and this deferred call.
    if (!transfer_) return;
    unregister();
    refused.dispatch("Secrets leave over https only");
}

void HttpExchange::finish(int status, std::vector<uint8_t> responseBody, int errorCode, const std::string& text) {
    body = std::move(responseBody);
    status_ = status;
    ended.dispatchInTurns(status);
    if (!transfer_) return; // A listener called abort().
    unregister();
    // An error code outranks the status: a transfer that breaks off after a 200 still fails.
    if (errorCode) failed.dispatch(errorCode, text);
    else if (status >= 400) failed.dispatch(status, "The server answered with status " + std::to_string(status));
    else complete.dispatch();
}

size_t activeHttpExchanges() { return activeExchanges().size(); }

std::string headerOf(const HttpHeaders& headers, std::string_view name) {
    std::string value;
    for (const HttpHeader& h : headers)
        if (equalsIgnoreCase(h.name, name)) value = h.value;
    return value;
}

} // namespace platform
