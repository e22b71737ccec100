#pragma once
#include "game/proxy/IDataStore.h"
#include "platform/net/http.h"

#include <deque>

namespace game {

// One request to the identity service or the learning record store.
struct RESTQuery {
    std::optional<HttpRequest> request; // None for a call through the page bridge.
    IDataStore::ResponseCallback callback;
    int status = 0;                      // The HTTP status of the response.
    Callback<HttpRequest&> prepare = {}; // Completes the request when its turn comes.

    [[nodiscard]] std::string toString() const; // For the log, with secrets redacted.
};

// Sends queries one at a time and in order. Each query that is started gets exactly one response, whatever the server
// does, and its callback runs before the next one starts.
class QueryQueue : public Object {
public:
    static constexpr size_t MAX_QUEUE_LENGTH = 200;

    explicit QueryQueue(ShellApi* shellApi);

    // Returns false if the queue is full; the query is then dropped without a response. While the network is
    // unavailable queries wait.
    bool queueQuery(RESTQuery query);
    void queueNext(RESTQuery query); // Lets the query go first. For use in a callback.
    [[nodiscard]] size_t size() const { return queries_.size(); }

private:
    void startNext();
    void headersArrived(int status, const HttpHeaders& headers);
    void completed();
    void failed(int code, const std::string& message);
    void refused(const std::string& message);
    void receiveUserData(const Value::List& arguments);
    void endWithBody(const Value& body, const std::string& etag);
    void endWith(const MoxResponse& response);

    Weak<ShellApi> shellApi_;
    std::deque<RESTQuery> queries_; // The first one is in flight, if any is.
    bool inFlight_ = false;
    Ref<HttpExchange> exchange_;
    std::string etag_; // Of the exchange in flight.
};

} // namespace game
