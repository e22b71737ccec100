#pragma once
// The thread on which all exchanges run.

#include "platform/net/http.h"

#include <atomic>
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace platform {

// What thread and exchange share: the exchange itself belongs to the game thread.
struct Transfer : std::enable_shared_from_this<Transfer> {
    HttpExchange* exchange; // none once it has ended

    const HttpRequest request;
    CURL* curl = nullptr;
    curl_slist* headers = nullptr;
    HttpHeaders answered;
    std::vector<uint8_t> body;
    std::atomic<double> loaded = 0, total = 0;
    std::atomic<bool> telling = false; // of its progress
    bool opened = false;
    char error[CURL_ERROR_SIZE] = "";

    Transfer(HttpExchange* e, HttpRequest r) : exchange(e), request(std::move(r)) {}
    ~Transfer();

    void prepare();
    void over(CURLcode);

private:
    template <class F> void tell(F event); // on the game thread, unless it has ended
    int connected();
    void arrive(const char* data, size_t size);
    void headerLine(std::string_view);
    int progress(double loaded, double total);
};

class Network {
public:
    static Network& instance();
    ~Network();

    void start(std::shared_ptr<Transfer>);
    void stop(std::shared_ptr<Transfer>);

    Signal<> changed; // the system has another network now, or none

private:
    Network();
    void run();
    void obey();
    void finish(CURL*, CURLcode);
    struct Order {
        std::shared_ptr<Transfer> transfer;
        bool starts;
    };
    void order(Order);
    std::mutex mutex_;
    std::vector<Order> orders_;
    std::vector<std::shared_ptr<Transfer>> running_; // the thread's own
    CURLM* multi_;
    int system_ = -1; // tells of changes
    std::atomic<bool> closing_ = false;
    std::thread thread_;
};

} // namespace platform
