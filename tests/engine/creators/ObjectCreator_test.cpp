/*
 * Turns XML descriptions into objects and checks the outcome: constructor arguments, properties,
 * function calls and nested objects. Display objects come from the platform's own classes. A small
 * component class registered here records the arguments it was made with, which also allows the
 * conversion of values to be checked. The last test lists descriptions that have to throw.
 */
#include "engine/creators/ObjectCreator.h"

#include "platform/base/Error.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"

#include <doctest/doctest.h>

using namespace engine;

namespace {
// Keeps its constructor arguments as they arrive. Only "data" is declared as a field, so any other
// property in the XML is an error.
struct Badge : Object {
    Value::List made;
    Value data;
};
void describe(ClassOf<Badge>& c) {
    c.named("test.Badge").kind(Kind::Component).field("data", &Badge::data);
    // Takes the argument list whole and unchecked, so a test sees how each text was converted.
    c.madeWith([](const Value::List& arguments) -> Ref<Object> {
        auto badge = make<Badge>();
        badge->made = arguments;
        return badge;
    });
}
Ref<Object> made(std::string_view xml, Kind kind = Kind::Display) {
    return ObjectCreator::create(Xml::read(xml), kind);
}
} // namespace

TEST_CASE("a text field is made as a page describes it") {
    Turn turn;
    // An element marked as a function is called with the arguments in its constructor element.
    // Here the argument is itself an object, which has to be made and given its properties before
    // the call.
    const Ref<Object> object = made(R"(<a class="display.TextField"><properties>
        <x>390</x><y/><name>title</name><text>Family Island</text><selectable>false</selectable><embedFonts>true</embedFonts>
        <setTextFormat function="true"><constructor><format class="text.Format"><properties>
            <size>45</size><bold>true</bold><color>0xFFFFFF</color><align>center</align>
        </properties></format></constructor></setTextFormat>
    </properties></a>)");
    const auto& field = dynamic_cast<TextField&>(*object);
    CHECK(field.x() == 390);
    CHECK(field.name() == "title");
    CHECK(field.text() == "Family Island");
    CHECK_FALSE(field.selectable());
    // The format is read back at the first character, which shows that the call reached the text
    // set before it.
    const TextFormat format = field.formatAt(0);
    CHECK((format.size == 45 && format.bold && format.color == 0xFFFFFF && format.align == Align::Center));
}

TEST_CASE("an existing object is drawn on") {
    Turn turn;
    // The attribute "constructed" means that the shape's own graphics object is used and no new
    // one is made. The line runs from 0 to 400, hence the width of at least 400.
    const Ref<Object> shape = made(R"(<a class="display.Shape"><properties><y>240</y>
        <graphics class="display.Graphics" constructed="true"><properties>
            <lineStyle function="true"><constructor><w>1</w><c>0xFFFFFF</c></constructor></lineStyle>
            <lineTo function="true"><constructor><x>400</x><y>0</y></constructor></lineTo><endFill function="true"/>
        </properties></graphics></properties></a>)");
    CHECK(dynamic_cast<Container&>(*shape).width() >= 400);
}

TEST_CASE("constructors, and what data may not do") {
    Turn turn;
    registerClasses<Badge>();
    const auto badge = made(R"(<a class="test.Badge"><constructor><n>1</n><f>false</f><t>x</t>
        <list function="true"><constructor><a/><b>2</b></constructor></list></constructor></a>)",
                            Kind::Component);
    // Texts become numbers and booleans where they look like them, "x" stays text, and the empty
    // element equals 0. The element marked as a function becomes a nested list.
    CHECK(dynamic_cast<Badge&>(*badge).made == Value::List{1, false, "x", Value::List{0, 2}});

    // The middle element is marked as constructed already, so two objects are made from three
    // elements.
    const Xml several = Xml::read(R"(<a><b class="test.Badge"/><c constructed="true"/><d class="test.Badge"/></a>)");
    CHECK(ObjectCreator::createAll(several, Kind::Component).size() == 2);

    std::string eleven = "<a class='test.Badge'><constructor>";
    for (int i = 0; i < 11; ++i) eleven += "<n/>";
    // In order: eleven arguments, an unknown class, a display class where a component is wanted,
    // an undeclared property and an undeclared function.
    const std::string broken[] = {eleven + "</constructor></a>", "<a class='test.Nothing'/>",
                                  "<a class='display.TextField'/>",
                                  "<a class='test.Badge'><properties><color>1</color></properties></a>",
                                  "<a class='test.Badge'><properties><destroy function='true'/></properties></a>"};
    for (const std::string& xml : broken) {
        CAPTURE(xml);
        CHECK_THROWS_AS(made(xml, Kind::Component), Error);
    }
}
