/*
 * Runs queries one after another, over HTTP or through the page. startNext() sends the front
 * query, the exchange's signals or receiveUserData() report its outcome, and endWith() removes it,
 * runs its callback and starts the next. The handlers all work on the front of the deque, so it
 * must stay in place until endWith() takes it off.
 */
#include "game/proxy/QueryQueue.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/data/ascii.h"
#include "platform/data/json.h"
#include "platform/net/PageBridge.h"
#include "platform/net/readable.h"

#include <fmt/core.h>

namespace game {

std::string RESTQuery::toString() const {
    return fmt::format("[RESTQuery {} callback: {} status: {}]", request ? readable(*request) : "page call",
                       callback ? "yes" : "no", status);
}

QueryQueue::QueryQueue(ShellApi* shellApi) : shellApi_(shellApi) {
    if (PageBridge& page = PageBridge::current(); page.available())
        page.offer("receiveUserData", {this, &QueryQueue::receiveUserData});
}

bool QueryQueue::queueQuery(RESTQuery query) {
    if (queries_.size() >= MAX_QUEUE_LENGTH) {
        trace("Hit max queue size, so a request was discarded instead of queued.");
        return false;
    }
    queries_.push_back(std::move(query));
    trace("{} queries in queue", queries_.size());
    // Queries that were left waiting without a network start when another is queued after its
    // return, oldest first.
    if (!inFlight_ && shellApi_->networkAvailable()) startNext();
    return true;
}

// Neither checks the limit nor starts anything: during a callback, endWith() calls startNext()
// afterwards and finds this query in front.
void QueryQueue::queueNext(RESTQuery query) { queries_.push_front(std::move(query)); }

void QueryQueue::startNext() {
    inFlight_ = !queries_.empty();
    if (!inFlight_) return;
    std::optional<HttpRequest>& request = queries_.front().request;
    // A page call has no exchange. It stays in flight until receiveUserData() ends it.
    if (!request) return trace("no request in this RESTQuery, assuming data has already been requested");
    if (const auto& prepare = queries_.front().prepare) prepare(*request);
    request->maxResponseSize = 1 << 20; // A longer or slower answer can't be one of these services'.
    request->maxSeconds = 30;
    exchange_ = make<HttpExchange>(*request);
    exchange_->answered.add(this, &QueryQueue::headersArrived);
    exchange_->complete.add(this, &QueryQueue::completed);
    exchange_->failed.add(this, &QueryQueue::failed);
    exchange_->refused.add(this, &QueryQueue::refused);
    exchange_->start();
}

// --- The exchange in flight

void QueryQueue::headersArrived(int status, const HttpHeaders& headers) {
    // If no headers ever arrive the status stays 0, by which failed() recognizes that there was no
    // connection.
    queries_.front().status = status;
    etag_ = headerOf(headers, "etag");
}

void QueryQueue::completed() {
    const std::string_view text = trimmed(exchange_->text());
    // An empty body becomes an empty map, so the response still has data in which the ETag can be
    // returned.
    endWithBody(text.empty() ? ValueMap() : readJson(text), etag_);
}

void QueryQueue::failed(int code, const std::string& message) {
    const RESTQuery& query = queries_.front();
    trace("ServerProxy::onIOError() id: {} {}", code, withoutSecrets(message));
    switch (query.status) {
    case 0: return endWith(MoxResponse(GatewayConstants::HTTP_SERVICE_UNAVAILABLE, {}, "Could not connect to server"));
    // The server refused the version named in If-Match, so callers see 409 in place of 412.
    case GatewayConstants::HTTP_PRECONDITION_FAILED: {
        constexpr char stale[] = "Couldn't update the avatar look - server data is newer";
        trace("{}", stale);
        return endWith(MoxResponse(GatewayConstants::HTTP_CONFLICT, {}, stale));
    }
    case GatewayConstants::HTTP_CONFLICT: trace("CONFLICT reported {}", query.toString()); break;
    }
    const Value reason = readJson(exchange_->text())["error"];
    endWith(MoxResponse(query.status, {}, reason.none() ? withoutSecrets(message) : reason));
}

void QueryQueue::refused(const std::string& message) {
    trace("ServerProxy::onSecurityError() {}", message);
    endWith(MoxResponse(GatewayConstants::HTTP_SERVICE_UNAVAILABLE, {}, message));
}

// The page answers its calls in order, with the result, a value that is not used, and an ETag.
void QueryQueue::receiveUserData(const Value::List& arguments) {
    // A front query with a request of its own is waiting for its exchange, so an answer from the
    // page can't belong to it.
    if (queries_.empty() || queries_.front().request)
        return trace("Response received, but no query found. Any pending? {}", inFlight_);
    const Value result = arguments.empty() ? Value() : arguments[0];
    // Page calls are queued with status 202, so without this an error would count as a success.
    if (result.map().has("error")) queries_.front().status = GatewayConstants::HTTP_CONFLICT;
    endWithBody(result, arguments.size() > 2 && !arguments[2].none() ? arguments[2].text() : "");
}

// --- Ending a query

void QueryQueue::endWithBody(const Value& body, const std::string& etag) {
    const int status = queries_.front().status;
    // Success is 102 to 205: a 202 becomes AMFPHP_SUCCESS, while a 302 or 404 is passed on as it
    // is.
    const bool success = status > 101 && status < 206;
    MoxResponse response(success ? GatewayConstants::AMFPHP_SUCCESS : status);
    if (body.kind() == Value::Kind::Map || body.kind() == Value::Kind::List) {
        // The identity service hands out its ticket with a redirect.
        ValueMap data =
            success || status == GatewayConstants::HTTP_FOUND ? DataUtils::arrayFromObject(body) : ValueMap();
        if (!etag.empty()) data["etag"] = etag;
        response.setData(std::move(data));
        if (!success) response.setError(body["error"]);
    }
    endWith(response);
}

void QueryQueue::endWith(const MoxResponse& response) {
    // The query is moved out and removed first, because the callback may itself put another query
    // at the front.
    const RESTQuery query = std::move(queries_.front());
    queries_.pop_front();
    exchange_ = nullptr;
    etag_.clear();
    inFlight_ = true; // What the callback queues must wait until it has returned.
    if (query.callback) runTurn([&] { query.callback(response); });
    else trace("ServerProxy handles callback for {}", response.toString());
    startNext();
}

} // namespace game
