/*
 * Runs two tasks in the arena, beside its trickster, lifts and teleport. Arnold's lesson seats the
 * player at a board and asks for eight sports; passing it is stored and lets the trickster attack.
 * Linford's task then takes in four contestants one by one and ends with a reward. Both are
 * coroutines that wait for taps and walks, while stored events tell a later visit where to go on.
 * The trickster's attacks are switched on by the lesson and off while the team gathers.
 */
#include "game/scenes/space/sportArena/SportArena.h"

#include "game/scene/afterwards.h"
#include "game/scene/mechanics.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/util/SkinUtils.h"

#include <span>

namespace game::space {

namespace {

constexpr char OPEN_SPORT_TELEPORT[] = "open_teleport_sport";

constexpr double arenaFloorY = 1572, farEnd = 4800;

// The board has a button for each sport, in the order in which Arnold asks for them.
constexpr int sports = 8, fatalMistake = 3;
// The buttons flash in this order before the first question. It holds each number once and is not
// the order of the questions.
constexpr int showOrder[sports] = {0, 1, 6, 4, 7, 5, 3, 2};
constexpr Point besideBench{3070, arenaFloorY}, playersSeat{3300, 1450}; // Arnold's balloons stay below the board.
constexpr double besideLinford = 3940;

// Linford's team: who can jump, run, swim and ride, and where they wait for the game.
struct Member {
    const char* id;
    Point place;
};
// The order is that of Linford's requests: while nobody has joined, he says team1 and expects
// contestantB.
constexpr Member team[] = {{"contestantB", {3800, 1655}},
                           {"contestantA", {3660, 1655}},
                           {"contestantC", {3520, 1655}},
                           {"contestantD", {3380, 1655}}};
constexpr Point crossroads{3000, arenaFloorY};
constexpr char JOINED_TEAM[] = "joined_team";

} // namespace

void SportArena::loaded() {
    SpaceScene::loaded();
    setUpBoard();
    for (int pad = 0; pad < 3; ++pad) lift(clip("up" + std::to_string(pad)), clip("down" + std::to_string(pad)));
    clip("teleport").setAlpha(0);
    if (stored(OPEN_SPORT_TELEPORT)) showWay();
    on(OPEN_SPORT_TELEPORT, &SportArena::showWay);

    setUpTrickster(BLUE_TRICKSTER, {.right = farEnd});
    reportOn(SPORTS);
    foilTricksterWith(BASKETBALL_CLOTHES);
    for (const char* fan : {"char9", "char10", "char11", "char12"}) talkAsleep(character(fan));
    // Once foiled but not yet caught, the trickster needs neither: the fans sleep on, and no
    // attacks are set up.
    if (stored(caught(BLUE_TRICKSTER))) wakeFans();
    else if (!stored(foiled(BLUE_TRICKSTER))) meetTrickster();
    on(caught(BLUE_TRICKSTER), &SportArena::wakeFans);

    if (stored(TAUGHT_SPORTS)) character("arnold").put({besideLinford, notGiven});
    task("start_sport_trainer", TAUGHT_SPORTS, &SportArena::teachSports);
    on("finish_sports", &SportArena::finishSports);
    if (!stored(foiled(BLUE_TRICKSTER))) placeTeam();
    task("hasItem_earth_sport_teams", foiled(BLUE_TRICKSTER), &SportArena::gatherTeam);
    on("getItem_earth_sport_teams", &SportArena::callForTeam);
    on("follow_*", &SportArena::follow);
    on("gotItem_basketball_clothes", &SportArena::finishTeam);
    remind(*this, stored(TAUGHT_SPORTS) && !stored(foiled(BLUE_TRICKSTER)) ? "arnold" : "gate7");
}

Story SportArena::meetTrickster() {
    if (firstVisit) {
        await(tricksterMockPlayer("intro"));
        trickster.put({farEnd, arenaFloorY});
    }
    randomTricksterAttacks();
    // On a visit before the lesson it does not attack yet. teachSports allows it as soon as the
    // lesson is passed.
    setAttacking(stored(TAUGHT_SPORTS));
}

void SportArena::showWay() {
    clip("teleport").setAlpha(1);
    clip("teleport").play();
}

void SportArena::wakeFans() {
    for (const Character& fan : {character("char9"), character("char10"), character("char11"), character("char12")}) {
        keepDoing(fan, Anim::Stand);
        SkinUtils::setEyeStates(fan, "open");
    }
}

// --- Arnold's board

void SportArena::setUpBoard() {
    thing("console").solid(false);
    character("arnold").toBack();
    clip("lights").play();
    const bool taught = stored(TAUGHT_SPORTS);
    clip("progress").stop(taught ? sports : 0);
    for (int number = 0; number < sports; ++number) {
        // The position in this list is the number of the sport, which askSports relies on when it
        // compares the answer.
        buttons_.push_back(button("btn" + std::to_string(number), &SportArena::askArnold));
        removeHint(buttons_.back());
        if (taught) setTappable(buttons_.back(), false);
    }
}

void SportArena::finishSports() {
    // Counts only during a lesson. What is stored here ends the loop in askSports and tells
    // teachSports that the player has passed.
    if (teaching_) store(TAUGHT_SPORTS);
}

// Whoever taps the board too early is led to its coach.
void SportArena::askArnold() {
    if (!teaching_) approach(character("arnold"));
}

Story SportArena::teachSports() {
    const Character arnold = character("arnold");
    // Set before the first wait, so that a tap on the board no longer sends the player to Arnold.
    teaching_ = true;
    await(sitAtBoard());
    await(askSports());
    await(leaveBoard());
    teaching_ = false;
    // Three mistakes have ended the lesson. It begins again from the first sport next time, and
    // the buttons, which askSports left untappable, must lead to Arnold again.
    if (!stored(TAUGHT_SPORTS)) {
        sport_ = 0;
        clip("progress").stop(0);
        for (const Thing& button : buttons_) {
            setTappable(button);
            removeHint(button);
        }
        arnold.say("incomplete"); // Whoever talks to him at once is heard.
        prepareToAnimate(Anim::Cry);
        co_return;
    }
    await(sayInView(arnold, "completed"));
    setAttacking(true);
    prepareToAnimate(Anim::Celebrate);
    standFirm(arnold);
    await(arnold.walkTo({besideLinford, arenaFloorY}, {.face = Facing::Right}));
}

Story SportArena::sitAtBoard() {
    const auto locked = lockControls();
    // The seat lies at 1450, above the floor at 1572, so the console must carry the player before
    // he walks there. leaveBoard lets him down again.
    thing("console").solid();
    await(character("arnold").walkTo(besideBench, {.face = Facing::Right}));
    await(player().walkTo(playersSeat, {.face = Facing::Left, .minTargetDelta = Point{25, 100}}));
    player().animate(Anim::Sit);
    for (const int number : showOrder) {
        buttons_[number].stop("down");
        await(wait(0.25));
        buttons_[number].stop("up");
    }
}

// Whoever knows the sport already need not wait until Arnold has described it.
Story SportArena::askSports() {
    const Character arnold = character("arnold");
    // Keeps the player in his seat while the buttons still take taps. It ends with this method.
    const auto held = lockAvatar();
    setApproachable(arnold, false);
    const auto question = [this] { return "sport" + std::to_string(sport_); };
    const auto allowAnswers = [this](bool allow) {
        for (const Thing& button : buttons_) setTappable(button, allow);
    };
    std::vector<Thing> choices = buttons_;
    choices.push_back(arnold); // Who is asked says it again.

    ask(arnold, question());
    // Mistakes add up over the whole lesson: two at the first sport and one at the fifth end it.
    // Asking Arnold to repeat the question costs nothing.
    for (int mistakes = 0; !stored(TAUGHT_SPORTS) && mistakes < fatalMistake;) {
        allowAnswers(true);
        const Race answer = anyTapped(choices);
        await(answer);
        // Closed until the next round, so that no second answer comes in while the lights play.
        allowAnswers(false);
        hush();
        // Arnold was added after the eight buttons, so he has the index 8.
        if (answer.winner() == sports) {
            ask(arnold, question());
            continue;
        }
        buttons_[answer.winner()].stop("up");
        clip("lights").play();
        await(clip("lights").reaches("completed"));
        if (answer.winner() == sport_) {
            const std::string praise = question() + "_correct"; // The next question follows from it, or the end.
            // The praise was named before this step: for sport 2 he says sport2_correct, and the
            // board then shows 3.
            clip("progress").stop(++sport_);
            const Done praised = arnold.lineEnds();
            ask(arnold, praise);
            // Without this wait the next answer could come during the praise, and hush would cut
            // off the line that leads to the next question.
            await(praised);
        } else if (++mistakes < fatalMistake) ask(arnold, question() + "_wrong");
    }
    hush();
    setApproachable(arnold, true);
    setTappable(arnold);
}

Story SportArena::leaveBoard() {
    const auto locked = lockControls();
    thing("console").solid(false);
    await(player().walkTo({player().x(), arenaFloorY}, {.face = Facing::Left}));
}

// --- Linford's team

// Whoever has joined on an earlier visit still waits for the game.
void SportArena::placeTeam() {
    for (const auto& [id, place] : std::span(team).first(stepsDone(*this, JOINED_TEAM))) {
        const Character member = character(id);
        standFirm(member);
        member.put({place.x, notGiven});
        member.face(Facing::Right);
        // Whoever has joined must not follow the player away again. finishTeam lifts this.
        setTappable(member, false);
    }
}

Story SportArena::callForTeam() {
    // He speaks only when the cards have landed.
    await(cardsLanded());
    callForNext();
}

void SportArena::callForNext() { character("linford").say("team" + std::to_string(stepsDone(*this, JOINED_TEAM) + 1)); }

// Whoever brings somebody while Linford speaks is heard as well.
Story SportArena::gatherTeam() {
    const Character linford = character("linford");
    if (!linford) co_return;
    announce("start_sports_teams");
    setAttacking(false); // Nobody is knocked over while he is bringing somebody.
    speakAsTold(linford);
    // Goes on where an earlier visit stopped. With two stored, the next one expected is
    // contestantC.
    int number = stepsDone(*this, JOINED_TEAM);
    while (number < std::ssize(team)) {
        await(linford.reached());
        const Character newcomer = companion_.stay();
        if (!newcomer && linford.isSpeaking()) continue; // He is just saying whom he needs.
        await(silence(*this, newcomer));                 // On a short way he still says that he is coming.
        const bool fits = newcomer && newcomer.name() == team[number].id;
        // The walk starts here and is awaited below. number goes up in the same step: the second
        // newcomer gets place 1, and joined_team2 is stored while he is still walking. For anybody
        // else the finished Done lets the wait pass at once.
        const Done joined = fits ? Done(joinTeam(newcomer, team[number++].place)) : Done::already();
        // The fourth is not stored as a step, as the reward completes the task instead.
        if (fits && number < std::ssize(team)) store(JOINED_TEAM + std::to_string(number));
        if (number == std::ssize(team))
            await(reward(linford, "completed", joined)); // Clothes. They foil the trickster.
        else await(joined);
        // Whoever comes alone while Linford is silent ends up in the last branch and hears the
        // request again.
        if (newcomer && !fits) {
            // Not awaited, so Linford can answer at once and the player can fetch somebody else
            // meanwhile.
            turnAway(newcomer);
            linford.say("wrong");
        } else if (number < std::ssize(team)) callForNext();
    }
    // The team is complete, but Linford still answers whoever comes to him.
    while (true) {
        await(linford.reached());
        address(linford);
    }
}

Story SportArena::joinTeam(Character newcomer, Point place) {
    const auto locked = lockControls();
    standFirm(newcomer);
    await(newcomer.walkTo(place, {.face = Facing::Right}));
}

Story SportArena::turnAway(Character newcomer) {
    // He walks clear of the team's places before he is sent home.
    await(newcomer.walkTo(crossroads));
    companion_.sendHome(newcomer);
}

void SportArena::follow(const std::string& contestant) { companion_.bring(character(contestant), {100, 20}); }

Story SportArena::goHome(Character contestant, Point home) {
    await(leapTo(contestant, home));
    // Only at home can he be asked again, so that no tap interrupts the way.
    setTappable(contestant);
}

void SportArena::finishTeam() {
    // The check allows for the cards having been handed over already.
    if (has(EARTH_SPORT_TEAMS)) take(EARTH_SPORT_TEAMS);
    for (const Member& member : team) setTappable(thing(member.id));
}

} // namespace game::space
