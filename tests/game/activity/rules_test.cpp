/*
 * Checks the rules of the activity games as plain functions and small state objects, without a
 * scene or a clock. Most cases are tables of inputs with the expected result, and the random
 * choices are run many times so that the possible outcomes turn up. The stateful objects are
 * driven in the order in which a game would use them, such as turning two cards and then settling
 * the table.
 */
#include "game/activity/ActivityIntro.h"
#include "game/activity/hungryshark/PlankWord.h"
#include "game/activity/litterbugs/raceRules.h"
#include "game/activity/matchcard/MemoryTable.h"
#include "game/activity/photoshoot/photoRules.h"
#include "game/activity/spelldrop/SpongeWord.h"

#include <algorithm>
#include <doctest/doctest.h>
#include <set>

using namespace game;

TEST_CASE("activity: a game card plays the level of the island where it is used") {
    // The island decides the number after the "l", whatever number the card carries, and the
    // ".xml" is dropped: "l1_joystick_quizgame.xml" used on "ice" gives "l5_joystick_quizgame".
    const std::pair<const char*, const char*> cases[] = {
        {"family", "l1_joystick_quizgame"}, {"ice", "l5_joystick_quizgame"}, {"map", "l0_joystick_quizgame"}};
    for (const auto& [island, lesson] : cases) CHECK(cardLesson("l1_joystick_quizgame.xml", island) == lesson);
    // A name without an underscore cannot be split into level and lesson, and gives an empty
    // string.
    CHECK(cardLesson("l1", "ice") == "");
}

TEST_CASE("activity: directions say tap on a touch screen") {
    // The capitalised "Click" stays as it is. Just the lower-case forms are replaced.
    CHECK(ActivityIntro::forTouchScreen("Click, click or keep clicking") == "Click, tap or keep tapping");
}

TEST_CASE("activity: a quiz asks a choice of its questions, and moves an unmarked right answer") {
    // The first question has no answers and must not be asked. In question 1 nothing is marked, so
    // its first answer is the right one and may move to any of three places. In question 2 the
    // later of two marks counts, and in question 3 an empty mark does not.
    const Xml set =
        Xml::read("<set maxNumberOfQuestions='2'><question value='no answers'/>"
                  "<question value='1'><answer value='yes'/><answer value='a'/><answer value='b'/></question>"
                  "<question value='2'><answer value='a' right='1'/><answer value='yes' right='x'/></question>"
                  "<question value='3'><answer value='yes' right='1'/><answer value='a' right=''/></question>"
                  "</set>");
    std::set<std::pair<std::string, int>> seen;
    seedRandom(1);
    // Sixty runs of two questions are enough for the five pairs below to turn up with this seed.
    for (int run = 0; run < 60; ++run) {
        const std::vector<QuestionData> questions = readQuestions(set);
        REQUIRE(questions.size() == 2);
        for (const QuestionData& question : questions) {
            CHECK(question.answers.at(static_cast<size_t>(question.answer)) == "yes");
            seen.insert({question.text, question.answer});
        }
    }
    CHECK(seen == decltype(seen){{"1", 0}, {"1", 1}, {"1", 2}, {"2", 1}, {"3", 0}});
}

TEST_CASE("activity: two open cards lock the table, and only a pair leaves it") {
    // A card's partner lies two places further on: cats at 0 and 2, dogs at 1 and 3.
    MemoryTable table({"cat", "dog", "cat", "dog"});
    // The first card of a turn gives no result, the second one tells whether the two match.
    CHECK_FALSE(table.turn(0));
    CHECK_FALSE(table.canTurn(0));
    CHECK_FALSE(table.turn(1)->isPair);
    CHECK_FALSE(table.canTurn(2));
    // Settling ends the turn: a mismatch can be turned again, while a pair stays out of play.
    table.settle();
    for (const size_t first : {0u, 1u}) {
        CHECK_FALSE(table.isCleared());
        REQUIRE(table.canTurn(first));
        table.turn(first);
        CHECK(table.turn(first + 2)->isPair);
        table.settle();
        CHECK_FALSE(table.canTurn(first));
    }
    CHECK(table.isCleared());
}

TEST_CASE("activity: a photo is judged by the ducks inside it") {
    // The cat is at x 100 and the dog at x 150, both at y 100. The first area holds both and is
    // right although a cat is in it too, the second ends at x 120 and misses the dog, and the
    // third begins at y 110, below both.
    const std::vector<Duck> ducks = {{"cat", {100, 100}}, {"dog", {150, 100}}};
    const std::pair<Rectangle, PhotoVerdict> cases[] = {{{0, 0, 200, 150}, PhotoVerdict::Right},
                                                        {{0, 0, 120, 150}, PhotoVerdict::Wrong},
                                                        {{0, 110, 200, 150}, PhotoVerdict::Empty}};
    for (const auto& [area, verdict] : cases) CHECK(judgePhoto(area, ducks, "dog") == verdict);
}

TEST_CASE("activity: every word flies once before any flies again") {
    WordCycle words;
    for (const char* word : {"a", "b", "c"}) words.add(word);
    // A set drops duplicates, so a size of 3 means three different words in this round.
    for (int cycle = 0; cycle < 10; ++cycle) CHECK(std::set{words.next(), words.next(), words.next()}.size() == 3);
}

TEST_CASE("activity: a falling letter is always needed, and repeats only when no other is") {
    seedRandom(2);
    for (const std::string text : {"banana", "ice cream", "oo", "a"}) {
        CAPTURE(text);
        SpongeWord word(text);
        // Half of the letters are missed on purpose, so a word takes an unknown number of drops.
        // The limit turns an endless word into a failure.
        for (int drops = 0; !word.isComplete(); ++drops) {
            REQUIRE(drops < 200);
            const char letter = word.dropLetter();
            const auto needsIt = [&](size_t slot) { return text[slot] == letter; };
            const auto slot = std::ranges::find_if(word.slots(), needsIt);
            REQUIRE(slot != word.slots().end());
            // The preview may equal the falling letter just when the open slots want nothing else,
            // as with "oo". For "banana" a falling "b" must be followed by another letter.
            CHECK((word.preview() == letter) == std::ranges::all_of(word.slots(), needsIt));
            if (randomUnit() < 0.5) CHECK(word.land(letter, *slot));
        }
    }
}

TEST_CASE("activity: a sponge takes only its own letter, and only once") {
    SpongeWord word("a b");
    // Slot 1 is the space and slot 2 wants "b", so "a" fits in slot 0 alone.
    CHECK_FALSE(word.land('a', 1));
    CHECK_FALSE(word.land('a', 2));
    CHECK(word.land('a', 0));
    CHECK_FALSE(word.land('a', 0));
}

TEST_CASE("activity: guesses fill the word or lead along the plank") {
    // A wrong guess adds 1/lives to the progress, also when it is repeated: six times "x" with 6
    // lives gives 1, which is not yet lost, and five misses with 4 lives give 1.25, which is. A
    // right guess fills all its places and costs nothing when repeated. Hyphens and spaces need no
    // guess, and "b" does not match "B".
    const struct {
        const char *word, *guesses;
        double lives, progress;
        bool isComplete, isLost;
    } cases[] = {
        {"bee", "be", 6, 0, true, false},       {"t-shirt x", "tshirx", 6, 0, true, false},
        {"bee", "ee", 6, 0, false, false},      {"bee", "xxxxxx", 6, 1, false, false},
        {"bee", "xyzxy", 4, 1.25, false, true}, {"Bee", "be", 4, 0.25, false, false},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.guesses));
        PlankWord word(each.word, each.lives);
        for (const char letter : std::string_view(each.guesses)) word.guess(letter);
        CHECK(word.progress() == each.progress);
        CHECK(word.isComplete() == each.isComplete);
        CHECK(word.isLost() == each.isLost);
    }
}

TEST_CASE("activity: the boosts are the wanted picture and up to three decoys") {
    const PictionaryData wanted{"a"};
    // A second "a" in the lesson is no decoy, so {a, a, b} gives two boosts. A short lesson gives
    // fewer than four.
    const std::pair<std::vector<PictionaryData>, size_t> cases[] = {
        {{{"a"}, {"b"}, {"c"}, {"d"}, {"e"}, {"f"}}, 4}, {{{"a"}, {"a"}, {"b"}}, 2}, {{{"a"}}, 1}};
    for (const auto& [lesson, count] : cases) {
        const std::vector<PictionaryData> boosts = chooseBoosts(lesson, wanted);
        CHECK(boosts.size() == count);
        CHECK(std::ranges::count(boosts, "a", &PictionaryData::text) == 1);
    }
    // The step goes one lane at a time: from 1 towards 3 it ends at 2.
    CHECK(laneTowards(1, 3) == 2);
}
