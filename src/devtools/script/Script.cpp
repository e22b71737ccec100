/*
 * Plays a script against the running game and turns whatever goes wrong into one report. Commands
 * and waits all advance the game through frame(), which feeds the watchdog, runs the driver and
 * then checks for problems. Problems arrive through a static sink that finds the script by a
 * global pointer; they are only stored there, and the next check throws the first of them. play()
 * catches the exception and describes the state of the game at that moment.
 */
#include "devtools/script/Script.h"

#include "devtools/DevTools.h"
#include "devtools/script/vocabulary.h"
#include "devtools/script/watchdog.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/GroupManager.h"
#include "engine/systems/PerformanceMonitorSystem.h"
#include "game/components/input/Input.h"
#include "game/components/motion/MotionControl.h"
#include "game/dialog/WordBalloon.h"
#include "game/managers/SceneManager.h"
#include "game/scene/Scene.h"
#include "platform/base/Clock.h"
#include "platform/paint/png.h"

#include <algorithm>
#include <filesystem>

namespace devtools {

namespace {
// The problem sink is a plain function without an object, so it finds its script here. The
// constructor sets this pointer and the destructor clears it.
Script* runningScript = nullptr;

bool containsText(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }
} // namespace

// Members are initialised in the order of their declaration, so settings must stay declared before
// pointer: the parameter has been moved from by then, and the device is read from the member.
// Nothing may report a problem between the change of the sink and the assignment of runningScript,
// because the sink dereferences that pointer.
Script::Script(Shell* shell, FrameDriver& driver, ScriptSettings scriptSettings)
    : stage(shell->stage),
      shellApi(shell->shellApi),
      settings(std::move(scriptSettings)),
      pointer(*stage, settings.device),
      keys(*stage),
      shell_(shell),
      driver_(driver),
      previousSink_(setProblemSink(&Script::problemReported)) {
    assert(!runningScript && "one script runs at a time");
    runningScript = this;
    shell->stepFailed.add(this, [](ShellStep& step) { reportProblem("the start failed: " + step.missing()); });
    // The file manager may not exist yet, so each new manager triggers another look for it.
    shellApi->managerAdded.add(this, &Script::watchFiles);
}

// The old sink returns before the pointer is cleared, so no report can meet a null script.
Script::~Script() {
    stopWatchdog();
    setProblemSink(previousSink_);
    runningScript = nullptr;
}

// --- playing

std::string Script::play(const ScriptFile::Session& lines) {
    ScriptFile::Line current{0, "(start)"};
    try {
        // This must precede construct(), since the start itself can already give warnings that a
        // later line allows.
        readAllowances(lines);
        startWatchdog(settings.path + ": the start");
        shell_->construct();
        until([&] { return shell_->state() == Shell::Built; }, "the program did not start");
        if (shellApi->sceneManager()) untilSceneReady();
        for (const ScriptFile::Line& line : lines) {
            current = line;
            trace("> {}", line.text);
            const std::string place = fmt::format("{}:{}: {}", line.file, line.number, line.text);
            // Each line restarts the watchdog under its own place.
            startWatchdog(place);
            driver_.beginLine(place);
            run(line.text);
        }
        return "";
    } catch (const std::exception& failure) { return describeFailure(current, failure.what()); }
}

// Looks up the first word as a command, which must use up all its words. Any other line goes to
// the console whole, read afresh because its first word is already taken. The final check catches
// problems from commands that ran no frame.
void Script::run(const std::string& line) {
    Arguments arguments(line);
    if (const ScriptCommand command = findCommand(arguments.word())) {
        command(*this, arguments);
        arguments.expectEnd();
    } else runInConsole(Arguments(line).rest());
    checkProblems();
}

void Script::runInConsole(const std::string& line) {
    // If there are no developer tools, known stays false and the line fails as an unknown command.
    Answer answer{.known = false};
    if (shellApi->devTools) runTurn([&] { answer = shellApi->devTools->console->processCommand(line); });
    checkProblems();
    if (answer.failed) throw ScriptFailure(answer.text);
    if (!answer.known) throw ScriptFailure("there is no such command");
    if (!answer.text.empty()) trace("{}", answer.text);
    // The console may answer before its work is done, so frames run until the answer is over, for
    // at most 30 s of game time.
    until([&] { return answer.over.isOver(); }, "it did not get ready");
}

void Script::frame() {
    feedWatchdog();
    driver_.runFrame();
    // The hook runs before the check, so a problem that it causes ends the script in this same
    // frame.
    if (afterFrame) afterFrame();
    checkProblems();
}

void Script::wait(double duration) {
    // Whole frames are run, so the wait can overshoot. With the stepped driver, 0.04 s takes three
    // frames: two make 33 or 34 ms, and three make 50 ms. A duration of zero runs none.
    for (const double end = seconds() + duration; seconds() < end;) frame();
}

void Script::until(const std::function<bool()>& condition, const std::string& reason, double timeout) {
    // The condition is tested before the first frame and ahead of the clock, so one that already
    // holds costs no time, and one that comes true in the last frame still counts. The reason must
    // read well before "within 30 s".
    for (const double end = seconds() + timeout; !condition(); frame())
        if (seconds() >= end) throw ScriptFailure(fmt::format("{} within {} s", reason, timeout));
}

void Script::untilSceneReady() {
    until([&] { return sceneReady(); }, "the scene did not get ready");
}

std::string Script::takePicture(const std::string& name) {
    // An absolute name replaces the folder altogether.
    const std::filesystem::path path = std::filesystem::path(settings.pictureFolder) / name;
    std::error_code ignored; // Writing the file reports the failure.
    std::filesystem::create_directories(settings.pictureFolder, ignored);
    // A NaN width means that no viewport is set, so the picture covers the whole stage.
    const Point size = std::isnan(shellApi->viewportWidth) ? stage->size() : shellApi->viewport();
    Pixels pixels(toInt(size.x), toInt(size.y));
    runTurn([&] { stage->paint(pixels); });
    if (!writePng(path, pixels)) throw ScriptFailure("cannot write " + path.string());
    return path;
}

// --- the state of the game

double Script::seconds() const { return static_cast<double>(Clock::milliseconds()) / 1000; }

// A scene that is about to go may still call itself ready. The last two tests rule it out, or a
// wait right after a change of scene would end on the old one.
bool Script::sceneReady() const {
    const Ref<Scene> scene = shellApi->currentScene();
    return scene && scene->isReady() && !scene->removalPending && shellApi->islandLeft.empty();
}

// A missing input entity or component counts as unlocked.
bool Script::inputLocked() const {
    const Ref<Input> input = shellApi->inputEntity ? shellApi->inputEntity->get<Input>() : nullptr;
    return input && input->lockInput;
}

// Without a player, or one without motion control, only the scene and the general lock decide.
bool Script::playerIsFree() const {
    const Ref<MotionControl> control = shellApi->player ? shellApi->player->get<MotionControl>() : nullptr;
    return sceneReady() && !inputLocked() && !(control && control->lockInput);
}

std::vector<std::string> Script::waitingStories() const {
    return shellApi->groupManager() ? PerformanceMonitorSystem::waitingStories(*shellApi) : std::vector<std::string>();
}

// --- errors and warnings

void Script::problemReported(std::string_view text) {
    Script& self = *runningScript;
    // An allowance matches any part of the message: "cannot load" would cover "cannot load a.png:
    // not found". Nothing is thrown here, so the code that reports a problem runs on.
    const bool allowed = std::ranges::any_of(self.allowed_, [&](auto& part) { return containsText(text, part); });
    (allowed ? self.tolerated_ : self.problems_).emplace_back(text);
}

void Script::watchFiles() {
    const Ref<FileManager> files = shellApi->fileManager();
    if (!files) return;
    files->ioError.add(this, [](const std::string& file, const std::string& error) {
        reportProblem(fmt::format("cannot load {}: {}", file, error));
    });
    // The search ends with the first file manager, so each failed load is reported once.
    shellApi->managerAdded.remove(this, &Script::watchFiles);
}

// These lines are read in advance, because the warning comes before the line that expects it.
void Script::readAllowances(const ScriptFile::Session& lines) {
    for (const ScriptFile::Line& line : lines) {
        try {
            Arguments words(line.text);
            // accept() moves on only when the word matches, so the alternatives can be tried in
            // turn. The line expect warning "low memory" allows "low memory" for the whole
            // session, including the start.
            if (words.accept("allow") || ((words.accept("expect") || words.accept("until")) && words.accept("warning")))
                allowed_.push_back(words.word());
        } catch (const ScriptFailure&) {} // A malformed line is reported when it is played.
    }
}

// Tolerated warnings are never removed, so one that came long before the asking line counts too.
bool Script::reported(const std::string& text) const {
    return std::ranges::any_of(tolerated_, [&](auto& problem) { return containsText(problem, text); });
}

void Script::checkProblems() const {
    // Problems are not cleared either: after the first, every further frame() throws again.
    if (!problems_.empty()) throw ScriptFailure(problems_.front());
}

// What the picture shows to a person.
std::string Script::describeScene() const {
    if (!sceneReady()) return "";
    const Ref<Scene> scene = shellApi->currentScene();
    std::string description;
    if (const Character player = scene->player())
        description = fmt::format("  the player is at {:.0f} {:.0f}\n", player.x(), player.y());
    for (const WordBalloonNode& node : scene->systemManager->getNodeList<WordBalloonNode>())
        description += fmt::format("  {}: \"{}\"\n", node.wordBalloon->speak ? "says" : "offers",
                                   node.wordBalloon->dialogData->dialog);
    return description;
}

// It runs no frames, which would throw again and move the game on from the moment of failure.
std::string Script::describeFailure(const ScriptFile::Line& line, const std::string& reason) {
    std::string report =
        fmt::format("{}:{}: FAILED: {}\n  {}\n  seed: {}\n", line.file, line.number, line.text, reason, settings.seed);
    report += describeScene();
    for (const std::string& story : waitingStories()) report += "  waiting story: " + story + '\n';
    try {
        // A script "tests/map.txt" gives "map-failed.png". If the picture cannot be written, that
        // is added to the report and the first reason is kept.
        const std::string name = std::filesystem::path(settings.path).stem();
        return report + "  picture: " + takePicture(name + "-failed.png") + '\n';
    } catch (const ScriptFailure& failure) { return report + "  " + failure.what() + '\n'; }
}

} // namespace devtools
