/*
 * Checks what the engine learns from the device it runs on: which services a platform offers,
 * whether the network is up, how good the screen is, and what analytics calls write to the log.
 * The network test runs against a local server with the clock held, so that minutes of polling
 * pass at once. The density test reads property files written to a temporary disk. The model name
 * read there is shared state that outlives the object that read it.
 */
#include "engine/device/AndroidDeviceCheck.h"
#include "engine/device/NetworkMonitor.h"
#include "engine/device/Platform.h"

#include "app/interfaces/IThirdPartyTracker.h"
#include "platform/base/Clock.h"
#include "platform/base/trace.h"
#include "support/disk.h"
#include "support/server.h"
#include "support/wait.h"

#include <atomic>
#include <doctest/doctest.h>

using namespace engine;

namespace {
struct Listener : Object {
    std::string told;
    void hear(bool up) { told += up ? "up " : "down "; }
};
// Lies outside the test because the log sink below captures nothing.
std::string traced;
} // namespace

TEST_CASE("a device gives a new object for each service it has") {
    const auto phone = make<QVAndroidPlatform>();
    const auto plain = make<Platform>();
    CHECK(phone->getInstance<IDeviceCheck>() != phone->getInstance<IDeviceCheck>());
    CHECK(phone->checkClass<INetworkMonitor>());
    CHECK_FALSE(plain->checkClass<INetworkMonitor>());
    CHECK_FALSE(plain->getInstance<IDeviceCheck>());
}

TEST_CASE("the network is up or down, and is polled while it is down") {
    std::atomic<bool> up = true;
    // A request gets no reply at all while the network is "down", or if it is not a HEAD request.
    // The flag is atomic because the server may answer on another thread.
    TestServer server([&](const TestRequest& asked) { return TestResponse{.silent = !up || asked.method != "HEAD"}; });
    auto monitor = make<NetworkMonitor>();
    auto listener = make<Listener>();
    monitor->statusUpdate.add(listener.get(), &Listener::hear);
    monitor->init(server.address());
    CHECK(monitor->networkUptimePercentage() == 0);

    Clock::hold();
    const auto pass = [](int64_t seconds) { Clock::step(seconds * 1000); };
    const auto hears = [&](const std::string& all) { return waitUntil([&] { return listener->told == all; }); };
    // Brings the held clock to second 1,000, whatever it showed before, so that the percentages
    // below come out exactly.
    pass(1000 - Clock::milliseconds() / 1000);
    monitor->start();
    CHECK(hears("up "));
    CHECK(monitor->networkUptimePercentage() == 100);

    up = false;
    monitor->networkDisconnected();
    // The second report while already down tells the listener nothing new.
    monitor->networkDisconnected();
    CHECK(listener->told == "up down ");
    // The first poll comes ten seconds after the loss. It fails, and each failed poll is told as
    // another "down".
    pass(10);
    CHECK(hears("up down down "));
    pass(490);
    CHECK(hears("up down down down "));
    // The time before the start counts as up. 1,000 / 1,500 is 66.7 percent, and the fraction is
    // cut off.
    CHECK(monitor->networkUptimePercentage() == 66); // 1,000 of 1,500 seconds
    up = true;
    pass(10);
    CHECK(server.asked().size() == 3); // by now it is asked every five minutes
    // Together with the ten seconds before, this makes the 300 seconds since the last poll, so the
    // server is asked again at second 1,800.
    pass(290);
    CHECK(hears("up down down down up "));
    CHECK(monitor->networkAvailable());
    pass(200);
    // The 200 seconds since the network came back are added to the first 1,000.
    CHECK(monitor->networkUptimePercentage() == 60); // 1,200 of 2,000
    monitor->stop();
    // Gives real time back to the tests that follow.
    Clock::release();
}

TEST_CASE("the screen density determines the quality level") {
    const Disk disk;
    const auto check = [&](const std::string& text) {
        Disk::put(disk.root / "build.prop", text);
        return make<AndroidDeviceCheck>(disk.root / "build.prop");
    };
    // The commented line is skipped, the value ends at its second equals sign, and the carriage
    // return is not part of it.
    CHECK(check("# ro.product.model=no\r\nro.product.model=Slate 7=b\r\nro.sf.lcd_density=320\n")->getDeviceLevel() ==
          80);
    CHECK(NativeDeviceProperties::PRODUCT_MODEL.value == "Slate 7");
    CHECK(check("ro.product.model=Slate 8")->getDevice() == "Slate 8");
    // A missing file changes nothing, so the model read just before is still there. This check
    // depends on the one above it.
    CHECK(make<AndroidDeviceCheck>(disk.root / "missing")->getDevice() == "Slate 8");
    // A density gets the level of the step it has reached: 479 still has the 80 of 320, and 119
    // lies below the first step at 120.
    for (const auto& [density, level] : {std::pair{119, 0}, {120, 40}, {160, 50}, {240, 60}, {479, 80}, {640, 100}})
        CHECK(AndroidDeviceCheck::levelOf(density) == level);
}

TEST_CASE("analytics get the category, the action and the label") {
    const auto tracker = make<QVAndroidPlatform>()->getInstance<IThirdPartyTracker>();
    const LogSink before = setLogSink([](std::string_view line) { traced += line; });
    tracker->track({{"event", "MissingAsset"}, {"cluster", "family"}, {"choice", "a.xml"}, {"gender", "M"}});
    tracker->trackPageView("family", "Intro");
    // Without this, later log lines would go on being collected here instead of reaching the
    // earlier sink.
    setLogSink(before);
    // The two lines are joined without a break. The gender is passed to the tracker but does not
    // appear.
    CHECK(traced == "Analytics :: event : family : MissingAsset : a.xmlAnalytics :: screen : /island/family/Intro");
}
