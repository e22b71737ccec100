/*
 * Builds the sliders and buttons of a settings panel and carries each change to where it is kept.
 * A row in rows_ joins a knob, its track and a callback under one name: a drag or a press on the
 * track moves the knob, then the callback gets its ratio. Volumes take effect at once, while a
 * quality waits in newQuality_ until the player confirms it. Quality, restarting and logging out
 * all go through ask(), which keeps one question open at a time. A subclass's build() chooses the
 * rows and buttons.
 */
#include "game/ui/settings/SettingsPanel.h"

#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "engine/data/sound/SoundNames.h"
#include "engine/systems/AudioSystem.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/motion/Draggable.h"
#include "game/creators/ui/SliderCreator.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/SceneManager.h"
#include "game/util/EntityUtils.h"
#include "platform/display/TextField.h"
#include "platform/text/markup.h"

namespace game {
namespace {

// The width of 280 is also the divisor by which trackPressed() turns a position into a ratio.
constexpr Rectangle knobRun{0, -10, 280, 10};
constexpr double trackMargin = 17; // The track's art begins this far left of the knob's run.

} // namespace

SettingsPanel::SettingsPanel() : Popup({.art = "ui/settings/settingsPanel", .layout = CENTER}) {}

void SettingsPanel::destroy() {
    // The volume setters change the profile at every step of a drag. This call is made once, when
    // the panel goes.
    if (shellApi) shellApi->setGeneralSettings();
    rows_.clear();
    Popup::destroy();
}

std::string SettingsPanel::label(std::string_view key, std::string_view fallback) const {
    // The key "logOut" is looked up as "shared.settings.logOut".
    return shellApi->languageManager()->get("shared.settings." + std::string(key), fallback);
}

void SettingsPanel::setUpFrame() {
    field("settings")->setText(label("settings", "Settings"));
    loadCloseButton({.inset = {14, 40}, .viewportRelative = false}, &panel());
}

// --- Sliders

Thing SettingsPanel::addSlider(const std::string& name, std::string_view fallbackLabel, double fraction,
                               Callback<double> changed) {
    // The name fixes the paths in the art: for "effects" the text is "effects.effects", the knob
    // "effects.slider.slider" and the track "effects.slider.bar". The handlers below receive the
    // name too, and look up the row by it at each event.
    field(name + '.' + name)->setText(label(name, fallbackLabel));
    Row& row = rows_[name];
    row.changed = std::move(changed);
    row.knob = SliderCreator::create(panel().child<Clip>(name + ".slider.slider"), this, knobRun,
                                     {.ratio = make<Ratio>(fraction)});
    row.knob->get<Interaction>()->click.add(this, &SettingsPanel::playClick);
    row.knob->get<Draggable>()->dragging.add(this, &SettingsPanel::knobDragged, name);
    row.track = EntityUtils::createSpatialEntity(this, panel().child<Clip>(name + ".slider.bar"));
    InteractionCreator::addToEntity(row.track)->down.add(this, &SettingsPanel::trackPressed, name);
    return row.knob;
}

void SettingsPanel::knobDragged(Entity& knob, const std::string& row) {
    rows_[row].changed(knob.get<Ratio>()->decimal());
}

void SettingsPanel::trackPressed(Entity& track, const std::string& row) {
    const Point pressed = track.get<Interaction>()->event(InputKind::Down).position;
    const double x = EntityUtils::getDisplayObject(&track)->fromStage(pressed).x;
    // x counts from the left edge of the track, 17 before the knob's run. A press at 17 gives 0,
    // one at 157 gives (157 - 17) / 280 = 0.5, and one at 297 gives 1.
    rows_[row].knob->get<Ratio>()->setDecimal((x - trackMargin) / knobRun.width);
    // Takes the same path as a drag, so the row's callback sees the new ratio.
    knobDragged(*rows_[row].knob.operator->(), row);
    playClick();
}

double SettingsPanel::volume(const std::string& category) const {
    const Ref<AudioSystem> audio = getSystem<AudioSystem>();
    return audio ? audio->getVolume(category) : 0;
}

void SettingsPanel::setEffectsVolume(double volume) {
    if (const Ref<AudioSystem> audio = getSystem<AudioSystem>()) audio->setVolume(volume, SoundModifier::EFFECTS);
    // The profile is written even if there is no audio system, so the choice is kept.
    shellApi->currentProfile()->effectsVolume = volume;
}

void SettingsPanel::setMusicVolume(double volume) {
    if (const Ref<AudioSystem> audio = getSystem<AudioSystem>()) audio->setVolume(volume, SoundModifier::MUSIC);
    shellApi->currentProfile()->musicVolume = volume;
}

// --- Graphics quality

void SettingsPanel::addQualitySlider() {
    const double stored = shellApi->currentProfile()->qualityOverride;
    // A negative override means that none is stored, and the level in force is shown. A stored
    // value is capped at 100 and loses its fraction: 72.9 becomes 72.
    newQuality_ = stored >= 0 ? static_cast<int>(std::min(stored, 100.0)) : PerformanceUtils::qualityLevel;
    const Thing knob =
        addSlider("quality", "Graphics Quality", newQuality_ / 100.0, {this, &SettingsPanel::pickQuality});
    // pickQuality() runs throughout a drag and only moves the knob. The question has to wait for
    // the release, or it would appear in the middle of the drag.
    knob->get<Draggable>()->drop.add(this, &SettingsPanel::onQualityChanged);
    // A press on the track brings the knob under the pointer, so the release may well miss the track.
    Interaction& track = *rows_["quality"].track->get<Interaction>();
    track.up.add(this, &SettingsPanel::onQualityChanged);
    track.releaseOutside.add(this, &SettingsPanel::onQualityChanged);
}

// Snaps to steps of ten: a fraction of 0.47 gives lround(4.7) * 10 = 50, and the knob moves there.
void SettingsPanel::pickQuality(double fraction) { showQuality(static_cast<int>(std::lround(fraction * 10)) * 10); }

void SettingsPanel::showQuality(int level) {
    newQuality_ = level;
    rows_["quality"].knob->get<Ratio>()->setPercent(level);
}

void SettingsPanel::onQualityChanged() {
    // Puts the knob on the chosen step again, in case the drag has left it between two.
    showQuality(newQuality_);
    // A knob that is back at the level in force needs no question and no reload.
    if (newQuality_ == PerformanceUtils::qualityLevel) return;
    ask(Question::Quality,
        {.text = label("changeGraphicsQualityText", "Are you sure you'd like to change your graphics quality?  This "
                                                    "will require the current scene to reload."),
         .onConfirm = {this, &SettingsPanel::saveQualityChange},
         .onCancel = {this, &SettingsPanel::cancelQualityChange}});
}

void SettingsPanel::saveQualityChange() {
    PerformanceUtils::qualityLevel = newQuality_;
    shellApi->setGeneralSettings(notGiven, notGiven, notGiven, newQuality_);
    qualitySaved(newQuality_);
    // Reloading comes last, so that the scene starts with the new level already set.
    shellApi->sceneManager()->reloadScene();
}

// Resets newQuality_ along with the knob, so the two agree again with the level in force.
void SettingsPanel::cancelQualityChange() { showQuality(PerformanceUtils::qualityLevel); }

// --- Restarting and logging out

void SettingsPanel::addButtons(bool offerLogOut) {
    // The art may hold both buttons, so one that is not offered is removed instead of being left
    // without a handler. The log-out button is centred only when restarting is not offered.
    const bool offerRestart = shellApi->islandCanReset();
    if (offerRestart)
        addButton("restartIslandButton", label("restartIsland", "Restart Island"), !PlatformUtils::isMobileOS(),
                  {this, &SettingsPanel::askToRestart});
    else panel().remove(panel().getChildByName("restartIslandButton"));
    if (offerLogOut)
        addButton("logOutButton", label("logOut", "Log Out"), !offerRestart, {this, &SettingsPanel::askToLogOut});
    else panel().remove(panel().getChildByName("logOutButton"));
}

void SettingsPanel::addButton(std::string_view name, const std::string& text, bool centered,
                              Callback<Entity&> onClick) {
    const Ref<Clip> art = panel().child<Clip>(name), background = panel().child<Clip>("background");
    if (art && background && centered) art->setX(background->width() / 2);
    button(name, std::move(onClick));
    ButtonCreator::addLabel(art, text, {.font = "CreativeBlock BB", .size = 32, .color = 0xFFFFFF},
                            ButtonCreator::ORIENT_CENTERED);
}

std::string SettingsPanel::islandName() const { return shellApi->islandName; }

void SettingsPanel::askToRestart() {
    constexpr std::string_view mark = "[island]";
    std::string text =
        label("restartIslandText",
              "Are you sure you'd like to restart [island]? Your items and progress for this island will be lost.");
    // The name goes in after the translation, so a translated text can place the mark anywhere,
    // and a text without it stays as it is. The name is escaped because the text is markup, where
    // a character such as "&" has a meaning of its own.
    if (const size_t at = text.find(mark); at != text.npos)
        text.replace(at, mark.size(), "<font color='#c23f45'>" + escapeMarkup(islandName()) + "</font>");
    ask(Question::Restart, {.text = text, .onConfirm = {this, [this] { shellApi->resetIsland(); }}, .risky = true});
}

void SettingsPanel::askToLogOut() {
    // The pointer to a virtual method still calls the override, so a subclass can add its own step
    // to logging out.
    ask(Question::LogOut, {.text = label("logOutText", "Are you sure you want to log out?"),
                           .onConfirm = {this, &SettingsPanel::logOut}});
}

void SettingsPanel::logOut() { shellApi->loadScene("game.scenes.start.startScreen.StartScreen"); }

// While a question is open, a further one is dropped and not queued; one that is already closing
// does not block it. style() runs before the box opens, so a subclass's height and modality apply
// from the start.
void SettingsPanel::ask(Question question, Confirmation confirmation) {
    if (question_ && !question_->isClosing()) return; // A knob that is dropped on its track reports two releases.
    playClick();
    style(confirmation, question);
    question_ = open<ConfirmationDialogBox>(std::move(confirmation));
}

} // namespace game
