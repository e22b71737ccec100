/*
 * Sends events and page views through the shell to a tracker that keeps the last thing it was
 * given, and compares that text with the expected form. The platform supplies the tracker, and the
 * tracking manager must be added before the first event. The text combines the event's own fields
 * with context from the player, the scene and AppConfig.
 */
#include "app/AppConfig.h"
#include "engine/device/Platform.h"
#include "game/data/tracking/TrackingData.h"
#include "game/proxy/QVTrackingManager.h"
#include "platform/data/form.h"
#include "support/device.h"

#include <doctest/doctest.h>

using namespace game;

namespace {
struct RecordingTracker : IThirdPartyTracker {
    // Static because the platform is given only the tracker's type, which leaves the test without
    // an instance to ask.
    static inline std::string last;
    void track(const ValueMap& fields) override { last = toForm(fields); }
    void trackPageView(const std::string& island, const std::string& scene) override { last = island + '/' + scene; }
};
struct TrackedPlatform : IPlatform {
    TrackedPlatform() { provide<IThirdPartyTracker, RecordingTracker>(); }
};
} // namespace

TEST_CASE("tracked events reach the platform's tracker with their context and without empty fields") {
    Device device;
    ShellApi& shell = *device.shellApi;
    shell.platform = make<TrackedPlatform>();
    shell.addManager<ITrackingManager>(make<QVTrackingManager>());
    shell.sceneName = "Street";
    // AppConfig's values outlive this test case, so the old ones are kept and put back at the end.
    const bool mobile = std::exchange(AppConfig::mobile, true);
    const std::string platformType(AppConfig::platformType());
    AppConfig::setPlatformType("mobile");
    const std::string mobileOS = std::exchange(AppConfig::mobileOS, AppConfig::ANDROID);

    device.player()->age = 0;
    // A blank, "NaN" and "undefined" all count as empty here, and a label without a number is
    // dropped too.
    shell.track("Idle", {.choice = " ", .subChoice = "NaN", .campaign = "undefined", .numValLabel = "FrameRate"});
    CHECK(RecordingTracker::last == "event=Idle&platform=mobile-android&cluster=family&scene=Street&grade=1&gender=M");

    // Age 9 is sent as grade 4, whereas age 0 above was sent as grade 1.
    device.player()->age = 9;
    device.player()->gender = "female";
    const TrackingData data(
        Xml::read("<t><event>Run</event><subChoice>b</subChoice><numValLabel>FrameRate</numValLabel>"
                  "<numVal>30</numVal><count>2</count></t>"));
    shell.track(data.event, data);
    CHECK(RecordingTracker::last == "event=Run&platform=mobile-android&subchoice=b&cluster=family&scene=Street&grade=4"
                                    "&gender=F&numvals=FrameRate%3A30&count=2");

    shell.trackPageView();
    // The page view for this scene must not reach the tracker, so the one for "Street" remains the
    // last.
    shell.sceneName = "Lab1";
    shell.trackPageView();
    CHECK(RecordingTracker::last == "family/Street");

    AppConfig::mobile = mobile;
    AppConfig::setPlatformType(platformType);
    AppConfig::mobileOS = mobileOS;
}
