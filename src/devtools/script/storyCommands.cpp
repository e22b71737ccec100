// The commands and conditions of a story: talking, doors, items, and the avatar's state.

#include "devtools/script/Script.h"
#include "devtools/script/gestures.h"
#include "devtools/script/vocabulary.h"
#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "game/components/animation/RigAnimation.h"
#include "game/data/animation/animationTable.h"
#include "game/dialog/CharacterDialogSystem.h"
#include "game/dialog/WordBalloon.h"
#include "game/fsm/FSMControl.h"
#include "game/items/ItemGroup.h"
#include "game/scene/Scene.h"
#include "game/scene/staging.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"

#include <fmt/format.h>

#include <set>

namespace devtools {

namespace {

constexpr double speechTimeout = 120;

// Many commands ask this in every frame, so it only looks at the nodes that the dialog systems maintain.
template <class N> Ref<Entity> findNode(const Script& script, const std::function<bool(const N&)>& test) {
    const Ref<Scene> scene = script.shellApi->currentScene();
    if (!scene) return nullptr;
    for (const N& node : scene->systemManager->getNodeList<N>())
        if (test(node)) return node.entity;
    return nullptr;
}

Ref<Entity> findBalloon(const Script& script, bool spoken, const std::string& text = "") {
    return findNode<WordBalloonNode>(script, [&](const WordBalloonNode& node) {
        const WordBalloon& balloon = *node.wordBalloon;
        const Ref<Interaction> choice = node.entity->get<Interaction>(); // Just after it has appeared it is passable.
        return balloon.speak == spoken && balloon.lifespan != 0 && (spoken || (choice && !choice->passable())) &&
               balloon.dialogData->dialog.find(text) != std::string::npos;
    });
}

bool cardFlies(const Script& script) {
    const Ref<Scene> scene = script.shellApi->currentScene();
    const Ref<ItemGroup> items = scene ? scene->getGroup<ItemGroup>(ItemGroup::GROUP_ID) : nullptr;
    return items && items->cardInTransition();
}

// Lines that wait in a paused scene or with a sleeping character do not count, and neither do open questions.
bool somebodySpeaks(const Script& script) {
    const bool asked = findBalloon(script, false);
    return findNode<DialogNode>(script, [&](const DialogNode& node) {
        return !node.entity->isSleeping() && (node.dialog->hasRequest() || (node.dialog->speaking && !asked));
    });
}

// What follows a line begins a few frames after it, so the silence must last.
void untilQuiet(Script& script) {
    constexpr double pause = 0.4;
    double since = script.seconds();
    const auto quiet = [&] {
        if (somebodySpeaks(script) || cardFlies(script)) since = script.seconds();
        return script.seconds() - since >= pause;
    };
    script.until(quiet, "the talking did not end", speechTimeout);
}

// Logs the lines that are said in that time.
void hear(Script& script, Arguments& arguments) {
    const double duration = arguments.number(), end = script.seconds() + duration;
    std::set<std::string> lines;
    const auto logNew = [&](const WordBalloonNode& node) {
        const std::string& line = node.wordBalloon->dialogData->dialog;
        if (node.wordBalloon->speak && lines.insert(line).second)
            trace("{} says: {}", EntityUtils::getIdName(EntityUtils::getParent(node.entity)), line);
        return false;
    };
    const auto isOver = [&] {
        findNode<WordBalloonNode>(script, logNew);
        return script.seconds() >= end;
    };
    script.until(isOver, "", duration + 1);
    if (lines.empty()) throw ScriptFailure(fmt::format("nobody said anything for {} s", duration));
}

void talkTo(Script& script, Arguments& arguments) {
    const Locator speaker = Locator::read(arguments);
    tap(script, speaker);
    script.until([&] { return somebodySpeaks(script) || findBalloon(script, false); }, "nobody began to speak");
    untilQuiet(script);
}

void chooseQuestion(Script& script, Arguments& arguments) {
    std::vector<std::string> texts{arguments.word()};
    while (!arguments.empty()) texts.push_back(arguments.word());
    Ref<Entity> offered;
    const auto isOffered = [&] {
        for (const std::string& text : texts)
            if (!offered) offered = findBalloon(script, false, text);
        return offered;
    };
    script.until(isOffered, fmt::format("\"{}\" was not offered", fmt::join(texts, "\" or \"")), speechTimeout);
    tap(script, Locator::of(offered->get<Display>()->displayObject));
    untilQuiet(script);
}

void collectItem(Script& script, Arguments& arguments) {
    if (Arguments target = arguments; script.shellApi->checkHasItem(target.word()))
        throw ScriptFailure("the player has it already; he picks up what he runs into");
    const Locator item = Locator::read(arguments);
    script.until([&] { return !cardFlies(script); }, "the last card did not land"); // It would be taken for this one.
    tap(script, item);
    script.until([&] { return cardFlies(script); }, "no card appeared");
    untilQuiet(script);
}

// The scene's point, or the nearest one to it that a finger can reach.
Point reachable(const Script& script, const Point& point) {
    constexpr double margin = 0.05;
    const Point size = script.stage->size(), wanted = script.shellApi->sceneToStage(point);
    return {std::clamp(wanted.x, size.x * margin, size.x * (1 - margin)),
            std::clamp(wanted.y, size.y * margin, size.y * (1 - margin))};
}

// Holds the pointer level with the avatar, as far away as the goal is or the screen allows.
void walkTo(Script& script, double goal) {
    constexpr double nearEnough = 40;
    script.until([&] { return script.playerIsFree() && script.shellApi->player; }, "the avatar is not free");
    const Ref<Spatial> avatar = script.shellApi->player->get<Spatial>();
    const auto ahead = [&] { return reachable(script, {goal, avatar->y}); };
    pressBeside(script, ahead());
    const auto arrived = [&] {
        script.pointer.move(ahead());
        return !script.playerIsFree() || std::abs(avatar->x - goal) < nearEnough;
    };
    script.until(arrived, "the avatar did not get there");
    release(script);
    script.wait(0.3);
}

bool inState(const Entity* character, std::string_view type) {
    const Ref<FSMControl> machine = character ? character->get<FSMControl>() : nullptr;
    return machine && machine->stateType() == type;
}

// The pointer stays below the avatar until he stands on that floor.
void climbDown(Script& script, double x, double floor) {
    constexpr double lead = 200, feet = 41, nearEnough = 30;
    const Ref<Entity> avatar = script.shellApi->player;
    const Ref<Spatial> place = avatar->get<Spatial>();
    const auto below = [&] { return reachable(script, {x, place->y + lead}); };
    press(script, below());
    const auto atFoot = [&] {
        script.pointer.move(below());
        return place->y + feet > floor - nearEnough && !inState(avatar, "climb");
    };
    script.until(atFoot, "the avatar did not climb down");
    release(script);
    script.until([&] { return inState(avatar, "stand"); }, "the avatar did not stay at the foot");
}

// The pointer follows the ladder while the camera moves, and lets go at the top; held on, it would start a jump.
void climbLadder(Script& script, Arguments& arguments) {
    constexpr double lead = 200;
    const double x = arguments.number(), floor = arguments.number();
    walkTo(script, x);
    const Ref<Spatial> avatar = script.shellApi->player->get<Spatial>();
    if (avatar->y + lead / 2 < floor) return climbDown(script, x, floor);
    const auto above = [&] { return script.shellApi->sceneToStage({x, avatar->y - lead}); };
    press(script, above());
    const auto atTop = [&] {
        script.pointer.move(above());
        return avatar->y < floor && inState(script.shellApi->player, "land");
    };
    script.until(atTop, "the avatar did not climb up");
    release(script);
    script.until([&] { return avatar->y < floor && inState(script.shellApi->player, "stand"); },
                 "the avatar did not stay at the top");
}

// The pointer is held high above the goal until the avatar takes off, and then just above it, where it steers.
void jumpTo(Script& script, Arguments& arguments) {
    constexpr double high = 200, low = 60, nearEnough = 100;
    const double x = arguments.number(), floor = arguments.number();
    script.until([&] { return script.playerIsFree() && script.shellApi->player; }, "the avatar is not free");
    const Ref<Entity> avatar = script.shellApi->player;
    const auto hold = [&](double above) { script.pointer.move(reachable(script, {x, floor - above})); };
    press(script, reachable(script, {x, floor - high}));
    const auto inTheAir = [&] { return inState(avatar, "jump") || inState(avatar, "fall"); };
    script.until([&] { return hold(high), inTheAir(); }, "the avatar did not jump");
    script.until([&] { return hold(low), !inTheAir(); }, "the avatar did not land");
    release(script);
    script.wait(0.3);
    const Ref<Spatial> place = avatar->get<Spatial>();
    if (std::abs(place->x - x) > nearEnough || place->y > floor) throw ScriptFailure("the avatar missed its goal");
}

// Walks up to something that moves about, and jumps until the avatar stands on it. The higher the pointer, the higher
// the jump, which must not end on the floor above. Whoever has been thrown up there anyway comes down at the stairs.
void jumpOnto(Script& script, Arguments& arguments) {
    constexpr double near = 130, feet = 41, spare = 40, storey = 130;
    constexpr double highestJump = 270, lowestJump = 0.75, highestPointer = 0.2;
    const auto found = findEntities(script, arguments.word());
    const double stairs = arguments.accept("stairs") ? arguments.number() : NAN;
    if (found.empty()) throw ScriptFailure("there is nothing of that name");
    script.until([&] { return script.playerIsFree() && script.shellApi->player; }, "the avatar is not free");
    const Thing goal(found.front());
    const Character avatar(script.shellApi->player);
    const auto target = [&] {
        const bool inTheAir = inState(script.shellApi->player, "jump") || inState(script.shellApi->player, "fall");
        const double rise = avatar.y() + feet - goal.y() + spare;
        if (rise < -storey && !std::isnan(stairs)) return reachable(script, {stairs, avatar.y()});
        if (rise < 0 || (!inTheAir && std::abs(avatar.x() - goal.x()) > near))
            return reachable(script, {goal.x(), avatar.y()});
        const double above =
            highestPointer * script.stage->size().y * std::max(lowestJump, std::sqrt(rise / highestJump));
        return reachable(script, {goal.x(), avatar.y() - above});
    };
    pressBeside(script, target());
    script.until([&] { return script.pointer.move(target()), game::standsOn(avatar, goal); },
                 "the avatar did not get onto it");
    release(script);
}

// Reads "[of ID]". Without it the avatar is meant.
Ref<Entity> readSubject(const Script& script, Arguments& arguments) {
    if (!arguments.accept("of")) return script.shellApi->player;
    const auto entities = findEntities(script, arguments.word());
    return entities.empty() ? nullptr : entities.front();
}

bool hasState(Script& script, Arguments& arguments) {
    const std::string type = arguments.word();
    return inState(readSubject(script, arguments), type);
}

bool playsAnimation(Script& script, Arguments& arguments) {
    const std::string name = arguments.word();
    const Ref<Entity> character = readSubject(script, arguments);
    const Ref<RigAnimation> animation = character ? character->get<RigAnimation>() : nullptr;
    return animation && animation->current() && animationEntry(animation->currentId()).name == name;
}

bool wearsPart(Script& script, Arguments& arguments) {
    const std::string aspect = arguments.word(), part = arguments.word();
    const Ref<Entity> character = readSubject(script, arguments);
    return character && SkinUtils::hasSkinValue(character, aspect, part);
}

const ScriptCommands storyCommands{{"talk", talkTo},
                                   {"answer", chooseQuestion},
                                   {"hear", hear},
                                   {"listen", [](Script& script, Arguments&) { untilQuiet(script); }},
                                   {"collect", collectItem},
                                   {"walk", [](Script& script, Arguments& arguments) { walkTo(script, arguments.number()); }},
                                   {"climb", climbLadder},
                                   {"jump", jumpTo},
                                   {"jumpOnto", jumpOnto}};

const ScriptConditions storyConditions{
    {"says", [](Script& script, Arguments& arguments) -> bool { return findBalloon(script, true, arguments.word()); }},
    {"offers",
     [](Script& script, Arguments& arguments) -> bool { return findBalloon(script, false, arguments.word()); }},
    {"quiet", [](Script& script, Arguments&) { return !somebodySpeaks(script) && !cardFlies(script); }},
    {"state", hasState},
    {"plays", playsAnimation},
    {"wears", wearsPart}};

} // namespace

} // namespace devtools
