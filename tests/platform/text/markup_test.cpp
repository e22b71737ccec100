/*
 * Reads markup into styled text and compares its letters and formats with what a player should
 * see, then checks the UTF-8 conversion that these comparisons rely on. Input that is broken or
 * unknown must come out as text or be skipped, and never stop the reading.
 */
#include "platform/text/markup.h"
#include "platform/text/utf8.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
std::string plain(std::string_view markup) { return encodeUtf8(readMarkup(markup, {}).letters()); }

// "B" bold, "I" italic, "U" underlined, "-" none of them, a letter each.
std::string styles(std::string_view markup) {
    std::string shown;
    const StyledText text = readMarkup(markup, {});
    // Bold hides italic, and italic hides underline, so a letter with several styles shows the
    // first of them.
    for (int i = 0; i < text.length(); ++i) {
        const TextFormat& f = *text.formatAt(i);
        shown += f.bold ? 'B' : f.italic ? 'I' : f.underline ? 'U' : '-';
    }
    return shown;
}
} // namespace

TEST_CASE("markup reads as the text that the player sees") {
    // A paragraph's end breaks the line only if more text or another paragraph follows. 1114112 is
    // 0x110000, one past the last Unicode character, so that reference stays as written.
    const char* cases[][2] = {
        {"Find <b>it</b>!", "Find it!"},
        {"one<br>two<br/>three<BR />four", "one\ntwo\nthree\nfour"},
        {"<p>one</p><p>two</p>", "one\ntwo"},
        {"<p>one</p><p></p><p>three</p>", "one\n\nthree"},
        {"before<p>one</p>after", "before\none\nafter"},
        {"a\rb\r\nc\nd", "a\nb\nc\nd"},
        {"<a href='http://x'>link</a><img src='y'/><!-- note -->", "link"},
        {"&lt;b&gt; &amp; &quot;&apos; &#233;&#xE9;&eacute;&rsquo;&Yuml", "<b> & \"' ééé’&Yuml"},
        {"5 < 6 & 7 &bogus; <", "5 < 6 & 7 &bogus; <"},
        {"cut <font color='#FF", "cut <font color='#FF"},
        {"&#1114112;&#-5;&#xZZ;", "&#1114112;&#-5;&#xZZ;"},
    };
    for (const auto& [markup, text] : cases) CHECK(plain(markup) == text);
}

TEST_CASE("formats last until their own end tag") {
    CHECK(styles("a<b>b</b><i>c</i><u>d</u>e") == "-BIU-");
    // The end of bold also closes the underline opened inside it, so "c" is plain and the later
    // end tag finds nothing to close.
    CHECK(styles("<b>a<u>b</b>c</u>d") == "BB--");
    CHECK(styles("</b>a") == "-");

    const StyledText text =
        readMarkup("<p align=\"right\"><FONT FACE='Billy Serif' size=24 color=\"#FFCC00\">a</FONT>b</p>c", {});
    CHECK(*text.formatAt(0) == TextFormat{.font = "Billy Serif", .size = 24, .color = 0xFFCC00, .align = Align::Right});
    CHECK(*text.formatAt(1) == TextFormat{.align = Align::Right});
    // Index 2 is the line break made by the paragraph's end.
    CHECK(*text.formatAt(3) == TextFormat{});
}

TEST_CASE("each invalid byte becomes a replacement character, and valid UTF-8 round-trips") {
    CHECK(encodeUtf8(decodeUtf8("L’été, Łódź 日本 🙂")) == "L’été, Łódź 日本 🙂");
    CHECK(decodeUtf8("a\xC3") == U"a\uFFFD");
    // An encoded surrogate of three bytes and an overlong form of two, so five replacements.
    CHECK(decodeUtf8("\xED\xA0\x80\xC0\xAF") == U"\uFFFD\uFFFD\uFFFD\uFFFD\uFFFD");
}
