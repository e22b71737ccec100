#pragma once
// A small HTTP server on this machine, for tests: it answers as it is told, also badly.

#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

struct Asked {
    std::string method, path, headers, body;
};

struct Answer {
    int status = 200;
    std::string body = {};
    std::string headers = {};                // whole lines, each with its "\r\n"
    int delay = 0;                           // milliseconds before it
    size_t breaksOff = ~0ul;                 // after so many bytes of the body
    bool silent = false;                     // closes without a word
    const std::atomic<bool>* held = nullptr; // as long as this is true, the second half of the body waits
};

class TestServer {
public:
    explicit TestServer(std::function<Answer(const Asked&)>);
    ~TestServer();

    std::string address(std::string path = "/") const; // "http://127.0.0.1:…"
    std::vector<Asked> asked();

private:
    void listen();
    void serve(int connection);

    std::function<Answer(const Asked&)> answer_;
    int socket_, port_;
    std::mutex mutex_;
    std::vector<Asked> asked_;
    std::vector<std::thread> serving_; // the listener's own
    std::thread listener_;
};
