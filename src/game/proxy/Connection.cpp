/*
 * Sends one form-encoded HTTP request and reports how it ended through signals. connect resolves
 * the address, encodes the variables and passes the request to loadRequest, which starts an
 * exchange and turns its three endings into `loaded`, `error`, or `secure` followed by `error`.
 */
#include "game/proxy/Connection.h"

#include "app/AppConfig.h"
#include "engine/util/PlatformUtils.h"
#include "platform/base/trace.h"
#include "platform/data/form.h"
#include "platform/net/PageBridge.h"
#include "platform/net/readable.h"

namespace game {

namespace {
void logConnectionFailure(const std::string& text) {
    trace("{}", text);
    PageBridge::current().call("dbug", {text});
}

// Inside a web page, a bare path names a script on the page's own host.
std::string resolvedInPage(const std::string& address) {
    if (!PlatformUtils::inBrowser() || !address.starts_with('/')) return address;
    const std::string& page = app::AppConfig::applicationUrl;
    return page.substr(0, page.find('/', page.find("//") + 2)) + address;
}
} // namespace

void Connection::connect(const std::string& address, const ValueMap& variables, const std::string& method) {
    const std::string url = PlatformUtils::isMobileOS() ? prefix + address : resolvedInPage(address);
    trace("Connection::connect() sends to {}", withoutSecrets(url));
    // Either member is enough, whatever its value. Such a request follows no redirects, which
    // would carry the credentials to another address.
    const bool secret = variables.has("pass_hash") || variables.has("password");
    loadRequest({.address = url,
                 .method = method,
                 .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                 .body = toForm(variables),
                 .followsRedirects = !secret,
                 .carriesSecrets = secret});
}

void Connection::loadRequest(HttpRequest request) {
    const auto completed = [](Ref<Connection>& self) { self->loaded.dispatch(self->exchange_->text()); };
    const auto failed = [](int, const std::string& reason, Ref<Connection>& self) {
        logConnectionFailure("Connection :: Unable to connect to network. " + reason);
        self->error.dispatch(reason);
    };
    const auto refused = [](const std::string& reason, Ref<Connection>& self) {
        logConnectionFailure("security: " + reason);
        self->secure.dispatch(reason);
        self->error.dispatch(reason);
    };
    const auto exchange = make<HttpExchange>(std::move(request));
    exchange->complete.add(this, completed, this);
    exchange->failed.add(this, failed, this);
    exchange->refused.add(this, refused, this);
    exchange->start();
    // The handlers hold this Connection, so the reference back to the exchange is weak: a strong
    // one would close a cycle.
    exchange_ = exchange;
}

void Connection::destroy() {
    if (exchange_) exchange_->abort();
}

} // namespace game
