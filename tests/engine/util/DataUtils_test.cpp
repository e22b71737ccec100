/*
 * Pins down how loosely typed values, texts and XML are read, converted and merged. A table runs
 * isNull and useNumber over the same values, because being missing and not being a number are
 * separate questions. Card is a small registered class through which named fields are copied to
 * and from a map.
 */
#include "engine/util/DataUtils.h"
#include "engine/util/Utils.h"

#include <doctest/doctest.h>

using namespace engine;
using namespace engine::DataUtils;

namespace {
struct Card : Object {
    std::string title = "old";
    double price = 1;
};
// The names given here are the keys that overlayObjectProperties matches, so a field left out of
// this list could not be copied.
void describe(ClassOf<Card>& c) {
    c.named("test.Card").kind(Kind::Record).field("title", &Card::title).field("price", &Card::price);
}
} // namespace

TEST_CASE("what counts as missing, and how texts are read") {
    // A list is judged by its joined text: one empty element gives "" and is missing, two give ","
    // and are not. "NaN" counts as missing just in that exact form, so " NaN" does not.
    const Xml file = Xml::read("<file a='5' b=''><empty/><full> x </full><deep><x>NaN</x></deep></file>");
    const struct {
        Value value;
        bool missing;
        double number;
    } cases[] = {{nullptr, true, notGiven},
                 {"", true, notGiven},
                 {" \t", true, notGiven},
                 {"undefined", true, notGiven},
                 {"NaN", true, notGiven},
                 {" NaN", false, notGiven},
                 {notGiven, false, notGiven},
                 {0, false, 0},
                 {false, false, 0},
                 {Value::List(), true, notGiven},
                 {Value::List{""}, true, notGiven},
                 {Value::List{"", ""}, false, notGiven},
                 {ValueMap(), false, notGiven},
                 {"12px", false, notGiven},
                 {" 12 ", false, 12},
                 {"0x1A", false, 26},
                 {file.find("a"), false, 5},
                 {file.find("b"), true, notGiven},
                 {file.find("c"), true, notGiven},
                 {file.child("empty"), true, notGiven},
                 {file.child("deep"), false, notGiven},
                 {file.child("none"), true, notGiven}};
    for (const auto& c : cases) {
        // doctest prints the captured text if a check fails, which tells the table's rows apart.
        CAPTURE(c.value.text());
        CHECK(isNull(c.value) == c.missing);
        CHECK(useNumber(c.value, -1) == (std::isnan(c.number) ? -1 : c.number));
    }
    CHECK(getString(" x ") == " x ");
    CHECK(useString("NaN", "other") == "other");
    // Negative numbers wrap around modulo 2^32, and fractions are cut off.
    CHECK(getUint("-1") == 4294967295u);
    CHECK(getUint("3.9") == 3);
    CHECK_FALSE(getBoolean("TRUE"));
    CHECK_FALSE(getBoolean(" true"));
    CHECK(useBoolean("", true));
    // The fallback is for missing values; "yes" is present, so it is read, and anything but "true"
    // reads as false.
    CHECK_FALSE(useBoolean("yes", true));
    // Spaces are dropped even inside an element, but an element emptied by that keeps its place.
    CHECK(getArray("a b, ,c") == std::vector<std::string>{"ab", "", "c"});
    CHECK(getArray("   ").empty());
    CHECK(getPoint(Xml::read("<hotSpot><x>1</x><y>2</y></hotSpot>")) == Point{1, 2});
    CHECK(getPoint(ValueMap{{"x", 3}}) == Point{3, 0});
}

TEST_CASE("texts, numbers and types") {
    CHECK(validString(" "));
    CHECK_FALSE(validString("null"));
    CHECK_FALSE(validString(5));
    CHECK(isValidStringOrNumber(0));
    CHECK_FALSE(isValidStringOrNumber(notGiven));
    // An empty text becomes the number 0, and just the lower-case "false" becomes a boolean.
    CHECK(castToType("") == 0);
    CHECK(castToType("1e3") == 1000);
    CHECK(castToType("False") == "False");
    CHECK(castToType("false") == false);
    CHECK(fixXMLNewLines("a\\n\\nb") == "a\n\nb");
    CHECK(anyOfTheseArgsIsANumber("a", "1"));
    CHECK_FALSE(allOfTheseArgsAreNumbers("a", 1));
    CHECK(toPrunedJSONString(ValueMap{{"a", 1}, {"b", nullptr}, {"c", notGiven}}) == "{\"a\":1}");
    // A whole character is removed, although ß takes two bytes in UTF-8.
    CHECK(StringUtil::removeLast("süß") == "sü");
    CHECK(StringUtil::removeFirst("ß") == "");
}

TEST_CASE("XML documents are merged") {
    const char* base = "<d><l a='1' b='2'><t/></l><l id='x'/></d>";
    const Xml extra = Xml::read("<d><m p='2' q='1'><u/></m><l c='9'/><l c='9'/></d>");
    // The m element matches the first l because both hold the values 1 and 2; element names,
    // attribute names and order do not matter. The two equal c='9' elements are both added, so
    // additions are not matched with one another.
    CHECK(mergeXML(Xml::read(base), extra, Merge::Combine).markup() ==
          R"(<d><l a="1" b="2"><t/><u/></l><l id="x"/><l c="9"/><l c="9"/></d>)");
    // Two old children and the two with c='9' remain; m is dropped as a match.
    CHECK(mergeXML(Xml::read(base), extra, Merge::Ignore).count() == 4);
    CHECK(mergeXML(Xml::read(base), extra).count() == 5);
    CHECK(mergeXML({}, extra) == extra);
    CHECK(mergeXML(extra, {}) == extra);
    const Xml other = Xml::read("<d><z id='x'><u/></z><z/></d>");
    // Here the value of id alone decides. Elements without an id never match, so the bare z is
    // added rather than merged into the first l.
    CHECK(mergeXMLAttributes(Xml::read(base), other, "id", Merge::Combine).markup() ==
          R"(<d><l a="1" b="2"><t/></l><l id="x"><u/></l><z/></d>)");
}

TEST_CASE("members are copied to a record's matching fields") {
    Turn turn;
    // The fields are looked up by name, so the class has to be registered before the copying.
    registerClasses<Card>();
    auto card = make<Card>();
    Utils::overlayObjectProperties(ValueMap{{"title", "new"}, {"price", "2.5"}, {"color", 3}}, card);
    CHECK(card->title == "new");
    CHECK(card->price == 2.5);
    ValueMap map{{"price", 0}};
    // In this direction the map's own keys choose what is copied: title is not added.
    CHECK(Utils::overlayObjectProperties(card.get(), map) == ValueMap{{"price", 2.5}});
}

TEST_CASE("ranges") {
    CHECK(Utils::toFixed(1.005) == 1);
    CHECK(Utils::toFixed(2.346, 1) == 2.3);
    CHECK(Utils::convertRatio(5, 0, 10, 100, 200) == 150);
    CHECK(Utils::convertToMegabyte(1.5 * 1024 * 1024) == "1.50Mb");
    CHECK(Utils::nearestMultiple(7, 5) == 5);
    CHECK(Utils::nearestMultiple(7.5, 5) == 10);
    // Halves go upward, so -2.5 becomes -2 and not -3.
    CHECK(Utils::nearestMultiple(-2.5, 1) == -2);
    CHECK(Utils::clampToStep(0.26, 0, 1, 4) == 0.25);
    // The ease is scaled from a frame of 1/60: twice the time gives 0.4, and 0.8 would give 1.6
    // but is capped at 1.
    CHECK(Utils::getVariableTimeEase(0.2, 1.0 / 30) == doctest::Approx(0.4));
    CHECK(Utils::getVariableTimeEase(0.8, 1.0 / 30) == 1);
    CHECK(Utils::getCharge(notGiven) == -1);
}
