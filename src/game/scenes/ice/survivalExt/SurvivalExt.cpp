#include "game/scenes/ice/survivalExt/SurvivalExt.h"

#include "game/effects/Fire.h"
#include "game/effects/FireSmoke.h"
#include "game/scene/afterwards.h"
#include "game/scene/sceneEffects.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"

namespace game::ice {

namespace {

using N = IceNames;

// The major's tasks, each with the line that ends it.
struct Task {
    const char *name, *praise;
};
constexpr Task tasks[] = {{"make_fire", "fire_correct"},
                          {"make_igloo", "igloo_correct"},
                          {"clean_skis", "skis_correct"},
                          {"find_tracks", "tracks_correct"},
                          {"go_fishing", "complete"}};
constexpr char CAMP_TASK[] = "did_camp_task"; // The number of a task follows, from 1.

constexpr double fishingPlace = 2490;

// Each tool is used by its card, near a place to which the player then walks.
struct Tool {
    std::string item, task;
    double from, to, place;
    Facing face;
};
const Tool tools[] = {{N::MATCHES, "make_fire", 0, 900, 500, Facing::Left},
                      {N::SKI_WAX, "clean_skis", 2500, 3100, 2600, Facing::Right},
                      {N::FISHING_ROD, "go_fishing", 2100, 2700, fishingPlace, Facing::Left}};

struct Wall {
    double goal;
    Facing face;
};
constexpr Wall walls[] = {{1414, Facing::Right}, {1775, Facing::Left}};
constexpr double crane = 1358;

constexpr Point hut{3945, 965};
constexpr int polarBear = 2; // The number of its tracks.

} // namespace

void SurvivalExt::load() {
    for (const Tool& tool : tools) // Whoever has quit while he was using one finds it in the camp again.
        if (!has(tool.item) && !isDone(tool.task)) forget("gotItem_" + tool.item);
    IceScene::load();
}

void SurvivalExt::loaded() {
    IceScene::loaded();
    speakFromAfar(character("sculptor")); // She stands on her block of ice.
    showWork();
    if (stored(OUTSIDE_SURVIVAL)) {
        remove(clip("fishingRod"));
        remove(character("major"));
        return;
    }
    for (const Tool& tool : tools) {
        const Thing item = thing(tool.item);
        if (!item) continue; // The player has it, or has used it.
        enableItem(item, false);
        setTappable(item);
        removeHint(item);
        item.onClick(this, &SurvivalExt::askMajor);
    }
    if (isDone("make_fire")) train(); // He goes on with the next task.
    else on("make_fire", &SurvivalExt::train);
}

bool SurvivalExt::isDone(const std::string& task) const {
    const auto number = std::ranges::find(tasks, task, &Task::name) - std::begin(tasks);
    return stored(OUTSIDE_SURVIVAL) || number < stepsDone(*this, CAMP_TASK);
}

void SurvivalExt::showWork() {
    if (isDone("make_fire")) lightFire();
    if (isDone("make_igloo")) {
        for (int number = 1; number <= std::ssize(walls); ++number)
            clip("part" + std::to_string(number)).put({walls[number - 1].goal, notGiven});
        for (const char* part : {"part3Pulley", "part3Top"}) clip(part).stop(clip(part).frameCount() - 1);
    }
    if (isDone("clean_skis")) clip("skis").stop("clean");
}

// --- the lesson

Story SurvivalExt::train() {
    for (const Tool& tool : tools) on("gotItem_" + tool.item, &SurvivalExt::updateLine);
    for (const int number : {1, 2}) {
        const std::string digit = std::to_string(number);
        if (!isDone("make_igloo")) {
            const Thing wall = clip("part" + digit);
            wall.onReached(this, &SurvivalExt::pushWall, number);
            // The heater in the harbor has taught the player to push by walking.
            asZone(wall, ZoneTest::Position).onTouched(this, &SurvivalExt::walkIntoWall, number);
        }
        const Thing tracks = clip("track" + digit);
        tracks.onClick(this, &SurvivalExt::chooseTracks, number);
        removeHint(tracks); // The hand must not point at a wrong answer.
    }

    for (const Tool& tool : tools) enableItem(thing(tool.item));
    Done said = silence(*this);
    for (int task = stepsDone(*this, CAMP_TASK); task < std::ssize(tasks);) {
        task_ = tasks[task].name; // Quick children begin while he is still speaking.
        updateLine();             // Whoever has forgotten it can ask.
        const Done done;
        done.finishOn(taskDone_);
        await(any(said, done));
        if (!done.isOver()) order(lineFor(task_));
        await(done);
        store(CAMP_TASK + std::to_string(task + 1));
        said = order(tasks[task++].praise);
    }
    task_.clear();
    await(said);
    walkOff(character("major"), hut, {.minTargetDelta = Point{40, 100}});
}

Done SurvivalExt::order(const std::string& line) {
    constexpr double inView = 450;
    const Character major = character("major");
    hush(); // Nobody talks while he shouts.
    if (std::abs(major.x() - player().x()) < inView) return major.say(line);
    return askInView(major, line);
}

Story SurvivalExt::refuse() {
    await(order(std::exchange(refused_, true) ? "wrong2" : "wrong"));
    await(order(lineFor(task_)));
}

// Nobody is told to take a tool that he holds already.
std::string SurvivalExt::lineFor(const std::string& task) const {
    const Tool* tool = std::ranges::find(tools, task, &Tool::task);
    return tool != std::end(tools) && has(tool->item) ? task + "_now" : task;
}

void SurvivalExt::updateLine() {
    if (!task_.empty()) character("major").setCurrent(lineFor(task_));
}

// Nobody takes a tool before he has said what it is for.
void SurvivalExt::askMajor() {
    if (task_.empty()) approach(character("major"));
}

// --- the tools

Story SurvivalExt::useTool(std::string item) {
    const Tool& tool = *std::ranges::find(tools, item, &Tool::item);
    await(inventoryClosed());
    if (task_.empty()) {
        askMajor();
        co_return;
    }
    if (player().x() < tool.from || player().x() > tool.to) {
        order(lineFor(task_)); // It names the place. Whoever is there before he has finished can use the tool.
        co_return;
    }
    const auto locked = lockControls();
    await(player().walkTo({tool.place, notGiven}, {.face = tool.face, .minTargetDelta = Point{15, 100}}));
    if (task_ != tool.task) {
        refuse();
        co_return;
    }
    if (tool.task == tasks[0].name) await(makeFire());
    else if (tool.task == tasks[2].name) await(waxSkis());
    else await(catchFish());
    await(wait(0.5));
    taskDone_.dispatch();
}

Story SurvivalExt::makeFire() {
    await(flyCard(MATCHES, clip("fire")));
    take(MATCHES);
    lightFire();
}

void SurvivalExt::lightFire() {
    const RectangleZone base{-25, 0, 25, 0};
    emit(clip("fire.fireHolder1"), preset<Fire>(12, base, 0xFF3333));
    emit(clip("fire.fireHolder2"), preset<Fire>(16, base));
    emit(clip("fire.smokeHolder"), preset<FireSmoke>(15, LineZone{{0, -40}, {0, -80}}, base));
    character("camper").setCurrent(OUTSIDE_SURVIVAL); // He is happy about it at once.
}

Story SurvivalExt::waxSkis() {
    await(flyCard(SKI_WAX, clip("skis")));
    take(SKI_WAX);
    clip("skis").stop("clean");
}

Story SurvivalExt::catchFish() {
    const Thing rod = clip("fishingRod");
    const Character you = player();
    take(FISHING_ROD);
    store(OUTSIDE_SURVIVAL); // The last task is done, whoever quits before the praise.
    you.put({fishingPlace, notGiven});
    you.animate(Anim::Fishing);
    rod.play("catchFish");
    await(rod.reaches("moveBack"));
    you.move(1, {.x = fishingPlace + 25});
    await(rod.reaches("fadeOut"));
    you.animate(Anim::Stand);
    await(rod.reaches("noRod"));
    rod.stop();
    returnControls();
}

// --- the igloo

Story SurvivalExt::walkIntoWall(int number) {
    if (task_ == "make_igloo") await(pushWall(number));
}

Story SurvivalExt::pushWall(int number) {
    if (task_.empty()) co_return;
    if (task_ != "make_igloo") {
        await(refuse());
        co_return;
    }
    if (!pushedWalls_.insert(number).second) co_return;
    const Thing wall = clip("part" + std::to_string(number));
    const auto& [goal, face] = walls[number - 1];
    const Character you = player();
    setTappable(wall, false);
    {
        const auto locked = lockControls();
        await(you.walkTo({wall.x(), notGiven}, {.face = face, .minTargetDelta = Point{15, 100}}));
        you.animate(Anim::Push);
        const Move push{.x = goal, .ease = Ease::QuadInOut};
        you.move(1.5, push);
        await(wall.move(1.5, push));
    }
    returnControls();
    if (pushedWalls_.size() < std::size(walls)) co_return;
    announce("igloo_placed"); // It can be heard, as "sounds.xml" says.
    const Thing roof = clip("igloo3Hit");
    setTappable(roof);
    roof.onClick(this, &SurvivalExt::lowerRoof);
}

Story SurvivalExt::lowerRoof() {
    const auto locked = lockControls();
    setTappable(clip("igloo3Hit"), false);
    await(player().walkTo({crane, notGiven}, {.face = Facing::Right, .minTargetDelta = Point{15, 100}}));
    clip("part3Pulley").play("rotate");
    await(clip("part3Top").play("rotate"));
    announce("igloo_placed");
    taskDone_.dispatch();
}

// --- the tracks

Story SurvivalExt::chooseTracks(int number) {
    if (task_.empty()) co_return;
    if (task_ != "find_tracks") await(refuse());
    else if (number == polarBear) taskDone_.dispatch();
    else await(order("tracks_wrong"));
}

} // namespace game::ice
