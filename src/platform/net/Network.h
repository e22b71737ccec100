#pragma once
// The network thread, which drives all HTTP transfers through one curl multi handle.

#include "platform/net/http.h"

#include <atomic>
#include <curl/curl.h>
#include <fstream>
#include <mutex>
#include <thread>

namespace platform {

// A transfer fails if nothing arrives for so many seconds. During a download a player watches a bar that stands still.
struct Patience {
    static inline int download = 20, other = 60;
};

// The state shared between the network thread and an HttpExchange, which only the game thread may touch.
struct Transfer : std::enable_shared_from_this<Transfer> {
    HttpExchange* exchange; // Null once the exchange has finished or was aborted.

    const HttpRequest request;
    CURL* curl = nullptr;
    curl_slist* headers = nullptr;
    HttpHeaders responseHeaders;
    std::vector<uint8_t> body;
    std::ofstream file; // Takes the body instead, if the request says so.
    size_t received = 0;
    std::atomic<double> loaded = 0, total = 0;
    std::atomic<bool> progressQueued = false; // A progress event is already queued.
    bool opened = false;
    char error[CURL_ERROR_SIZE] = "";

    Transfer(HttpExchange* e, HttpRequest r) : exchange(e), request(std::move(r)) {}
    ~Transfer();

    void prepare();
    void finish(CURLcode);

private:
    template <class F> void postEvent(F event); // Runs the event on the game thread if the exchange is still active.
    int connected();
    bool receive(const char* data, size_t size); // Returns false to abort the transfer.
    void headerLine(std::string_view);
    int progress(double loaded, double total);
};

class Network {
public:
    static Network& instance();
    ~Network();

    void start(std::shared_ptr<Transfer>);
    void stop(std::shared_ptr<Transfer>);

    Signal<> changed; // Dispatched when the system's network interfaces or addresses change.

private:
    Network();
    void run();
    void runCommands();
    void finish(CURL*, CURLcode);
    struct Command {
        std::shared_ptr<Transfer> transfer;
        bool starts;
    };
    void enqueue(Command);
    std::mutex mutex_;
    std::vector<Command> commands_;
    std::vector<std::shared_ptr<Transfer>> running_; // Accessed by the network thread only.
    CURLM* multi_;
    int netlink_ = -1; // A netlink socket that reports network changes.
    std::atomic<bool> closing_ = false;
    std::thread thread_;
};

} // namespace platform
