// The command `random SECONDS [here]`, a monkey test: it taps, holds and drags whatever is on screen.

#include "devtools/script/gestures.h"
#include "devtools/script/vocabulary.h"
#include "engine/managers/GroupManager.h"
#include "game/scene/Scene.h"
#include "game/ui/popup/Popup.h"
#include "platform/data/classes.h"

#include <random>
#include <set>

namespace devtools {

namespace {

class RandomPlayer {
public:
    // It has its own generator, so that its choices don't depend on how many numbers the game draws.
    RandomPlayer(Script& script, uint64_t seed) : script_(script), generator_(seed), lastProgress_(script.seconds()) {}

    // With `stay` it goes back to its first scene whenever it has left that.
    void play(double seconds, bool stay) {
        const std::string home = sceneName();
        for (const double end = script_.seconds() + seconds; script_.seconds() < end;) {
            makeGesture();
            script_.wait(unit() < 0.8 ? 0.3 * unit() : 3 * unit());
            checkProgress();
            if (stay && script_.sceneReady() && sceneName() != home) script_.run("loadScene " + home);
        }
    }

private:
    std::string sceneName() const {
        const Ref<Scene> scene = script_.shellApi->currentScene();
        std::string name = scene ? qualifiedName(scene->exactClass()) : "";
        if (const size_t colons = name.find("::"); colons != name.npos) name.replace(colons, 2, ".");
        return name;
    }

    double unit() { return static_cast<double>(generator_() >> 11) * 0x1p-53; }

    void makeGesture() {
        press(script_, pickPoint());
        const double choice = unit();
        if (choice < 0.6) script_.wait(tapSeconds * unit());
        else if (choice < 0.8) script_.wait(2 * unit());
        else {
            const Point destination = pickPoint();
            slide(script_, destination, 0.1 + unit());
        }
        release(script_);
    }

    // Usually picks something that listens to the pointer, and otherwise any point.
    Point pickPoint() {
        auto targets = findVisible(*script_.stage, [](DisplayObject& object) { return object.hasPointerListeners(); });
        if (unit() < 0.3) targets.clear();
        while (!targets.empty()) {
            const auto target = targets.begin() + toInt(unit() * static_cast<double>(targets.size()));
            if (const auto point = Locator::of(*target).aim(script_).point) return *point;
            targets.erase(target);
        }
        return {unit() * script_.stage->width(), unit() * script_.stage->height()};
    }

    // A cutscene may lock the controls for long, but then its stories reach lines that they have not been at before,
    // or popups come and go. An ambient loop does neither.
    void checkProgress() {
        constexpr double limit = 60;
        const auto isPopup = [](const Ref<Group>& group) { return dynamic_cast<Popup*>(group.get()) != nullptr; };
        const bool inPopup = std::ranges::any_of(script_.shellApi->groupManager()->groups(), isPopup);
        bool progress = script_.playerIsFree() || (inPopup && !script_.inputLocked());
        if (progress) storyLocations_.clear();
        for (const std::string& location : script_.waitingStories())
            progress |= storyLocations_.insert(location).second;
        const size_t groups = script_.shellApi->groupManager()->groups().size();
        progress |= std::exchange(groupCount_, groups) != groups;

        if (progress) lastProgress_ = script_.seconds();
        else if (script_.seconds() - lastProgress_ > limit)
            throw ScriptFailure(fmt::format("the controls have been locked for {} s, and nothing happens", limit));
    }

    Script& script_;
    std::mt19937_64 generator_;
    double lastProgress_;
    std::set<std::string> storyLocations_;
    size_t groupCount_ = 0;
};

void randomCommand(Script& script, Arguments& arguments) {
    const double seconds = arguments.number();
    trace("The random player plays for {} s with --seed {}", seconds, script.settings.seed);
    // The start time makes each `random` line of a script play differently.
    RandomPlayer(script, script.settings.seed ^ static_cast<uint64_t>(script.seconds() * 1000) << 20)
        .play(seconds, arguments.accept("here"));
}

const ScriptCommands randomPlayerCommands{{"random", randomCommand}};

} // namespace

} // namespace devtools
