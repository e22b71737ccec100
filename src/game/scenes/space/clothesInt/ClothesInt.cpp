/*
 * Runs two tasks in one room: mending a washing machine by using its parts in the right order, and
 * dragging clothes from a rail onto five stars. loaded() rebuilds both from stored events, so
 * progress survives a new visit. fixMachine() races all parts against each other and compares the
 * winner's index with the question. dressStars() opens the board and waits for dressed_ or
 * givenUp_, which placed() finishes as pieces are dropped. Names in the art, the order of the
 * tables and the indices depend on each other, so they must be changed together.
 */
#include "game/scenes/space/clothesInt/ClothesInt.h"

#include "engine/components/Id.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/sceneEffects.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"

#include <algorithm>

namespace game::space {

namespace {

// USED_PART is only a prefix. The number of the step is appended, as in "used_washer_part1". The
// last step stores FIXED_WASHER_MACHINE instead.
constexpr char FIX_MACHINE[] = "fix_washer_machine", USED_PART[] = "used_washer_part",
               GOT_SPACE_SUIT[] = "gotItem_space_suit";

// In the order in which Lucy asks for them.
struct Part {
    std::string name;
    // Without a side the part is not tapped at all: the loops over the parts skip it, and
    // fixMachine() waits for a touch of its platform.
    std::optional<Facing> side; // Where it hangs beside the player who uses it. He jumps on the pipe.
};
// The index is the number of the question, counted from 0: part 2, the lever, is the right answer
// to line "q3".
const std::vector<Part> machineParts{{"bluePipe"},
                                     {"redBtn", Facing::Left},
                                     {"lever", Facing::Right},
                                     {"washOff", Facing::Left},
                                     {"washOn", Facing::Right}};

// Completes when the player has walked up to the part.
Done handled(const Thing& part, Facing side) {
    constexpr double nearer = 25;
    const Done used = part.reached();
    removeHint(part);
    setPullable(part);
    setReach(part, {nearer, notGiven});
    if (const Ref<SceneInteraction> way = part ? part->get<SceneInteraction>() : nullptr) {
        way->faceDirection = side == Facing::Left ? "left" : "right";
        way->offsetX = side == Facing::Left ? -nearer : nearer;
        // Facing and offset were chosen as a pair, so the offset must not switch sides on its own.
        way->autoSwitchOffsets = false;
    }
    return used;
}

// The piece "c0" is a T-shirt, and so on.
const std::vector<std::string> clothesWords{"tshirt", "dress", "skirt", "shirt", "jeans",
                                            "shorts", "hat",   "coat",  "scarf", "socks"};
// One row for each star, in the order of the clips "tel1" to "tel5". How many pieces of a word are
// needed is not told here but in the names of the targets.
const std::vector<std::vector<std::string>> wantedClothes{{"coat", "dress", "hat", "socks"},
                                                          {"scarf", "tshirt", "skirt", "jeans"},
                                                          {"shirt", "jeans", "socks", "shorts"},
                                                          {"shirt", "jeans", "tshirt", "socks"},
                                                          {"skirt", "dress", "scarf", "hat"}};
constexpr Point stage{2050, 500};

// Stars count from 0 in the code and from 1 in the events: star 0 gives "dressed_star1".
std::string dressed(int star) { return "dressed_star" + std::to_string(star + 1); } // In any order.

// A target is named after its star, the word and how many pieces it takes, such as "drop1hat2".
struct Target {
    // "drop1hat2" has 9 characters: the one at index 4 gives star 0, the 3 from index 5 on give
    // "hat", and the last gives 2. Star and capacity must therefore be single digits.
    explicit Target(std::string_view name)
        : star(name[4] - '1'), word(name.substr(5, name.size() - 6)), capacity(name.back() - '0') {}
    int star;
    std::string word;
    int capacity;
};

} // namespace

void ClothesInt::loaded() {
    SpaceScene::loaded();
    setUpTrickster(RED_TRICKSTER, {.hides = true});
    reportOn(CLOTHES);
    foilTricksterWith(SPACE_SUIT);
    setUpMachine();
    // Must come before the task is offered, since dressStars() relies on stars_ and puzzle_.
    setUpStars();
    task(FIX_MACHINE, FIXED_WASHER_MACHINE, &ClothesInt::fixMachine);
    task("organize_clothes", GOT_SPACE_SUIT, &ClothesInt::dressStars);
    remindIndoors("lucy", "got_silver_star_6");
}

// --- Lucy's washing machine

void ClothesInt::setUpMachine() {
    for (const char* moving : {"steam1", "steam2", "soap1", "soap2", "soap3"}) clip(moving).play();
    for (const Thing& gauge : clips("p", 1, 5)) gauge.play();
    // The pipe is mended by the first right use, so it looks fixed from then on, even while the
    // rest of the machine still waits.
    if (stepsDone(*this, USED_PART) > 0 || stored(FIXED_WASHER_MACHINE)) clip("bluePipe").stop("fixed");
    if (stored(FIXED_WASHER_MACHINE)) return runMachine();
    clip("washCycle").hide();
    thing("clothesWall").show();                     // Hits start out invisible.
    setReach(character("leonard"), {300, notGiven}); // Across the pile of clothes.
    sendToLucy();
}

// Called on loading as well as at the end of fixMachine(), so it has to set up the whole look of a
// mended machine from either state. With the wall gone, Leonard can be approached from nearby
// again.
void ClothesInt::runMachine() {
    clip("washCycle").show();
    clip("washCycle").play("loop");
    for (const Thing& gauge : clips("p", 1, 5)) gauge.play("repair");
    remove(thing("clothesWall"));
    setReach(character("leonard"), {100, notGiven});
}

// Whoever tries the machine first is led to Lucy, who knows what is wrong with it.
Story ClothesInt::sendToLucy() {
    // The event is awaited once for the whole loop, while the clicks are awaited anew in each
    // round. The second look at it below keeps the player from being sent to Lucy when it was the
    // task that began.
    for (const Done asked = event(FIX_MACHINE); !asked.isOver();) {
        std::vector<Done> tries{asked};
        for (const Part& part : machineParts)
            if (part.side) tries.push_back(clip(part.name).clicked());
        await(Race(tries));
        if (!asked.isOver()) approach(character("lucy"));
    }
}

// Resumes after the steps already stored: with two of them, question is 2 and Lucy says "q3". A
// wrong part repeats the question and costs nothing else.
Story ClothesInt::fixMachine() {
    const Character lucy = character("lucy");
    for (int question = stepsDone(*this, USED_PART); question < std::ssize(machineParts);) {
        const std::string line = "q" + std::to_string(question + 1);
        lucy.setCurrent(line);
        // Needs one entry for each part, in the order of machineParts, because the winner's index
        // is looked up there. A Done that nobody finishes keeps the pipe's place in later
        // questions.
        std::vector<Done> uses;
        for (const auto& [name, side] : machineParts)
            if (side) uses.push_back(handled(clip(name), *side));
            else uses.push_back(question == 0 ? thing("pipePlat").touched() : Done()); // It has been mended by then.
        // Starts before Lucy speaks, so a part used during her line counts as the answer.
        const Race used(uses);
        const Done asked = askInView(lucy, line);
        await(spoken(*this, lucy)); // Whoever stands on the pipe already hears it, too.
        await(any(used, asked));
        await(askUntil(used, lucy)); // Whoever hesitates hears it again.
        // Not awaited: the part moves while Lucy gives her verdict.
        use(clip(machineParts[used.winner()].name));
        const bool right = used.winner() == question;
        if (right && question + 1 == std::ssize(machineParts)) store(FIXED_WASHER_MACHINE);
        else if (right) store(USED_PART + std::to_string(question + 1));
        const Race verdict = judge(sayInView(lucy, right ? "right" : "wrong"));
        await(verdict);
        // The verdict moves the story on, not the use itself: unless its first entry wins, the
        // same question comes again.
        question += verdict.winner() == 0;
    }
    // No question waits for these taps any more.
    for (const Part& part : machineParts)
        if (part.side) setTappable(clip(part.name), false);
    sound("effects/washer_01.mp3");
    runMachine();
    await(askInView(lucy, "gj"));
}

// Takes the part by value, because the story runs on after the caller's temporary is gone. The
// pipe plays its repair once, while the others switch on for a second and then off.
Story ClothesInt::use(Thing part) {
    sound("effects/ping01.mp3");
    if (part.name() == machineParts.front().name) {
        part.play();
        co_return;
    }
    part.stop("on");
    await(wait(1));
    part.stop("off");
}

// --- Leonard's stars

void ClothesInt::setUpStars() {
    const bool done = stored(GOT_SPACE_SUIT);
    for (int number = 1; const std::vector<std::string>& clothes : wantedClothes) {
        const Thing star = clip("tel" + std::to_string(number++));
        stars_.push_back(make<AlienClothesData>(star.art(), clothes, done));
    }
    // Once all is done no puzzle is made, and puzzle_ stays empty.
    if (done) clip("dragDropGame").stop("done");
    else setUpBoard();
}

// Needs stars_ to be filled, since the lists of stars dressed earlier are changed here.
void ClothesInt::setUpBoard() {
    const Thing board = clip("dragDropGame");
    puzzle_ = dragAndDrop(board, {this, &ClothesInt::placed}, {.dragName = "c", .dropName = "drop"});
    for (const Ref<Entity>& drop : puzzle_->dropList) {
        const Target target(drop->get<Id>()->id);
        drop->get<Drop>()->hideContents = true;
        drop->get<Capacity>()->capacity = target.capacity;
        // Has to match the id that the pieces get below, such as "chat". This is what makes a
        // target refuse other clothes.
        drop->add<ValidIds>(std::vector{"c" + target.word});
        keepInSight(drop);
        // Only complete stars are stored. One that was half dressed at the last visit starts again
        // with nothing on.
        if (!stored(dressed(target.star))) continue;
        putOn(*drop);
        stars_[target.star]->showWanted(target.word, 0);
    }
    for (const Ref<Entity>& piece : puzzle_->dragList) {
        keepInSight(piece);
        // The last digit of the piece's name is an index, "c6" being the hat, so ten words are the
        // limit. The entity's own Id stays "c6", and putOn() finds the piece by it.
        const std::string& word = clothesWords.at(piece->get<Id>()->id.back() - '0');
        const Ref<Drag> drag = piece->get<Drag>();
        drag->id = "c" + word;
        if (const auto picture = puzzle_->container->child<DisplayObject>("drag" + word)) {
            picture->setAlpha(0); // Only its copies are seen, under the finger.
            drag->asset = picture;
        }
    }
    board.leadsTo(character("leonard"));
    openBoard(false);
}

// The closed board leads whoever taps it to Leonard.
void ClothesInt::openBoard(bool open) {
    // Either the board as a whole takes taps or its pieces do, so these three settings change
    // together.
    setTappable(clip("dragDropGame"), !open);
    puzzle_->lockDrags(!open);
    puzzle_->container->setPointerChildren(open);
}

Story ClothesInt::dressStars() {
    const Character leonard = character("leonard");
    // A Done that is over stays over, so each attempt needs new ones. Otherwise placed() would
    // ignore every piece after a failed attempt.
    dressed_ = Done();
    givenUp_ = Done();
    mistakes_ = 0;
    // Declared outside the block below, so the camera stays held to the end of the story, while
    // the player is freed earlier.
    const auto view = lockCamera(stage);
    {
        const auto held = lockAvatar() + blockApproaches();
        openBoard();
        await(askUntil(any(dressed_, givenUp_), leonard));
        openBoard(false);
        if (givenUp_.isOver()) {
            leonard.say("again");
            await(undressStars());
        }
    }
    if (givenUp_.isOver()) {
        await(prepareToAnimate(Anim::Angry));
        co_return;
    }
    const Done thanks = reward(leonard, "gj"); // A suit, which foils the trickster.
    removeGroup(puzzle_);
    // Closing the board made it lead to Leonard, which ends here.
    setTappable(clip("dragDropGame"), false);
    clip("dragDropGame").stop("done");
    await(thanks);
}

void ClothesInt::placed(Entity& /*piece*/, Entity& target, bool intoDrop) {
    constexpr int fatalMistake = 3;
    if (dressed_.isOver() || givenUp_.isOver()) return; // The pieces are on their way back.
    const Character leonard = character("leonard");
    if (!intoDrop) {
        // The third mistake ends the attempt without the line "wrong", as "again" follows.
        if (++mistakes_ == fatalMistake) givenUp_.finish();
        else leonard.say("wrong");
        return;
    }
    const Ref<Capacity> room = target.get<Capacity>();
    const Target wanted(target.get<Id>()->id);
    AlienClothesData& star = *stars_[wanted.star];
    // With room for 2 and 1 piece in it, the list says 1.
    star.showWanted(wanted.word, room->capacity - room->count);
    // The piece that completes the last star ends the story, without an event or praise for that
    // star.
    if (puzzle_->allDropsSatisfied()) dressed_.finish();
    else if (star.isDressed()) {
        store(dressed(wanted.star));
        leonard.say("right");
    }
}

// Moves what a star has worn since an earlier visit from the rail to the star, or back.
void ClothesInt::putOn(Entity& target, bool on) {
    const Target worn(target.get<Id>()->id);
    // The word must be in clothesWords, or the name of a piece that doesn't exist comes out.
    const auto word = std::ranges::find(clothesWords, worn.word) - clothesWords.begin();
    const Thing piece = thing("c" + std::to_string(word));
    const Ref<Capacity> onRail = piece->get<Capacity>();
    // What one side gains the other loses: for "drop1hat2" the target gets 2 and the rail gives 2,
    // or the reverse.
    target.get<Capacity>()->add(on ? worn.capacity : -worn.capacity);
    onRail->remove(on ? worn.capacity : -worn.capacity);
    piece.show(!onRail->empty());
    // With room for 3, a full rail shows frame 0 and a single piece frame 2. An empty one would
    // also give 2, but is hidden.
    if (onRail->capacity > 1) piece.stop(int(onRail->capacity - std::max(onRail->count, 1.))); // How many hang there.
}

Story ClothesInt::undressStars() {
    for (int star = 0; star < std::ssize(stars_); ++star) {
        stars_[star]->reset();
        // Otherwise the next visit would show these stars dressed.
        forget(dressed(star));
    }
    // Targets filled by putOn() are full but hold no entities, so resetDrops() has nothing to send
    // back from them and their counts are moved by hand.
    for (const Ref<Entity>& drop : puzzle_->dropList)
        if (drop->get<Children>()->children.empty() && drop->get<Capacity>()->full()) putOn(*drop, false);
    puzzle_->resetDrops();
    const auto isHome = [](const Ref<Entity>& piece) { return piece->get<Capacity>()->full(); };
    while (!std::ranges::all_of(puzzle_->dragList, isHome)) await(Done::nextFrame());
}

} // namespace game::space
