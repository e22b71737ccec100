/*
 * Moves the knobs of the settings popup and follows each value into the profile, the sound or the
 * scene. SettingsLevel opens the popup through the menu and turns a fraction of a track into a
 * point to press. Effects follow the knob at once, while quality waits for an answer to a
 * question. The last test draws a panel with more rows and opens the popup directly.
 */
#include "engine/systems/AudioSystem.h"
#include "game/data/profile/ProfileData.h"
#include "game/ui/settings/SettingsPopup.h"
#include "support/hudLevel.h"

#include <fmt/core.h>

using namespace game;

namespace {

struct SettingsLevel : HudLevel {
    ~SettingsLevel() { // Closing saves, which must be over before the storage goes.
        panel->remove();
        play(0.1);
    }
    void open() {
        enter();
        // The volume is read from this system, so it is added before the settings open.
        scene()->addSystem<AudioSystem>();
        openMenu();
        tapButton(Hud::SETTINGS);
        play(0.3);
        // The settings are the newest child of the HUD at this moment, so nothing else may be
        // opened in between.
        panel = dynamic_cast<Popup*>(hud()->children().back().get());
    }
    Ref<Clip> art(const std::string& path) const {
        // Some art is held in content and some in screen, so the paths are looked up in whichever
        // is there.
        return (panel->content ? panel->content : panel->screen)->child<Clip>(path);
    }
    Point onTrack(const std::string& row, double fraction) const {
        // A track is 280 units long from the slider's origin: 0.5 is 140 units along it, and a
        // negative fraction lies to its left.
        return art(row + ".slider")->toStage({280 * fraction, 0});
    }
    void tapTrack(const std::string& row, double fraction) {
        pointer.press(onTrack(row, fraction));
        play(0.2);
        pointer.release();
        play(0.3);
    }
    void answer(const char* button) {
        // Exactly one question may be open; a second one would mean that a single tap asked twice.
        REQUIRE(panel->children().size() == 1);
        tapOn(static_cast<Popup&>(*panel->children().back()).screen->getChildByName(button));
        play(0.3);
    }
    ProfileData& profile() const { return *shell->currentProfile(); }

    // Set by open(). The destructor uses it as well, so a test with this fixture must call open().
    Ref<Popup> panel;
};

} // namespace

TEST_CASE("effects get quieter while their knob is dragged") {
    SettingsLevel level;
    level.open();
    level.tapTrack("effects", 0.8);
    CHECK(level.profile().effectsVolume == doctest::Approx(0.8));
    // The tap before left the knob at 0.8, so this press takes hold of the knob itself.
    level.pointer.press(level.onTrack("effects", 0.8));
    level.play(0.1);
    // The pointer stays down throughout, so the volume must follow without a release. At -0.3 it
    // is 84 units left of the track, and the volume stops at 0.
    for (const double fraction : {0.5, 0.25, -0.3}) {
        level.pointer.move(level.onTrack("effects", fraction));
        level.play(0.2);
        CHECK(level.scene()->getSystem<AudioSystem>()->getVolume("effects") ==
              doctest::Approx(std::max(fraction, 0.0)).epsilon(0.01));
    }
}

TEST_CASE("a new quality asks first; Cancel puts the knob back, and OK stores it and reloads the scene") {
    SettingsLevel level;
    // Set before the popup opens, so that a later -1 shows that Cancel stored nothing.
    level.profile().qualityOverride = -1;
    level.open();
    level.tapTrack("quality", 1); // The knob is there, at the current level.
    CHECK(level.panel->children().empty());

    level.tapTrack("quality", 0.33);
    level.picture("settings-question");
    level.answer("cancelButton");
    // 280 is the right end of the track, where the knob was before the question.
    CHECK(level.art("quality.slider.slider")->x() == doctest::Approx(280));
    CHECK(level.profile().qualityOverride == -1);

    // A weak reference, so that the test does not itself keep the old scene alive while the new
    // one loads.
    const Weak<Scene> before = level.scene();
    level.tapTrack("quality", 0.33);
    level.answer("okButton");
    CHECK(level.profile().qualityOverride == 30);
    CHECK(PerformanceUtils::qualityLevel == 30);
    CHECK(level.within(5, [&] { return level.scene() && level.scene() != before.get() && level.scene()->isReady(); }));
    level.play(1);
}

TEST_CASE("the general settings also offer music and dialog speed, and no log-out on the desktop") {
    HudLevel level(HudLevel::MOUSE);
    const auto text = [](const std::string& name) { return "<text data-name='" + name + "' data-box='200'>x</text>"; };
    std::string art = "<g id='background'><rect width='600' height='500'/></g>" + text("settings") +
                      "<g id='restartIslandButton'/><g id='logOutButton'/>";
    int y = 0;
    for (const std::string row : {"music", "effects", "dialog", "quality"})
        art += fmt::format("<g id='{}' transform='translate(100 {})'>{}<g data-name='slider'>"
                           "<g data-name='bar' transform='translate(-17 0)'><rect y='-9' width='314' height='18'/></g>"
                           "<g data-name='slider'><circle r='15'/></g></g></g>",
                           row, y += 90, text(row));
    level.draw("ui/settings/settingsPanel.swf", art);
    level.enter();
    ProfileData& profile = *level.shell->currentProfile();
    // Without a stored speed the knob shows the default, at 56 of 280 units, a fifth of the way.
    profile.dialogSpeed = notGiven;
    const auto panel = level.scene()->open<SettingsPopup>();
    level.play(0.5);

    CHECK(panel->screen->child<Clip>("dialog.slider.slider")->x() == doctest::Approx(56));
    // The art does contain this button, so its absence means that the popup took it away.
    CHECK_FALSE(panel->screen->child<Clip>("logOutButton"));
    // 290 is still on the bar but past the end of the track, so the speed is held at its highest
    // value, 3.
    level.tapScreen(panel->screen->child<Clip>("dialog.slider")->toStage({290, 0}));
    CHECK(profile.dialogSpeed == 3);
    level.tapScreen(panel->screen->child<Clip>("music.slider")->toStage({210, 0}));
    // 210 of 280 units is 0.75.
    CHECK(profile.musicVolume == doctest::Approx(0.75));
    // Closing saves here too, and this fixture has no destructor that does it, so it is done while
    // the level still exists.
    panel->close();
    level.play(0.1);
}
