// Plays the learning games. The commands read what a game asks for, and answer with taps and drags alone.

#include "devtools/script/gestures.h"
#include "devtools/script/vocabulary.h"
#include "engine/ShellApi.h"
#include "game/activity/activityKinds.h"
#include "game/activity/hungryshark/Hungryshark.h"
#include "game/activity/litterbugs/Litterbugs.h"
#include "game/activity/matchcard/Matchcard.h"
#include "game/activity/photoshoot/Photoshoot.h"
#include "game/activity/quizgame/Quizgame.h"
#include "game/activity/spelldrop/Spelldrop.h"
#include "game/scene/Scene.h"
#include "platform/display/Clip.h"

#include <algorithm>
#include <climits>

namespace devtools {

namespace {

// Returns the first child of the scene that is an activity, has loaded and is not closing. Null
// stands for both no scene and no such game, so a caller can poll this while it waits.
Ref<Activity> openActivity(const Script& script) {
    if (const Ref<Scene> scene = script.shellApi->currentScene())
        for (const Ref<Group>& child : scene->children())
            if (auto* activity = dynamic_cast<Activity*>(child.get());
                activity && activity->isReady() && !activity->isClosing())
                return activity;
    return nullptr;
}

// Waits until the game is ready for a move. Returns false if its round ends first.
bool untilMove(Script& script, const Activity& game, const std::function<bool()>& isReady) {
    // The end of the round is tested first, so isReady is not asked about a finished game. A
    // caller may let isReady store its choice, since the wait ends on the frame where it returns
    // true.
    script.until([&] { return game.isOver() || isReady(); }, "the game offered no move");
    return !game.isOver();
}

// Takes a point in the coordinates of the game's content. It presses there directly, without the
// waiting and the obstacle checks that reach makes for a target.
void tapBoard(Script& script, const Activity& game, Point position) {
    press(script, game.content->toStage(position));
    release(script);
}

// Turns over two cards.
void playMove(Script& script, const Matchcard& game, bool right) {
    const MemoryTable& table = game.table();
    std::vector<size_t> cards;
    // The wait calls this repeatedly, so it starts afresh each time. It takes the first card that
    // can turn, then the first whose word equals that one, or differs for a wrong move. With cat,
    // dog, cat, a right move takes cards 0 and 2, a wrong one 0 and 1.
    const auto chooseCards = [&] {
        cards.clear();
        for (size_t i = 0; i < table.words().size() && cards.size() < 2; ++i)
            if (table.canTurn(i) && (cards.empty() || right == (table.words()[i] == table.words()[cards[0]])))
                cards.push_back(i);
        return cards.size() == 2;
    };
    if (!untilMove(script, game, chooseCards)) return;
    for (const size_t card : cards) {
        // The first tap runs frames, and the round may end in them.
        if (game.isOver()) return;
        tapBoard(script, game,
                 game.content->child<Clip>("cards.card" + std::to_string(card + 1))->bounds(game.content).center());
    }
}

// Answers one question.
void playMove(Script& script, const Quizgame& game, bool right) {
    if (!untilMove(script, game, [&] { return game.questionData().has_value(); })) return;
    const int answer = game.questionData()->answer;
    // A wrong move taps answer0, unless 0 is the correct answer; then it taps answer1.
    tap(script, Locator::named("answer" + std::to_string(right ? answer : answer == 0)));
}

// Photographs one duck.
void playMove(Script& script, const Photoshoot& game, bool right) {
    const Ref<Clip> view = game.content->child<Clip>("view");
    Point aim;
    // Writes the position of each duck it tests into aim and stops at the first that fits, so aim
    // still holds that duck when the wait ends. Ducks outside 120 to 520 across are passed over.
    const auto findDuck = [&] {
        if (!view->visible()) return false;
        const std::vector<Duck> ducks = game.ducks();
        const std::string& word = game.currentPicData()->text;
        return std::ranges::any_of(ducks, [&](const Duck& duck) {
            aim = duck.position;
            if (aim.x < 120 || aim.x > 520) return false;
            if (right) return duck.bannerText == word;
            // The area is a little larger than the viewfinder, since the ducks fly on during the tap.
            return judgePhoto({aim.x - 130, aim.y - 80, 260, 160}, ducks, word) == PhotoVerdict::Wrong;
        });
    };
    script.until([&] { return game.isOver() || findDuck(); }, "no such duck came", 120);
    if (game.isOver()) return;
    tapBoard(script, game, aim);
    script.wait(0.2);
}

// Slides the row for one letter, and lets that land.
void playMove(Script& script, const Spelldrop& game, bool right) {
    if (!untilMove(script, game, [&] { return game.currentLetter() != 0; })) return;
    const SpongeWord& word = game.spongeWord();
    for (size_t i = 0; i < word.word().size(); ++i) {
        // Finds the first position that suits the move. For a right one, its letter must equal the
        // current letter and its index must be among the slots; for a wrong one, at least one of
        // these must fail.
        if (right != (word.word()[i] == game.currentLetter() && std::ranges::count(word.slots(), i) > 0)) continue;
        // Counts 50 units for each position. With index 3 selected and i = 1 the distance is 100,
        // so the pointer slides from x 270 to 370, centred on 320. Without the casts the
        // subtraction would be unsigned and wrap when i is the larger.
        const double distance = (static_cast<double>(game.selectedIndex()) - static_cast<double>(i)) * 50;
        press(script, game.content->toStage({320 - distance / 2, 300}));
        script.wait(0.1);
        slide(script, game.content->toStage({320 + distance / 2, 300}), 0.4);
        script.wait(0.1);
        release(script);
        break;
    }
    // Without this wait, the next move could act on the same letter again.
    untilMove(script, game, [&] { return game.currentLetter() == 0; });
}

// Guesses one letter.
void playMove(Script& script, const Hungryshark& game, bool right) {
    if (!untilMove(script, game, [&] { return game.awaitsLetter(); })) return;
    const PlankWord& word = game.plankWord();
    // Picks the first letter of the alphabet that is not yet found and occurs in the word, or does
    // not occur for a wrong guess. Its index names the button: index 4 is letter4.
    const auto letter = std::ranges::find_if(Hungryshark::ALPHABET, [&](char each) {
        return !word.isFound(each) && right == (word.word().find(each) != std::string::npos);
    });
    tap(script, Locator::named("letter" + std::to_string(letter - Hungryshark::ALPHABET.begin())));
}

// Hits or dodges one boost.
void playMove(Script& script, const Litterbugs& game, bool right) {
    if (!untilMove(script, game, [&] { return game.comingBoost().has_value(); })) return;
    const Litterbugs::Boost boost = *game.comingBoost();
    // A right move hits a boost that carries the current word and dodges any other; a wrong move
    // does the reverse. Dodging means lane 2, or lane 1 if the boost itself is in lane 2.
    const bool hit = right == (boost.pair.text == game.currentPicData()->text);
    const int lane = hit ? boost.lane : boost.lane == 2 ? 1 : 2;
    // Goes by the lane the game reports, and taps again until that is the wanted one or the round
    // is over.
    while (!game.isOver() && game.currentLane() != lane) {
        tapBoard(script, game, {400, game.content->child<Clip>("lane" + std::to_string(lane))->y()});
        script.wait(0.1);
    }
    // Lets this boost pass first, so that the next move does not answer it a second time.
    untilMove(script, game, [&] { return !game.comingBoost(); });
}

// Tries the activity as each listed type in turn. The cast gives null where the type does not fit,
// and the typed pointer selects the matching playMove overload. A new kind of game needs both an
// overload and a place in the caller's list.
template <class... Games> void playAnyMove(Script& script, const Activity& activity, bool right) {
    const auto playIfOpen = [&](const auto* game) {
        if (game) playMove(script, *game, right);
    };
    (playIfOpen(dynamic_cast<const Games*>(&activity)), ...);
}

void playActivity(Script& script, Arguments& arguments) {
    const bool right = arguments.accept("right");
    if (!right && !arguments.accept("wrong")) throw ScriptFailure("expected \"right\" or \"wrong\"");
    // Without a number, play goes on until the round ends.
    double moves = arguments.numberOr(INT_MAX);
    script.until([&] { return openActivity(script) != nullptr; }, "no learning game is open");
    const Ref<Activity> game = openActivity(script);
    const auto showsIntro = [&] {
        return std::ranges::any_of(
            game->children(), [](const Ref<Group>& child) { return dynamic_cast<Popup*>(child.get()) != nullptr; });
    };
    if (showsIntro()) script.run("tap start");
    for (; moves > 0 && !game->isOver(); --moves) {
        playAnyMove<Matchcard, Quizgame, Photoshoot, Spelldrop, Hungryshark, Litterbugs>(script, *game, right);
        // Guarantees that the game advances on each pass, even if the move returned at once.
        script.frame();
    }
    // After a limited number of moves the round may still be running. The command then returns
    // without waiting, and a later playActivity can carry on.
    if (game->isOver()) script.until([&] { return game->complete; }, "the end screen did not come");
}

void openLesson(Script& script, Arguments& arguments) {
    script.untilSceneReady();
    const Ref<Scene> scene = script.shellApi->currentScene();
    const Ref<Activity> game = createActivity(arguments.word(), scene->overlayContainer);
    if (!game) throw ScriptFailure("the lesson's name contains no kind of game");
    scene->addChildGroup(game);
    // A game that starts to close also ends this wait, without a failure.
    script.until([&] { return game->isReady() || game->isClosing(); }, "the game did not load");
}

bool hasVerdict(Script& script, Arguments& arguments) {
    const std::string verdict = arguments.word();
    const Ref<Activity> game = openActivity(script);
    // Neither verdict holds before the game is complete, so "failed" is not true merely because a
    // round is still running.
    return game && game->complete && verdict == (game->passed() ? "passed" : "failed");
}

bool hasScore(Script& script, Arguments& arguments) {
    const double points = arguments.number();
    const Ref<Activity> game = openActivity(script);
    // The score must match exactly, but the round need not be over.
    return game && game->score().raw == points;
}

const ScriptCommands activityCommands{{"openLesson", openLesson}, {"playActivity", playActivity}};
const ScriptConditions activityConditions{{"verdict", hasVerdict}, {"score", hasScore}};

} // namespace

} // namespace devtools
