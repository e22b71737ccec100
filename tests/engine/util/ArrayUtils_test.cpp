/*
 * Checks the list, grid and random helpers, and above all which of them change their argument.
 * Several checks reuse one list, so each call starts from what the one before left in it.
 */
#include "engine/util/ArrayUtils.h"
#include "engine/util/Utils.h"
#include "platform/base/trace.h"

#include <doctest/doctest.h>

using namespace engine;
using namespace engine::ArrayUtils;
using Texts = std::vector<std::string>;
using List = Value::List;

TEST_CASE("searching, loosely and exactly") {
    const List list{"1", 1, nullptr, "x", 0, ""};
    // The text "1" is not counted here, whereas searchArray and getIndex treat a number and its
    // text as equal.
    CHECK(numOccurences(1, list) == 1);
    CHECK(searchArray(1, List{"1"}));
    CHECK(getIndex("0", list) == 4);
    // Null, 0 and the empty text do not count, which leaves "1", 1 and "x".
    CHECK(arrayPopulation(list) == 3);
    CHECK(firstEmptyIndex(std::vector{1, 0, 2}) == 1);
    CHECK(getMatchingElements("log.xml", Texts{"a/dialog.xml", "b.xml", "log.xml"}) ==
          Texts{"a/dialog.xml", "log.xml"});
    CHECK(getMatchingElement("none", Texts{"a"}) == "");
    CHECK(findElements<std::string>({"a", "b"}, {"b", "b", "a"}, true) == Texts{"a", "b", "b"});
    CHECK(findElements<std::string>({"a", "b"}, {"b", "b", "a"}, false) == Texts{"a", "b"});
}

TEST_CASE("changing lists and grids") {
    Texts list{"c", "a", "c", "b"};
    CHECK(removeDupes(list) == Texts{"a", "b", "c"});
    // removeDupes returns the distinct elements but also leaves its argument sorted, with the
    // duplicates still in it.
    CHECK(list == Texts{"a", "b", "c", "c"});
    removeElement("c", list);
    addPrefix(list, "x/");
    CHECK(merge(list, list) == Texts{"x/a", "x/b", "x/a", "x/b"});
    fillArray(list, "0");
    CHECK(list == Texts(4, "0"));
    // The fill value is an element of the list being grown, so it must outlive the vector's
    // reallocation.
    fillArray(list, list[0], 5);
    CHECK(list == Texts(5, "0"));
    CHECK(rotate2DArray(Grid<int>{{1, 2, 3}, {4, 5, 6}}) == Grid<int>{{4, 1}, {5, 2}, {6, 3}});
    ValueMap form;
    convertArrayToURLEncoding({"a", 2}, "item", form);
    CHECK(form == ValueMap{{"item[0]", "a"}, {"item[1]", 2}});

    // Being static, the text can be written by a lambda without captures.
    static std::string traced;
    const LogSink before = setLogSink([](std::string_view line) { traced = line; });
    trace2DArray(Grid<int>{{1, 2}, {3, 4}});
    setLogSink(before);
    CHECK(traced == "[[1,2],\n [3,4]]");
}

TEST_CASE("random picks and shuffles stay within their rules") {
    for (int i = 0; i < 200; ++i) {
        std::vector<int> list{1, 2, 3};
        ArrayUtils::shuffleArray(list);
        CHECK(list[0] != 3); // what came last does not come first
        CHECK(list[0] + list[1] + list[2] == 6);
        CHECK(Utils::shuffleArray(std::vector{7}) == std::vector{7});
        const int number = Utils::randInRange(3, 5);
        // doctest cannot take && apart inside CHECK, hence the second pair of parentheses.
        CHECK((number >= 3 && number <= 5));
    }
    std::vector<int> list{1, 2, 3};
    CHECK(Utils::randomSubset(list, 2).size() == 2);
    CHECK(list.size() == 1);
    // One element is left for two places, so the second is filled with 0; the list is then empty,
    // and the calls below must cope with that.
    CHECK(Utils::randomSubset(list, 2)[1] == 0);
    CHECK(getRandomElement(list) == 0);
    CHECK(Utils::anyIndex(list) == 0);
}
