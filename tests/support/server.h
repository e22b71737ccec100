#pragma once
// A local HTTP server for tests, with scripted responses and faults.

#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

struct TestRequest {
    std::string method, path, headers, body;
};

struct TestResponse {
    int status = 200;
    std::string body = {};
    std::string headers = {};                // Complete lines, each ending in "\r\n".
    int delay = 0;                           // Milliseconds before responding.
    size_t breaksOff = ~0ul;                 // Closes the connection after this many body bytes.
    bool silent = false;                     // Closes the connection without responding.
    const std::atomic<bool>* held = nullptr; // While true, the second half of the body is withheld.
};

class TestServer {
public:
    explicit TestServer(std::function<TestResponse(const TestRequest&)>);
    ~TestServer();

    std::string address(std::string path = "/") const; // "http://127.0.0.1:…"
    std::vector<TestRequest> asked();

private:
    void listen();
    void serve(int connection);

    std::function<TestResponse(const TestRequest&)> answer_;
    int socket_, port_;
    std::mutex mutex_;
    std::vector<TestRequest> asked_;
    std::vector<std::thread> serving_; // Used only by the listener thread.
    std::thread listener_;
};
