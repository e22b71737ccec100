/*
 * XML is parsed, navigated, edited and written again through light handles that share one
 * document. The tests cover what counts as an element's text and children, how long a handle stays
 * usable, and the line and reason given for a broken document.
 */
#include "platform/data/Xml.h"

#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("elements, attributes and text") {
    const Xml scene =
        Xml::read("<?xml version='1.0'?><!-- a --><scene xmlns:g='x'>\n <door id='left'/> text "
                  "<![CDATA[<raw> ]]><!-- b --><g:Door id=''/><door id='&lt;2&gt;'><b>in</b></door></scene>");
    // Elements are counted; the comment and the text between them are not.
    CHECK(scene.count() == 3);
    std::string ids;
    for (const Xml& door : scene.children("door")) ids += door.attribute("id") + ";";
    CHECK(ids == "left;<2>;");
    // Joins the element's own text and CDATA and trims the ends; "in" belongs to a nested element
    // and is left out.
    CHECK(scene.text() == "text <raw>");
    // The prefix g: is not part of the name. An empty attribute is found, unlike the missing one
    // below.
    CHECK(scene.child("Door").find("id") == "");
    CHECK_FALSE(scene.child("Door").find("name"));
    // A missing child gives an empty handle that can be asked further.
    CHECK_FALSE(scene.child("window").child("pane"));
    CHECK(scene.child("Door").next().inner() == "<b>in</b>");
    CHECK(Xml::read("<a> 1 </a>").rawText() == " 1 ");
}

TEST_CASE("an element keeps its document alive, and all handles see a change") {
    Xml door, same, gone;
    {
        Xml scene = Xml::read("<scene><door/><key>old</key></scene>");
        door = scene.child("door");
        same = scene;
        gone = scene.child("key");
        scene.remove(gone);
        // append returns the new element, so the text goes into extra, not scene.
        scene.append(Xml::read("<extra n='1'/>")).setText("a < b");
    }
    CHECK(same.markup() == "<scene><door/><extra n=\"1\">a &lt; b</extra></scene>");
    CHECK(gone.text() == "old");
    CHECK_FALSE(gone.parent());
    CHECK_FALSE(gone.next());
    door.parent().insertBefore(door, gone);
    CHECK(same.children().begin().operator*().name() == "key");
    // A clone is a separate tree: setText replaces its content while the original keeps key, door
    // and extra.
    Xml copy = same.clone();
    copy.setText("empty");
    CHECK(same.count() == 3);
}

TEST_CASE("a broken document gives line and reason") {
    std::string nested;
    for (int i = 0; i < 100000; ++i) nested += "<a>";
    // All tags are closed, so depth is the one thing wrong.
    for (int i = 0; i < 100000; ++i) nested += "</a>";
    const struct {
        std::string text, error;
    } cases[] = {{"<a>\n<b>\n</a>", "line 3: Start-end tags mismatch"},
                 {"", "line 1: No document element found"},
                 {"<a/>\n<b/>", "line 2: Second document element"},
                 {nested, "line 1: Nested too deeply"}};
    for (const auto& c : cases) {
        std::string error;
        CHECK_FALSE(Xml::read(c.text, &error));
        CHECK(error == c.error);
    }
}
