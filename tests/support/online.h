/*
 * Switches server storage on for a test's lifetime and gathers what comes back. Responses arrive
 * by callback while waitUntil runs, and a test takes them out one at a time. The page bridge keeps
 * the calls and the cookie in plain fields that a test can read or change.
 */
#pragma once
// What tests of server storage share.

#include "app/AppConfig.h"
#include "game/proxy/Deployment.h"
#include "game/proxy/IDataStore.h"
#include "platform/net/PageBridge.h"
#include "platform/net/http.h"
#include "support/wait.h"

#include <doctest/doctest.h>

namespace game {

// Switches server storage on while it exists.
struct ServerStorage {
    ServerStorage() {
        Deployment::current() = {.recordStoreCredential = "wren:kilt", .activityBase = "https://example.org/"};
        app::AppConfig::storeToExternal = true;
    }
    ~ServerStorage() {
        // Waits for active exchanges to end before the settings they were started under are
        // cleared.
        settle();
        app::AppConfig::storeToExternal = false;
        Deployment::current() = {};
    }
    static void settle() {
        CHECK(waitUntil([] { return activeHttpExchanges() == 0; }));
    }
};

struct Responses : Object {
    std::vector<MoxResponse> all;
    IDataStore::ResponseCallback callback() { return {this, &Responses::add}; }
    void add(const MoxResponse& response) { all.push_back(response); }
    MoxResponse next() {
        REQUIRE(waitUntil([&] { return !all.empty(); }));
        CHECK(all.size() == 1);
        // Leaves an empty list, so that the next call waits for a new response. If two came at
        // once, the check above fails and the second is dropped.
        return std::exchange(all, {}).front();
    }
};

// A hosting web page, with one cookie. The test answers its calls.
struct TestPage : PageBridge {
    TestPage() { installed = this; }
    ~TestPage() override { installed = nullptr; }
    bool available() const override { return true; }
    bool embedded() const override { return embedsTheGame; }
    void call(std::string_view function, const Value::List& arguments) override {
        if (function == "dbug") log += arguments.at(0).text() + '\n';
        else calls.emplace_back(function);
    }
    // Keeps just the latest callback, whatever name it was offered under.
    void offer(std::string_view, Callback<const Value::List&> callback) override { answer = std::move(callback); }
    std::string cookie(std::string_view) const override { return cookieValue; }
    void setCookie(std::string_view, std::string_view value) override { cookieValue = value; }

    bool embedsTheGame = true;
    std::string cookieValue = "signed in", log;
    std::vector<std::string> calls;
    Callback<const Value::List&> answer;
};

} // namespace game
