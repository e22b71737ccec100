/*
 * Builds one JSON notice from an error, the caller's extra data and the environment, and posts it
 * to the address in the current Deployment. init() has to run before log(), because an empty
 * environment_ is how log() recognises that it came too early.
 */
#include "game/proxy/ErrorLogger.h"

#include "engine/util/DataUtils.h"
#include "game/proxy/Deployment.h"
#include "platform/base/trace.h"
#include "platform/net/readable.h"

namespace game {

void ErrorLogger::init(const std::string& environmentName, std::optional<std::string> version) {
    environment_ = ValueMap{{"name", environmentName}, {"version", version}};
}

void ErrorLogger::log(const std::string& error, const Value& extra) {
    const Deployment& settings = Deployment::current();
    if (environment_.none()) return trace("ErrorLogger :: log was called before init.");
    // Both the address and the key are needed; without either, the error is dropped silently.
    if (settings.errorReportAddress.empty() || settings.errorReportKey.empty()) return;
    const ValueMap notice{{"error", withoutSecrets(error)}, {"extra", extra}, {"environment", environment_}};
    // The body goes through withoutSecrets() as a whole after serialisation, because `extra` and
    // the environment have not passed through it before.
    const auto exchange = make<HttpExchange>(
        HttpRequest{.address = settings.errorReportAddress,
                    .method = "POST",
                    .headers = {{"Content-Type", "application/json"}, {"X-API-Key", settings.errorReportKey}},
                    .body = withoutSecrets(DataUtils::toPrunedJSONString(notice)),
                    .followsRedirects = false,
                    .carriesSecrets = true});
    // The handlers are attached before start(), so that no outcome can be signalled before they
    // listen.
    exchange->failed.add(this, [] { trace("ErrorLogger :: Cannot send error log."); });
    exchange->refused.add(this, [] { trace("ErrorLogger :: A SecurityError has occurred."); });
    exchange->start();
}

} // namespace game
