/*
 * Plays pointer and key input into the running game, frame by frame. A command reads its target,
 * reach waits until that can be hit and walks the avatar towards it if necessary, and the
 * resulting stage point goes to press, slide and release. The gestures share the script's one
 * pointer, and the time of the last press, which tap uses to keep two taps apart. Since they run
 * frames, a point found before a gesture may be out of date after it.
 */
#include "devtools/script/gestures.h"

#include "devtools/script/vocabulary.h"
#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/components/Spatial.h"
#include "game/scene/Scene.h"
#include "platform/input/HitTester.h"

#include <algorithm>
#include <cctype>

namespace devtools {

namespace {

// The object hit may be a part deep inside an entity's clip, so the search climbs through its
// parents until one is the display object of an entity with an Interaction. Where nothing is hit,
// the answer is false.
bool takesTaps(const Script& script, Point point) {
    const auto& entities = script.shellApi->currentScene()->systemManager->entities();
    for (DisplayObject* object = HitTester::find(*script.stage, point); object; object = object->parent())
        for (const Ref<Entity>& entity : entities)
            if (entity->has<Interaction>() && entity->has<Display>() &&
                entity->get<Display>()->displayObject.get() == object)
                return true;
    return false;
}

// Holds the pointer near the edge of the screen, level with the avatar, until the target comes into view.
void walkTowards(Script& script, const Locator& target) {
    constexpr double margin = 0.05; // Of the screen's size.
    const int side = target.side(script);
    // Worked out anew for each frame, as the avatar's height on the stage changes while it walks.
    // On a stage of 960 by 640 the pointer is at x 48 for the left or 912 for the right, and y
    // stays within 32 to 608.
    const auto ahead = [&] {
        const Point size = script.stage->size();
        const double y = script.shellApi->sceneToStage(script.shellApi->player->get<Spatial>()->position()).y;
        return Point{size.x * (side < 0 ? margin : 1 - margin), std::clamp(y, size.y * margin, size.y * (1 - margin))};
    };
    pressBeside(script, ahead());
    const auto inView = [&] {
        // Also stops when the player loses control, for example of a walk that something
        // interrupts, or when the target has passed to the other side.
        if (!script.playerIsFree() || target.side(script) != side) return true;
        script.pointer.move(ahead());
        return false;
    };
    script.until(inView, "walking did not bring it on screen", 2 * Script::defaultTimeout);
    script.pointer.leave(); // Whoever has come under the finger would be tapped by its release.
    release(script);
}

// Adds the conditions of the whole game to those of the target. The obstacle it returns becomes
// the text of the failure if reach gives up.
Locator::Aim aimIfAccepted(const Script& script, const Locator& target) {
    if (script.shellApi->sceneManager() && !script.sceneReady()) return {std::nullopt, "the scene is not ready"};
    if (script.inputLocked()) return {std::nullopt, "input is locked"};
    return target.aim(script);
}

} // namespace

Point reach(Script& script, const Locator& target) {
    constexpr double settleTime = 1; // How long to wait for a moving target, such as a popup sliding in, to stop.
    const double deadline = script.seconds() + Script::defaultTimeout;
    // Not a number until the target can first be hit, so the time spent waiting or walking does
    // not use up the time for settling.
    double settleDeadline = notGiven;
    std::optional<Point> previous;
    for (;; script.frame()) {
        const Locator::Aim aim = aimIfAccepted(script, target);
        if (aim.point) {
            if (std::isnan(settleDeadline)) settleDeadline = script.seconds() + settleTime;
            // Needs a point from the frame before as well, so one sighting is not enough. A shift
            // of less than half a unit counts as standing still; a target that keeps moving is
            // accepted when the settling time is over.
            const bool still = previous && (*aim.point - *previous).length() < 0.5;
            if (still || script.seconds() >= settleDeadline) return *aim.point;
        } else if (script.seconds() >= deadline) {
            throw ScriptFailure(fmt::format("{} (waited {} s)", aim.obstacle, Script::defaultTimeout));
        } else if (script.shellApi->player && script.playerIsFree() && target.side(script)) {
            walkTowards(script, target);
        }
        previous = aim.point;
    }
}

// A mouse hovers before it clicks.
static void hover(Script& script, Point point) {
    if (script.settings.device != Pointer::Mouse) return;
    script.pointer.move(point);
    script.frame();
}

static void pressAtOnce(Script& script, Point point) {
    script.pointer.press(point);
    // Noted before the frame runs, so the double tap interval counts from the press itself.
    script.pressedAt = script.seconds();
    script.frame();
}

void press(Script& script, Point point) {
    hover(script, point);
    pressAtOnce(script, point);
}

void pressBeside(Script& script, Point point) {
    constexpr int tries = 12;
    // Twelve steps lead exactly to the middle: from x 48 on a stage 960 wide, each is 36 and the
    // last ends at 480. From the right the step is negative. If every try is taken, the press
    // lands in the middle all the same.
    const double step = (script.stage->size().x / 2 - point.x) / tries;
    hover(script, point); // Meanwhile somebody may run to where nobody was.
    for (int count = 0; count < tries && takesTaps(script, point); ++count) point.x += step;
    pressAtOnce(script, point);
}

// The second of two quick taps at one place would be the half of a double tap.
static void letDoubleTapPass(Script& script, Point point) {
    const Press& last = script.stage->press();
    // There is nothing to wait for before the first press, or if the new point is at least a
    // fingertip away from the last one.
    if (last.number() == 0 || (point - last.place()).length() >= Press::fingertip * script.stage->height()) return;
    while (script.seconds() < script.pressedAt + Press::doubleTapTime) script.frame();
}

void slide(Script& script, Point point, double seconds) {
    const Point from = script.stage->pointerPosition().value_or(point);
    // Half a second makes 30 moves, one to a frame. At least one step is made, so a time of zero
    // still brings the pointer to its goal.
    const int steps = std::max(1, toInt(seconds * 60));
    for (int step = 1; step <= steps; ++step) {
        script.pointer.move(from + (point - from) * (static_cast<double>(step) / steps));
        script.frame();
    }
}

void release(Script& script) {
    script.pointer.release();
    script.frame();
    script.frame(); // The game applies buffered input one frame later.
}

void tap(Script& script, const Locator& target, double seconds) {
    // The first reach only shows where the tap will land, to compare it with the last press.
    // Waiting may run frames in which the target moves, so it is reached again for the press.
    letDoubleTapPass(script, reach(script, target));
    press(script, reach(script, target));
    script.wait(seconds);
    release(script);
}

// --- the commands

namespace {

void tapCommand(Script& script, Arguments& arguments) {
    const Locator target = Locator::read(arguments);
    tap(script, target, arguments.numberOr(tapSeconds));
}

void holdCommand(Script& script, Arguments& arguments) {
    const Locator target = Locator::read(arguments);
    // Read before the press, so that a faulty number does not leave the pointer down.
    const double seconds = arguments.number();
    press(script, reach(script, target));
    script.wait(seconds);
    release(script);
}

void moveCommand(Script& script, Arguments& arguments) {
    // Asks for the centre instead of an aim, and neither waits nor walks: a target without a
    // centre fails at once.
    const Locator::Aim destination = Locator::read(arguments).centre(script);
    if (!destination.point) throw ScriptFailure(destination.obstacle);
    slide(script, *destination.point, arguments.numberOr(0.5));
}

void pressCommand(Script& script, Arguments& arguments) { press(script, reach(script, Locator::read(arguments))); }

void dragCommand(Script& script, Arguments& arguments) {
    constexpr double pause = 0.25; // Lets what is dragged catch up with the pointer.
    // The two commands share the arguments: the first takes the target to press, the second takes
    // the destination and the optional time.
    pressCommand(script, arguments);
    script.wait(tapSeconds);
    moveCommand(script, arguments);
    script.wait(pause);
    release(script);
}

uint32_t keyCodeOf(const std::string& name) {
    static constexpr std::pair<std::string_view, uint32_t> named[] = {
        {"Enter", Key::Enter}, {"Escape", Key::Escape},       {"Space", Key::Space},
        {"Tab", Key::Tab},     {"Backspace", Key::Backspace}, {"Delete", Key::Delete},
        {"Left", Key::Left},   {"Right", Key::Right},         {"Up", Key::Up},
        {"Down", Key::Down},   {"Shift", Key::Shift},         {"`", Key::GraveAccent}};
    for (const auto& [known, code] : named)
        if (name == known) return code;
    if (name.size() != 1) throw ScriptFailure("there is no key \"" + name + "\"");
    // A single character stands for the key with its capital's code, so both "a" and "A" give 65.
    // The cast matters because toupper is undefined for negative values.
    return static_cast<uint32_t>(std::toupper(static_cast<unsigned char>(name[0])));
}

void keyCommand(Script& script, Arguments& arguments) {
    const std::string name = arguments.word();
    const uint32_t code = keyCodeOf(name);
    script.keys.press(code);
    // Only a single character also enters text, in the case in which it was written. Named keys
    // such as Space or Enter send just the key.
    if (name.size() == 1) script.keys.type(name);
    script.wait(arguments.numberOr(tapSeconds));
    script.keys.release(code);
    script.frame();
}

void typeCommand(Script& script, Arguments& arguments) {
    // Typing goes to the field with the focus, so a script has to tap the field first.
    if (!script.stage->focus()) throw ScriptFailure("no text field has the focus");
    script.keys.type(arguments.rest());
    script.frame();
}

const ScriptCommands gestureCommands{
    {"tap", tapCommand},     {"hold", holdCommand}, {"drag", dragCommand},
    {"press", pressCommand}, {"move", moveCommand}, {"release", [](Script& script, Arguments&) { release(script); }},
    {"key", keyCommand},     {"type", typeCommand},
};

} // namespace

} // namespace devtools
