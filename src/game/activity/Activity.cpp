/*
 * Runs a lesson as a popup: it loads the lesson's XML, then the art and pictures it names, builds
 * the board and shows an intro. When the intro is gone, the round starts, in which words are
 * drawn, points are counted and an optional clock runs down. endActivity() stops the round and
 * calls finale(), while showEndScreen() reports the result and replaces the board. The flags
 * isOver_, complete and isRecorded_ make the final steps happen once, since the end can be reached
 * by several ways.
 */
#include "game/activity/Activity.h"

#include "engine/ShellApi.h"
#include "engine/util/ScreenEffects.h"
#include "game/activity/ActivityIntro.h"
#include "game/data/TimedEvent.h"
#include "game/data/character/LookData.h"
#include "game/effects/ConfettiBlast.h"
#include "game/group/CharacterGroup.h"
#include "game/managers/QVActivityManager.h"
#include "game/util/EmitterCreator.h"
#include "game/util/SceneUtil.h"
#include "game/util/SkinUtils.h"
#include "gov/ardwyn/expapi/recordModel.h"
#include "platform/base/Clock.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"
#include "platform/files/Content.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fmt/core.h>

namespace game {

namespace {

constexpr char endScreenArt[] = "activity/activityEnd";

// Shows one star for each possible point, and lights those that were earned.
void showStars(Container& row, const ActivityScore& score) {
    // With 5 stars in the art and 7 of 10 points, star i is lit if (i + 1) * 10 <= 35, so three
    // are lit. Multiplying both sides avoids division, so a star needs its full share of the
    // points. The visible stars are centred on 0, here from -140 to 140.
    constexpr double spacing = 70;
    const int count = std::min(score.max, row.numChildren());
    for (int i = 0; i < row.numChildren(); ++i) {
        const Ref<Clip> star = row.childAt<Clip>(i);
        star->setVisible(i < count);
        star->setX((i - (count - 1) / 2.0) * spacing);
        star->gotoAndStop((i + 1) * score.max <= score.raw * count ? "earned" : "missed");
    }
}

// Returns a detached new part if the art lacks the named one, so callers get no null and the
// activity goes on. StandIn is the type to create when the requested Part is a more general one.
template <class Part, class StandIn = Part>
Ref<Part> partOf(const Container& art, std::string_view path, std::string_view game) {
    if (const Ref<Part> found = art.child<Part>(path)) return found;
    warning("no \"{}\" in the art of {}", path, game);
    return make<StandIn>();
}

} // namespace

Activity::Activity(std::string kind, Container* container, const std::string& lessonPrefix,
                   const std::string& lessonSuffix)
    : Popup({.art = ACTIVITY_PREFIX + kind + '/' + kind, .darken = 0.4, .slide = true}, container),
      activityId(kind),
      lesson(lessonPrefix + kind + lessonSuffix) {}

Activity::~Activity() = default;

// --- Loading

void Activity::init(Container* parent) {
    // Data given to the popup marks it as opened from a card, whose file then replaces the lesson.
    // This must be settled before load() builds the path. A lesson from a card is not reported to
    // the QVActivityManager, neither here nor at the end.
    fromCard_ = data.has_value();
    if (const Value* file = fromCard_ ? data->find("xml") : nullptr)
        lesson = cardLesson(file->text(), shellApi->island);
    Popup::init(parent);
    if (const auto activities = shellApi->getManager<QVActivityManager>(); activities && !fromCard_)
        activities->sendPopup(lesson);
}

void Activity::load() {
    loadFile(shellApi->preferredLanguage() + '/' + lesson + ".xml", {this, &Activity::lessonLoaded});
}

void Activity::lessonLoaded(const Content& file) {
    // The popup may have begun to close while the file was on its way.
    if (isClosing()) return;
    parse(file.xml().child("set"));
    if (assetData.empty()) {
        warning("lesson {} is missing or empty", lesson);
        return remove();
    }
    // The list is loaded with absolute URLs, so the activity's own files get the group's prefix
    // here, while the pictures' paths are used as the lesson gives them.
    std::vector<std::string> assetsToLoad = {groupPrefix + screenAsset, ActivityIntro::art, endScreenArt};
    for (const std::string& name : files) assetsToLoad.push_back(groupPrefix + name);
    for (const PictionaryData& item : assetData)
        if (!item.asset.empty()) assetsToLoad.push_back(item.asset);
    loadFiles(assetsToLoad, Url::Absolute).then(this, &Activity::filesLoaded);
}

void Activity::parse(const Xml& set) {
    timeLimit = lessonNumber(set, timerProperty);
    passingScore = toInt(lessonNumber(set, "numberToPass", passingScore));
    assetData = readPairs(set);
}

void Activity::build() {
    // Counted before the round, because nextWord() takes items out of assetData.
    score_.max = static_cast<int>(assetData.size());
    // Done before setupActivity(), so that the board is built with the final pictures.
    substituteMissingPictures();
    setupActivity();
    if (clockText) clockText->parent()->setVisible(wholeSeconds() > 0);
    showTime(wholeSeconds());
    showStartScreen();
    loadCloseButton({.inset = {38, 37}});
    isShown_ = true;
}

// A picture that has not loaded is replaced by the last one that has.
void Activity::substituteMissingPictures() {
    // Assets a, b and c with b missing become a, a and c. If the first one is missing there is no
    // earlier picture, so its asset becomes empty, and showPicture() and sayWord() then pass over
    // it. Items that never had an asset stay as they are.
    std::string lastGood;
    for (PictionaryData& item : assetData) {
        if (item.asset.empty()) continue;
        if (newPicture(item.asset)) lastGood = item.asset;
        else warning("no picture {} for lesson {}", item.asset, lesson);
        item.asset = lastGood;
    }
}

// --- The round

void Activity::showStartScreen() {
    const std::string texts = "shared.activity." + activityId;
    const auto intro = make<ActivityIntro>(screen, text(texts + ".title"), text(texts + ".directions"), activityId);
    // The removal of the intro starts the round, so no round time passes while the player reads
    // the directions.
    addChildGroup(intro)->removed.addOnce(this, &Activity::introClosed);
}

void Activity::introClosed() {
    // The intro also goes away when the whole popup closes, and then no round may start.
    if (!isOver_ && !isClosing()) round_ = startActivity();
}

// Zero means that there is no clock. A positive limit gives at least one second, so 0.4 becomes 1
// and is not mistaken for untimed.
int Activity::wholeSeconds() const { return timeLimit > 0 ? std::max(1, toInt(timeLimit)) : 0; }

// May be called again to restart the countdown. The start time is kept from the first call, so the
// time played covers all countdowns, and it is also noted when there is no limit.
void Activity::startClock() {
    stopClock();
    if (!startTime_) startTime_ = Clock::milliseconds();
    secondsLeft_ = wholeSeconds();
    if (secondsLeft_ == 0) return;
    showTime(secondsLeft_);
    timer_ = SceneUtil::addTimedEvent(this, make<TimedEvent>(1, secondsLeft_, Callback<>(this, &Activity::tick)));
}

// Empties timer_ before stopping it, so repeated calls from the various ways to end do nothing
// more.
void Activity::stopClock() {
    if (const Ref<TimedEvent> timer = std::exchange(timer_, nullptr)) timer->stop();
}

void Activity::showTime(int seconds) {
    // Pads with zeros to clockDigits places: with three digits, 45 is shown as "045".
    if (clockText) clockText->setText(fmt::format("{:0{}}", seconds, clockDigits));
}

// Counts down before showing, so a limit of 30 shows 29 at the first tick. The sound plays for 5
// down to 1, and at 0 timeUp() takes its place.
void Activity::tick() {
    constexpr int warningSeconds = 5;
    showTime(--secondsLeft_);
    if (secondsLeft_ == 0) timeUp();
    else if (secondsLeft_ <= warningSeconds) effect("tick");
}

bool Activity::nextWord() {
    // endActivity() sets isOver_, so with no words left the next line returns false and the
    // caller's loop can stop.
    if (assetData.empty()) endActivity();
    if (isOver_) return false;
    currentPicData_ = takeRandom(assetData);
    addPoints(1);
    if (imageContainer) showPicture(*currentPicData_, *imageContainer);
    return true;
}

// Points that arrive after the end are ignored, so the score on the end screen and in the report
// stays fixed.
void Activity::addPoints(int points) {
    if (!isOver_) score_.raw += points;
}

// --- The end

void Activity::stopRound() {
    // Set first, so that nextWord() and addPoints() already refuse while the clock and the round
    // are being stopped.
    isOver_ = true;
    stopClock();
    round_.cancel();
}

// The first call wins; if the clock and the last word both end the round, finale() still runs
// once.
void Activity::endActivity() {
    if (isOver_) return;
    stopRound();
    finale();
}

void Activity::showEndScreen() {
    // While closing, the test stops before the exchange, so complete is then left unset.
    if (isClosing() || std::exchange(complete, true)) return;
    if (passed()) shellApi->setUserField(WON_LESSON, lesson, shellApi->island);
    // Rounds milliseconds to hundredths of a second: 12345 ms gives 1234.5, rounded to 1235, which
    // is 12.35 s. If the clock was never started, the time is left as it was.
    if (startTime_) secondsPlayed_ = std::round(static_cast<double>(Clock::milliseconds() - *startTime_) / 10) / 100;
    if (const auto activities = shellApi->getManager<QVActivityManager>(); activities && !fromCard_) {
        // A record store refuses a score outside its range.
        const auto score = gov::expapi::Score::quizScore(0, score_.max, std::clamp(score_.raw, 0, score_.max));
        const auto results = gov::expapi::Results::scoredResults(score, secondsPlayed_, passed(), true);
        activities->sendPopup(lesson, ValueMap{{"results", results}});
    }

    // The old button is taken away before the screen is emptied; a new one is loaded at the end,
    // over the new art.
    removeEntity(closeButton);
    screen->removeAll();
    screen->add(make<Container>())
        ->drawing()
        .beginFill(0xFFFFFF)
        .rectangle(0, 0, shellApi->viewportWidth, shellApi->viewportHeight)
        .endFill();
    // If the panel's art did not load, the white background and the close button still appear, and
    // the result has already been reported.
    if (const Ref<Clip> panel = getAsset(endScreenArt, Url::Absolute).clip()) {
        screen->add(panel)->setPosition(shellApi->viewport() * 0.5);
        panel->child<Clip>("mood")->gotoAndStop(passed() ? "passed" : "failed");
        showStars(*panel->child<Container>("stars"), score_);
        const Ref<TextField> message = panel->child<TextField>("message");
        message->setText(text(passed() ? "shared.activity.passed" : "shared.activity.failed"));
        message->changeFormat([this](TextFormat& format) { format.color = passed() ? 0x009900 : 0x990000; });
        panel->child<TextField>("score")->setText(
            fmt::format("{} {}/{}", text("shared.activity.score"), score_.raw, score_.max));
        if (passed())
            EmitterCreator::create(this, panel->child<Clip>("mood"),
                                   preset<ConfettiBlast>(std::vector<Color>{}, 8, 120));
    }
    effect(passed() ? "passed" : "failed");
    loadCloseButton();
}

// Stops the clock and the round as soon as closing begins, so neither goes on behind a popup that
// is leaving.
void Activity::closing() { stopRound(); }

// Stops the round itself too, because lessonLoaded() removes the popup directly. A passed lesson
// is stored here and not on the end screen, which had set the WON_LESSON field that is cleared
// now. isRecorded_ keeps a second call from storing it again.
void Activity::remove() {
    stopRound();
    if (passed() && !std::exchange(isRecorded_, true)) {
        shellApi->setUserField(WON_LESSON, "", shellApi->island);
        store("passed_" + lesson);
    }
    Popup::remove();
}

void Activity::destroy() {
    stopClock();
    imageContainer = nullptr;
    clockText = nullptr;
    Popup::destroy();
}

// --- The board

void Activity::fitBoard(Point size) {
    // The smaller ratio keeps the whole board in view. A board of 800 by 400 in a view of 960 by
    // 640 is scaled by min(1.2, 1.6) = 1.2 to 960 by 480, and centred with 80 left above and
    // below.
    const Point view = shellApi->viewport();
    const double scale = std::min(view.x / size.x, view.y / size.y);
    content->setScale(scale);
    content->setPosition((view - size * scale) * 0.5);
}

// Lifts the "content" clip out of the loaded file's root, so that it can be placed elsewhere. If
// the file or the clip is missing, an empty clip is returned and callers need no null check.
Ref<Clip> Activity::newArt(std::string_view file) const {
    const Ref<Clip> root = getAsset(file).clip();
    if (const Ref<Clip> art = root ? root->child<Clip>("content") : nullptr) {
        art->removeFromParent();
        return art;
    }
    warning("no art {}", getFullUrl(file));
    return make<Clip>();
}

Ref<Clip> Activity::clipIn(const Container& art, std::string_view path) const {
    return partOf<Clip>(art, path, activityId);
}

Ref<TextField> Activity::fieldIn(const Container& art, std::string_view path) const {
    return partOf<TextField>(art, path, activityId);
}

Ref<Container> Activity::layer(std::string_view path) const {
    return partOf<Container, Clip>(*content, path, activityId);
}

// Returns null for an empty or unloaded asset without a warning; substituteMissingPictures() uses
// this as its test for whether a picture has loaded.
Ref<Container> Activity::newPicture(const std::string& asset) const {
    const Ref<Clip> root = asset.empty() ? nullptr : getAsset(asset, Url::Absolute).clip();
    return root ? root->child<Container>("content") : nullptr;
}

void Activity::showPicture(const PictionaryData& item, Container& holder) const {
    const Ref<Container> picture = newPicture(item.asset);
    // Checked before the holder is emptied, so an item without a picture leaves the previous one
    // on view.
    if (!picture) return;
    holder.removeAll();
    holder.add(picture)->setScale(imageScale);
}

// The sound is named after the picture: an asset "pictures/cat.swf" is spoken from
// "dictionary/cat.mp3". An item without a picture has no such name and is done at the next frame,
// so a round that waits for the word goes on.
Done Activity::sayWord(const PictionaryData& item) {
    if (item.asset.empty()) return Done::nextFrame();
    return speak("dictionary/" + std::filesystem::path(item.asset).stem().string() + ".mp3");
}

void Activity::effect(std::string_view name) { sound(fmt::format("effects/activity_{}.mp3", name)); }

// The avatar is a dummy that wears the player's look, or a default one if the player has none.
Character Activity::createAvatar(CharacterGroup& characters, Point position, double scale) {
    const LookData look = SkinUtils::getPlayerLook(*shellApi).value_or(LookData());
    return {characters.createDummy("avatar", look, {.position = position, .scale = scale, .dynamicParts = true})};
}

} // namespace game
