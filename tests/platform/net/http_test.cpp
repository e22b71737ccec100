/*
 * Runs HTTP exchanges and a polling probe against a test server and compares the signals they send
 * with the expected ones. Several cases note the signals in a Diary, whose constructor attaches
 * its listeners before it starts the exchange, and wait until one of the three final signals has
 * come. What reached the server is read from its own record of requests. Further cases check that
 * secrets stay out of logs and off unencrypted connections.
 */
#include "platform/net/Network.h"
#include "platform/net/Probe.h"
#include "platform/net/http.h"
#include "platform/net/readable.h"

#include "platform/base/Done.h"
#include "support/server.h"
#include "support/wait.h"

#include <doctest/doctest.h>
#include <fmt/core.h>

using namespace platform;

namespace {
// Records an exchange's signals: "opened answered200 ended200 complete".
struct Diary : Object {
    Ref<HttpExchange> exchange;
    std::string told;
    double loaded = 0, total = 0;
    bool over = false;

    explicit Diary(HttpRequest request) : exchange(make<HttpExchange>(std::move(request))) {
        exchange->opened.add(this, [this] { told += "opened "; });
        exchange->answered.add(this, [this](int status) { told += fmt::format("answered{} ", status); });
        exchange->ended.add(this, [this](int status) { told += fmt::format("ended{} ", status); });
        // Kept out of the text, since the number of progress reports depends on how the data
        // arrives.
        exchange->progressed.add(this, [this](double l, double t) { loaded = l, total = t; });
        exchange->complete.add(this, [this] { told += "complete", over = true; });
        exchange->failed.add(this, [this](int) { told += "failed", over = true; });
        exchange->refused.add(this, [this] { told += "refused", over = true; });
        exchange->start();
        // start() may not signal before it returns.
        CHECK(told.empty());
    }
};

std::string diaryOf(HttpRequest request) {
    auto diary = make<Diary>(std::move(request));
    CHECK(waitUntil([&] { return diary->over; }));
    return diary->told;
}

// Chooses the behaviour by path; any other path is answered with the request itself, so that a
// test can see what arrived.
TestResponse answer(const TestRequest& asked) {
    if (asked.path == "/missing") return {.status = 404, .body = "no such page"};
    if (asked.path == "/moved") return {.status = 302, .body = "elsewhere", .headers = "Location: /new\r\n"};
    if (asked.path == "/circle") return {.status = 302, .headers = "Location: /circle\r\n"};
    if (asked.path == "/broken") return {.body = std::string(1000, 'x'), .breaksOff = 500};
    if (asked.path == "/silent") return {.silent = true};
    return {.body = asked.method + " " + asked.path + " " + asked.body, .headers = "ETag: \"7\"\r\n"};
}
} // namespace

TEST_CASE("an exchange dispatches its signals in order and finishes once") {
    TestServer server(answer);
    // A followed redirect is not told: "/moved" shows only the 200 at its end, and "/circle",
    // which never gets there, has no "answered". "/broken" stops after 500 of 1000 bytes, so even
    // a 200 fails. Status 0 means that no answer came.
    const struct {
        const char* path;
        const char* told;
    } cases[] = {
        {"/", "opened answered200 ended200 complete"},      {"/missing", "opened answered404 ended404 failed"},
        {"/moved", "opened answered200 ended200 complete"}, {"/circle", "opened ended302 failed"},
        {"/broken", "opened answered200 ended200 failed"},  {"/silent", "opened ended0 failed"},
    };
    for (const auto& [path, told] : cases) {
        CAPTURE(path);
        CHECK(diaryOf({.address = server.address(path)}) == told);
    }
    // Unfollowed, the redirect is itself the answer and a success.
    CHECK(diaryOf({.address = server.address("/moved"), .followsRedirects = false}) ==
          "opened answered302 ended302 complete");
    CHECK(diaryOf({.address = "http://127.0.0.1:1/"}) == "ended0 failed");
    CHECK(diaryOf({.address = "file:///etc/hostname"}) == "ended0 failed");
    CHECK(diaryOf({.address = "no address"}) == "ended0 failed");
}

TEST_CASE("a server that freezes in the middle fails the exchange after a while") {
    std::atomic<bool> held = true;
    TestServer server([&](const TestRequest&) { return TestResponse{.body = std::string(1000, 'x'), .held = &held}; });
    // Shortens the wait for a stalled server; the old value is put back below, as the variable
    // outlives this test.
    const int usual = std::exchange(Patience::other, 1);
    CHECK(diaryOf({.address = server.address()}) == "opened answered200 ended200 failed");
    Patience::other = usual;
    // Lets the server finish the response it holds back.
    held = false;
    held.notify_all();
}

TEST_CASE("method, headers and body arrive, and so does the response") {
    TestServer server(answer);
    for (const std::string method : {"GET", "POST", "DELETE", "HEAD"}) {
        CAPTURE(method);
        // The length is given because the text contains a zero byte, at which it would otherwise
        // end.
        const std::string body = method == "POST" ? std::string("a=1&b=\0x", 8) : "";
        auto diary = make<Diary>(HttpRequest{.address = server.address("/x?y=1"),
                                             .method = method,
                                             .headers = {{"If-Match", "7\r\nEvil: yes"}},
                                             .body = body});
        REQUIRE(waitUntil([&] { return diary->over; }));
        const TestRequest asked = server.asked().back();
        CHECK(asked.method == method);
        CHECK(asked.body == body);
        // Line breaks are taken out of the header's value, so it can't begin a header of its own.
        CHECK(asked.headers.find("If-Match: 7Evil: yes\r\n") != std::string::npos);
        CHECK(diary->exchange->text() == (method == "HEAD" ? "" : method + " /x?y=1 " + body));
    }
}

TEST_CASE("progress is reported; exchanges run concurrently; an aborted one is silent") {
    // Holds every response back unfinished, so that no exchange can end before all 20 have shown
    // progress.
    std::atomic<bool> held = true;
    TestServer server(
        [&](const TestRequest&) { return TestResponse{.body = std::string(100'000, 'x'), .held = &held}; });
    std::vector<Ref<Diary>> diaries;
    for (int i = 0; i < 20; ++i) diaries.push_back(make<Diary>(HttpRequest{.address = server.address()}));
    for (auto& diary : diaries) CHECK(waitUntil([&] { return diary->loaded > 0; }));
    for (auto& diary : diaries) CHECK((diary->total == 100'000 && !diary->over));
    // Keeps the diary and its exchange alive after they leave the list.
    const Ref<Diary> aborted = diaries.back();
    diaries.pop_back();
    aborted->exchange->abort();
    // Noted after the abort; nothing may be added while the others finish.
    const std::string told = aborted->told;
    held = false;
    held.notify_all();
    for (auto& diary : diaries) CHECK(waitUntil([&] { return diary->over; }));
    CHECK(aborted->told == told);
}

TEST_CASE("secrets are sent only over https, or to localhost in development") {
    TestServer server(answer);
    const auto secret = [](std::string address) {
        return diaryOf({.address = std::move(address), .carriesSecrets = true});
    };
    CHECK(secret("http://example.com/login") == "refused");
    // What stands before the @ is a user name, so the host is example.com.
    CHECK(secret("http://localhost@example.com/") == "refused");
    // Begins like a local address but is an ordinary name.
    CHECK(secret("http://127.0.0.1.example.com/") == "refused");
#ifndef NDEBUG
    // Plain http to the own machine is checked only in builds without NDEBUG, where it is allowed.
    CHECK(secret(server.address("/login")) == "opened answered200 ended200 complete");
    CHECK(secret(server.address("/moved")) == "opened ended302 failed"); // it would go on without https
#endif
}

TEST_CASE("a redirect takes no credential to another host") {
    TestServer other(answer);
    // The redirect leads to the same machine: in the first subcase only the port differs, in the
    // second the name too.
    std::string elsewhere = other.address();
    SUBCASE("another port") {}
    SUBCASE("another name") { elsewhere.replace(elsewhere.find("127.0.0.1"), 9, "localhost"); }
    TestServer server([&](const TestRequest&) { return TestResponse{307, "", "Location: " + elsewhere + "\r\n"}; });
    diaryOf({.address = server.address(), .headers = {{"Authorization", "Basic tulip"}}});
    // Shows that the credential was sent at all; without this the next check would prove nothing.
    CHECK(server.asked().at(0).headers.find("tulip") != std::string::npos);
    CHECK(other.asked().at(0).headers.find("tulip") == std::string::npos);
}

namespace {
struct Watch : Object {
    std::string seen;
    void see(bool up) { seen += up ? '+' : '-'; }
};
} // namespace

TEST_CASE("a probe checks on start and then polls at its interval, and every answer counts") {
    std::atomic<bool> gone = false;
    // A 403 still counts as available, for the server did answer; once gone is set, it stays
    // silent.
    TestServer server([&](const TestRequest&) { return TestResponse{.status = 403, .silent = gone}; });
    auto probe = make<Probe>(server.address());
    auto watch = make<Watch>();
    probe->reported.add(watch.get(), &Watch::see);
    probe->start();
    CHECK(waitUntil([&] { return watch->seen == "+"; }));
    CHECK(server.asked()[0].method == "HEAD");
    gone = true;
    probe->setInterval(20);
    // Two failures, since one would not show that the probe goes on polling.
    CHECK(waitUntil([&] { return watch->seen.starts_with("+--"); }));
    CHECK_FALSE(probe->available());
    probe->stop();
    // Counted after stop(); the idle time leaves room for polls that must not come.
    const size_t seen = watch->seen.size();
    Loop::idle(60);
    Loop::pass();
    CHECK(watch->seen.size() == seen);
}

TEST_CASE("secrets are redacted from logs") {
    // The pairs try form fields, JSON and headers. In JSON an escaped quote must not end the
    // secret early, and a header is hidden to the end of its line. Plain prose and longer names
    // such as ticketOffice stay.
    const std::string_view cases[][2] = {
        {"login=rita&password=wren%20kilt&age=6", "login=rita&password=…&age=6"},
        {"/me?ticket=ST-17", "/me?ticket=…"},
        {R"({"username":"rita","password":"a\"b","casTicket" : "x"})",
         R"({"username":"rita","password":…,"casTicket" : …})"},
        {R"({"pass_hash":17,"coins":3})", R"({"pass_hash":…,"coins":3})"},
        {"authorization: Basic d3Jlbg== x\r\nAge: 6", "authorization: …\r\nAge: 6"},
        {"The password is wrong. ticketOffice=3", "The password is wrong. ticketOffice=3"},
    };
    for (const auto& [text, shown] : cases) CHECK(withoutSecrets(text) == shown);
    CHECK(readable({.address = "https://a/?ticket=5",
                    .method = "POST",
                    .headers = {{"Authorization", "Basic x"}},
                    .body = "a=1"}) == "POST https://a/?ticket=…\nAuthorization: …\na=1");
}

TEST_CASE("a response over the size limit fails the exchange") {
    // 2000 bytes are one more than the limit below.
    TestServer server([](const TestRequest&) { return TestResponse{.body = std::string(2000, 'x')}; });
    const auto exchange = make<HttpExchange>(HttpRequest{.address = server.address(), .maxResponseSize = 1999});
    const Done failed;
    failed.finishOn(exchange->failed);
    exchange->start();
    CHECK(waitUntil([&] { return failed.isOver(); }));
}
