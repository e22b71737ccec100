/*
 * Describes text fields, text formats and vector shapes to the class registry, so that data files
 * can reach their members by name. Each `describe` gives a class its name, its kind and its fields
 * or operations, and `registerDisplayClasses` registers them together. Drawing goes through a
 * shape's `graphics`, a small object that forwards its calls to the shape's own `Drawing`.
 */
#include "platform/display/displayRegistry.h"

#include "platform/data/classes.h"
#include "platform/display/Container.h"
#include "platform/display/Drawing.h"
#include "platform/display/TextField.h"
#include "platform/text/markup.h"

namespace platform {

namespace {
// Exposes the drawing calls under the names that data files use.
class Graphics : public Object {
public:
    explicit Graphics(Container* on) : on_(on) {}

    void clear() { drawing().clear(); }
    void lineStyle(double width, Color color, double alpha) { drawing().lineStyle(width, color, alpha); }
    void moveTo(double x, double y) { drawing().moveTo(x, y); }
    void lineTo(double x, double y) { drawing().lineTo(x, y); }
    void curveTo(double controlX, double controlY, double x, double y) { drawing().curveTo(controlX, controlY, x, y); }
    void beginFill(Color color, double alpha) { drawing().beginFill(color, alpha); }
    void endFill() { drawing().endFill(); }
    void drawRect(double x, double y, double width, double height) { drawing().rectangle(x, y, width, height); }
    void drawCircle(double x, double y, double radius) { drawing().circle(x, y, radius); }

private:
    // Fetched anew for each call, because `Container::drawing` is what tells the parents of a
    // change. A stored reference would skip that.
    Drawing& drawing() { return on_->drawing(); }
    Ref<Container> on_;
};

struct VectorShape : Container {
    // Each read makes a new object, but all of them draw on the same surface. The shape keeps
    // none, as a stored one would form a cycle with its `on_` reference.
    Ref<Graphics> graphics() const { return make<Graphics>(const_cast<VectorShape*>(this)); }
};

void describe(ClassOf<Graphics>& c) {
    c.named("display.Graphics").kind(Kind::Record);
    // The 0 and 1 repeat the defaults of `Drawing::lineStyle`, since a member pointer carries no
    // default arguments. Keep the two in step.
    c.operation<&Graphics::clear>("clear").operation<&Graphics::lineStyle>("lineStyle", {notGiven, 0, 1});
    c.operation<&Graphics::moveTo>("moveTo").operation<&Graphics::lineTo>("lineTo");
    c.operation<&Graphics::curveTo>("curveTo").operation<&Graphics::beginFill>("beginFill", {1});
    c.operation<&Graphics::endFill>("endFill").operation<&Graphics::drawRect>("drawRect");
    c.operation<&Graphics::drawCircle>("drawCircle");
}

void describe(ClassOf<VectorShape>& c) {
    c.named("display.Shape").kind(Kind::Display);
    // The empty setter ignores what is written, so a shape's drawing surface cannot be replaced.
    c.field(
        "graphics", [](const VectorShape& s) -> Value { return s.graphics(); }, [](VectorShape&, const Value&) {});
}
} // namespace

void describe(ClassOf<Boxed<TextFormat>>& c) {
    using Format = Boxed<TextFormat>;
    c.named("text.Format").kind(Kind::Record);
    c.field("font", &Format::font).field("size", &Format::size).field("color", &Format::color);
    c.field("bold", &Format::bold).field("italic", &Format::italic).field("underline", &Format::underline);
    c.field("leading", &Format::leading).field("letterSpacing", &Format::letterSpacing);
    c.field(
        "align",
        [](const Format& f) -> Value {
            // The enum's value is the index, so the names must follow its order, and a new
            // alignment needs a name here.
            constexpr const char* names[] = {"left", "center", "right", "justify"};
            return names[static_cast<size_t>(f.align)];
        },
        [](Format& f, const Value& name) { f.align = alignOf(name.text()); });
}

void describe(ClassOf<TextField>& c) {
    c.named("display.TextField").kind(Kind::Display);
    c.field("text", &TextField::text, &TextField::setText);
    // Reads back the plain text, so writing the value back loses the styles that the markup gave.
    c.field(
        "htmlText", [](const TextField& f) -> Value { return f.text(); },
        [](TextField& f, const Value& markup) { f.setHtmlText(markup.text()); });
    c.field("selectable", &TextField::selectable, &TextField::setSelectable);
    c.field("multiline", &TextField::multiline, &TextField::setMultiline);
    c.field("wordWrap", &TextField::wordWrap, &TextField::setWordWrap);
    c.field(
        "embedFonts", [](const TextField&) -> Value { return true; }, [](TextField&, const Value&) {}); // Always on.
    // Calls the `setFormat` that takes no range, so it changes all text and also the default for
    // text set later. The cast relies on the operation being called on a text field.
    c.operation({"setTextFormat", 1, 1, [](Object* field, const Value::List& format) {
                     static_cast<TextField*>(field)->setFormat(fromValue<TextFormat>(format[0]));
                     return Value();
                 }});
}

void registerDisplayClasses() { registerClasses<TextField, Boxed<TextFormat>, VectorShape, Graphics>(); }

} // namespace platform
