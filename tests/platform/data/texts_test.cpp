/*
 * Text formats and helpers are checked against exact expected strings: JSON, URL-encoded forms,
 * SHA-1, base64 and regular expressions. Where there is both a writer and a reader, a value is
 * sent through both. Broken input has to be reported through the result, without an exception.
 */
#include "platform/data/classes.h"
#include "platform/data/digest.h"
#include "platform/data/form.h"
#include "platform/data/json.h"
#include "platform/data/numbers.h"
#include "platform/data/regexSearch.h"

#include <cmath>
#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("JSON is read as it was written") {
    const Value value =
        ValueMap{{"a", 1}, {"b", 0.5}, {"c \"quoted\"\n", Value::List{true, nullptr, "ä"}}, {"d", ValueMap()}};
    CHECK(toJson(value) == R"({"a":1,"b":0.5,"c \"quoted\"\n":[true,null,"ä"],"d":{}})");
    CHECK(toJson(value, {.tabs = true}) == "{\n\t\"a\": 1,\n\t\"b\": 0.5,\n\t\"c \\\"quoted\\\"\\n\": "
                                           "[\n\t\ttrue,\n\t\tnull,\n\t\t\"ä\"\n\t],\n\t\"d\": {}\n}");
    CHECK(readJson(toJson(value, {.tabs = true})) == value);
}

TEST_CASE("a filter drops members at every depth") {
    const Value value = ValueMap{{"a", 1}, {"b", nullptr}, {"c", Value::List{notGiven, ValueMap{{"d", notGiven}}}}};
    // Drops null and NaN members; the list's NaN element is not a member, so it stays and is
    // written as null.
    const auto given = [](std::string_view, const Value& v) { return !v.none() && v.text() != "NaN"; };
    CHECK(toJson(value, {.keeps = given}) == R"({"a":1,"c":[null,{}]})");
}

TEST_CASE("broken JSON gives none and a reason") {
    std::string error;
    CHECK(readJson("{\"a\":1,\n}", &error).none());
    CHECK(error.starts_with("parse error at line 2"));
    // The reader must give up at some depth instead of following all 100000 brackets.
    CHECK(readJson(std::string(100000, '['), &error).none());
    CHECK(error == "nested too deeply");
    CHECK(readJson(" 5 ", &error) == 5);
    // A successful read clears the reason left by the failed one before.
    CHECK(error.empty());
}

TEST_CASE("forms and escapes") {
    const ValueMap form{{"name", "a b&c=d"}, {"ü", 1}};
    CHECK(toForm(form) == "name=a%20b%26c%3Dd&%C3%BC=1");
    // Forms carry only text, so the number 1 comes back as "1".
    CHECK(readForm(toForm(form)) == ValueMap{{"name", "a b&c=d"}, {"ü", "1"}});
    // A plus is read as a space, although toForm writes %20.
    CHECK(readForm("a=1+2&b=") == ValueMap{{"a", "1 2"}, {"b", ""}});
    CHECK(readForm("") == ValueMap());
    // In turn: no equals sign, an empty pair, an escape cut short and an escape with a sign in
    // place of a hex digit.
    for (const char* broken : {"a", "a=1&&b=2", "a=%4", "a=%+1"}) CHECK_FALSE(readForm(broken));
    // Unlike in a form, a plus stays a plus here.
    CHECK(percentDecoded("loadScene%20a%2Fb+%c3%bc") == "loadScene a%2Fb+ü");
    CHECK_FALSE(percentDecoded("100%"));
}

TEST_CASE("digests and patterns") {
    CHECK(sha1("abc") == "a9993e364706816aba3e25717850c26c9cd0d89d");
    // These 56 bytes leave no room for the padding and length in one 64-byte block, so a second is
    // needed.
    CHECK(sha1("abcdbcdecdefdefgefghfghighijhijkijkljklmklmnlmnomnopnopq") ==
          "84983e441c3bd26ebaae4aa1f95129e5e54670f1");
    CHECK(sha1("") == "da39a3ee5e6b4b0d3255bfef95601890afd80709");
    // 16 bytes are five groups of three and one byte over, hence two padding signs.
    CHECK(base64("any carnal pleas") == "YW55IGNhcm5hbCBwbGVhcw==");
    CHECK(base64("\xFF\xFE\xFD") == "//79");
    CHECK(regexSearch("^https?://.*\\.test/", "http://a.test/x"));
    // An invalid pattern matches nothing, not even its own text.
    CHECK_FALSE(regexSearch("a(", "a("));
}
