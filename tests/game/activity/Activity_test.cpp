/*
 * Plays the real activity games above a running scene, from the lesson file to the moment when the
 * scene goes on. A test writes a lesson, opens the game as a child group of the scene, starts it
 * through its intro popup, taps parts or random points, and closes it. The results are read from
 * the game's score and complete flag, from the shell's "passed_" events and from whether the scene
 * runs again. Some cases spoil the lesson or the art on purpose, to show that a game still ends.
 */
#include "game/activity/activityKinds.h"
#include "game/components/input/Input.h"
#include "game/util/SceneUtil.h"
#include "support/hudLevel.h"

#include <set>

using namespace game;

namespace {

// These names serve as folder names, as lesson names and as the tail of the "passed_" events, so
// one string leads a test through all three.
constexpr const char* activityKinds[] = {"matchcard", "quizgame",    "photoshoot",
                                         "spelldrop", "hungryshark", "litterbugs"};

// A scene over which a test opens the real games, with lessons of its own.
struct ActivityLevel : HudLevel {
    // The real files are copied into the level's own content folder, where a test may delete or
    // replace them without touching the built ones. Files that already exist there are kept.
    ActivityLevel() {
        using enum std::filesystem::copy_options;
        for (const char* folder : {"assets/activity", "data/activity/hungryshark/npcs"}) {
            std::filesystem::create_directories(content / folder);
            std::filesystem::copy(built / folder, content / folder, recursive | skip_existing);
        }
        enter();
    }

    // Opens a game with these attributes and items, and lets it slide in.
    Ref<Activity> open(const std::string& kind, const std::string& attributes, const std::string& items) {
        // The lesson has the same name as the game's kind, and is written before the game is
        // created, since that is when the kind is passed on as the lesson to play. Opening the
        // same kind again overwrites it.
        put(content / "data/activity" / kind / shell->preferredLanguage() / (kind + ".xml"),
            "<lesson><set " + attributes + ">" + items + "</set></lesson>");
        const Ref<Activity> game = scene()->addChildGroup(createActivity(kind, scene()->overlayContainer));
        play(0.7);
        return game;
    }
    void start(const Activity& game) {
        // The loop runs over a copy of the list, because a tap may add or remove children of the
        // game while the loop is still going.
        for (const Ref<Group>& child : std::vector(game.children()))
            if (const auto* intro = dynamic_cast<Popup*>(child.get())) tapOn(intro->content->child<Clip>("start"));
    }
    void tapPart(const Activity& game, std::string_view path) { tapOn(game.content->child<DisplayObject>(path)); }
    void close(const Activity& game) { tapOn(artOf(game.getEntityById("closeButton"))); }
    // A game holds the scene in two ways, by pausing it and by locking its input. Both must be
    // undone before the scene counts as running.
    bool sceneRuns() const { return !scene()->paused() && !SceneUtil::getInput(scene())->lockInput; }
};

// Two items that every game can read.
const std::string twoItems = "<pair text='dog' img='pics/dog.swf'/><pair text='cat' img='pics/cat.swf'/>"
                             "<question value='1'><answer value='yes' right='1'/><answer value='no'/></question>"
                             "<question value='2'><answer value='yes' right='1'/><answer value='no'/></question>";

} // namespace

TEST_CASE("activity: a missing or empty lesson closes the game without a pass") {
    ActivityLevel level;
    const Ref<Activity> missing = createActivity("L9_quizgame_X", level.scene()->overlayContainer);
    Done removed;
    // The signal is turned into a Done, so that the test can wait for the removal with a time
    // limit.
    removed.finishOn(level.scene()->addChildGroup(missing)->removed);
    CHECK(level.ends(removed, 1));
    CHECK_FALSE(missing->passed());
    for (const std::string kind : activityKinds) {
        CAPTURE(kind);
        // A pass mark of 0 would be met by a score of 0, so the missing pass must come from the
        // lesson being empty.
        CHECK(level.open(kind, "numberToPass='0'", "")->isClosing());
        CHECK_FALSE(level.shell->checkEvent("passed_" + kind));
        CHECK(level.sceneRuns());
    }
}

TEST_CASE("activity: a game may be closed at any moment, even with missing pictures") {
    ActivityLevel level;
    // The count of failed turns is compared with its value at the start, so failures from earlier
    // tests do not matter here.
    const int failures = failedTurns();
    const std::string items = "<pair text='ghost' img='pics/none.swf'/>" + twoItems + "<pair text='' img=''/>";
    // With 0 the game is closed while its intro is still open. With 0.3 the inner loop makes two
    // taps, at time 0 and 0.2, and the later moments reach further into the round.
    for (const std::string kind : activityKinds)
        for (const double seconds : {0.0, 0.3, 2.6, 7.0}) {
            CAPTURE(kind);
            CAPTURE(seconds);
            // The weak reference outlives the block that holds the strong one. If it is still set
            // a second after closing, something keeps the closed game alive.
            Weak<Activity> watched;
            {
                const Ref<Activity> game = level.open(kind, "lives='1' numberToPass='9' nextDucksDelay='0'", items);
                REQUIRE(level.scene()->paused());
                if (seconds > 0) level.start(*game);
                for (double time = 0; time < seconds; time += 0.2) {
                    // The points fall between 150 and 900 across and 100 and 550 down, for a
                    // randomUnit from 0 to 1.
                    level.tapScreen({150 + randomUnit() * 750, 100 + randomUnit() * 450});
                    level.play(0.17);
                }
                level.close(*game);
                watched = game;
            }
            level.play(1);
            CHECK_FALSE(watched);
            CHECK(level.sceneRuns());
            CHECK_FALSE(level.shell->checkEvent("passed_" + kind));
        }
    CHECK(failedTurns() == failures);
}

TEST_CASE("activity: a round reaches its end screen although the art of its pieces is missing") {
    const std::pair<std::string, std::vector<std::string>> games[] = {
        {"photoshoot", {"duck", "picture"}},
        {"spelldrop", {"bubble", "drop", "sponge"}},
        {"hungryshark", {"check", "wrong", "letterButton"}},
        {"litterbugs", {"speedBoost", "imageWarning"}}};
    ActivityLevel level;
    const int failures = failedTurns();
    for (const auto& [kind, files] : games) {
        CAPTURE(kind);
        // The removal is required to succeed, so a misspelt file name stops the test instead of
        // leaving the art in place unnoticed.
        for (const std::string& file : files)
            REQUIRE(std::filesystem::remove(level.content / "assets/activity" / kind / (file + ".swf")));
        // One set of attributes serves the four games, so the time limit is given under both
        // names.
        const Ref<Activity> game = level.open(kind, "roundTimer='6' timer='6' lives='3'", twoItems);
        level.start(*game);
        level.play(2);
        level.tapScreen({480, 200});
        // The limit of 15 seconds leaves ample room for the six seconds of a round.
        CHECK(level.within(15, [&] { return game->complete; }));
        level.play(0.1); // The close button loads.
        level.close(*game);
        level.play(1);
        CHECK(level.sceneRuns());
    }
    CHECK(failedTurns() == failures);
}

TEST_CASE("activity: the first end fixes the score, whether the clock or the last answer comes first") {
    ActivityLevel level;
    std::set<int> scores;
    // The second card is tapped between 50/60 and 61/60 of a second after the first, in steps of
    // one sixtieth. This sweeps across the end of the one-second round, so that some runs are won
    // by the answer and others by the clock.
    for (int frames = 50; frames < 62; ++frames) {
        CAPTURE(frames);
        const Ref<Activity> game =
            level.open("matchcard", "roundTimer='1' numberToPass='1'", "<pair text='dog' img='pics/dog.swf'/>");
        level.start(*game);
        level.tapPart(*game, "cards.card1");
        // The place is noted beforehand, so that the later tap can go to a fixed point on the
        // screen, whatever the game shows there by then.
        const Point lastCard = game->content->child<Clip>("cards.card2")->stageBounds().center();
        level.play(frames / 60.0);
        level.tapScreen(lastCard);
        REQUIRE(level.within(0.3, [&] { return game->complete; }));
        level.play(0.1); // The close button loads.
        const int score = game->score().raw, endScreenParts = game->screen->numChildren();
        // The other ending would fall into this pause. Neither the score nor the number of parts
        // on the end screen may change.
        level.play(2.5);
        CHECK(game->score().raw == score);
        CHECK(game->screen->numChildren() == endScreenParts);
        level.close(*game);
        level.play(1);
        CHECK(level.shell->checkEvent("passed_matchcard") == (score == 1));
        // The event would otherwise stay set and make the next run look passed.
        level.shell->removeEvent("passed_matchcard");
        scores.insert(score);
    }
    // Both outcomes must have occurred, or the sweep missed the moment that this test is about.
    CHECK(scores == std::set{0, 1});
}

TEST_CASE("activity: the quiz ignores taps during feedback, and moves on when a question times out") {
    ActivityLevel level;
    const Ref<Activity> game = level.open("quizgame", "questionTimer='3' numberToPass='1'", twoItems);
    const Ref<TextField> clock = game->content->child<TextField>("timer.time");
    level.start(*game);
    level.play(1.2);
    CHECK(clock->text() == "02");
    // The questions have two answers, so the third button stays hidden.
    CHECK_FALSE(game->content->child<Clip>("answer2")->visible());
    // The wrong answer starts the feedback, and the right one tapped straight after it must not
    // count. The final score of 0 proves that.
    level.tapPart(*game, "answer1");
    level.tapPart(*game, "answer0");
    // A full clock is the sign that the second question has begun.
    REQUIRE(level.within(2, [&] { return clock->text() == "03"; }));
    level.play(3.2);
    CHECK(clock->text() == "00");
    // The time is up, so this right answer comes too late as well.
    level.tapPart(*game, "answer0");
    CHECK(level.within(2, [&] { return game->complete; }));
    CHECK(game->score().raw == 0);
}

TEST_CASE("activity: closing in the middle of a round records the points so far") {
    ActivityLevel level;
    const Ref<Activity> game = level.open("quizgame", "numberToPass='1'", twoItems);
    level.start(*game);
    level.play(0.1);
    // One right answer out of two questions meets the pass mark of 1. The game is then closed
    // before the second is answered, so it has passed without being complete.
    level.tapPart(*game, "answer0");
    level.play(1.5);
    level.close(*game);
    level.play(1);
    CHECK_FALSE(game->complete);
    CHECK(level.shell->checkEvent("passed_quizgame"));
}

TEST_CASE("activity: each game card opens its game from the inventory") {
    ActivityLevel level;
    // The kinds are registered before a card's button has to create a game by name.
    registerActivities();
    for (const char* folder : {"data/items/games", "data/activity"}) {
        using enum std::filesystem::copy_options;
        std::filesystem::create_directories(level.content / folder);
        std::filesystem::copy(level.built / folder, level.content / folder, recursive | skip_existing);
    }
    for (const std::string card : {"hungry_shark", "matchcard", "photoshoot", "quiz", "spelldrop"}) {
        CAPTURE(card);
        level.shell->getItem(card, "games");
        level.openMenu();
        level.openInventory();
        level.tapTab("games");
        level.picture("game-cards");
        level.tapOn(level.enlarge(card)->buttons[0]);
        level.play(2);
        level.picture("game-card-" + card);
        // The game joined the scene last, so it is at the back of the list. The cast gives null
        // for any other group, and the next line stops the test then.
        const auto* game = dynamic_cast<Activity*>(level.scene()->children().back().get());
        REQUIRE(game);
        // The test island gets level 0. The expected name is built from activityId because a
        // card's own name can differ from it, as hungry_shark does.
        CHECK(game->lesson == "l0_joystick_" + game->activityId);
        CHECK(level.scene()->paused());
        level.close(*game);
        level.play(2);
        CHECK(level.sceneRuns());
    }
}
