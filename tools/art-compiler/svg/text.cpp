/*
 * Reads a text element in one of two forms: readLettering turns it into glyph outlines, and
 * readText into a text field with a box, settings and, if needed, HTML. Both first call collect,
 * which flattens the nested elements into runs of text with a format, and then tidy, which removes
 * surplus spaces between them. A line break travels as a run that holds just "\n". Access to fonts
 * is serialized by one mutex.
 */
#include "art-compiler/svg/text.h"

#include "art-compiler/svg/values.h"
#include "platform/text/fonts.h"

#include "platform/text/utf8.h"

#include <fmt/core.h>
#include <mutex>

namespace art {

namespace {

constexpr double edge = 2; // between the box and its text
constexpr double lineHeight = 1.2;

struct Run {
    std::string text;
    TextFormat format;
};

TextFormat formatOf(const Style& style) {
    TextFormat format;
    // Takes the first family of the list and strips its quotes, so "'Open Sans', serif" gives Open
    // Sans. The length check keeps a lone quote from making the length below wrap around.
    std::string_view family = trimmed(style[Property::FontFamily].substr(0, style[Property::FontFamily].find(',')));
    if (family.size() > 1 && (family.front() == '"' || family.front() == '\''))
        family = family.substr(1, family.size() - 2);
    format.font = family;
    format.size = style.number(Property::FontSize);
    // A fill that yields no color counts as black, and the mask keeps just the three color bytes.
    format.color = readColor(style[Property::Fill]).value_or(0) & 0xFFFFFF;
    const std::string_view weight = style[Property::FontWeight], anchor = style[Property::TextAnchor];
    // Strings of three digits compare in the same order as their numbers, so "700" passes and
    // "400" doesn't. The prefix also admits "bolder".
    format.bold = weight.starts_with("bold") || (weight.size() == 3 && weight >= "600");
    format.italic = style[Property::FontStyle] != "normal";
    format.underline = style[Property::TextDecoration].find("underline") != std::string_view::npos;
    format.align = anchor == "middle" ? Align::Center : anchor == "end" ? Align::Right : Align::Left;
    return format;
}

std::mutex fontMutex; // clips are compiled in parallel, but the font cache is not thread-safe

double ascentOf(const TextFormat& format) {

    // The mutex isn't recursive, so a caller must not hold it already. readLettering, which does
    // hold it, has to stay away from this function.
    std::lock_guard lock(fontMutex);
    return faceOf(format.font, format.bold, format.italic).ascent() * format.size;
}

// Collapses runs of white space, as SVG does.
std::string joined(std::string_view text) {
    std::string result;
    for (char c : text) {
        const bool blank = c == ' ' || c == '\n' || c == '\t' || c == '\r';
        if (!blank) result += c;
        else if (result.empty() || result.back() != ' ') result += ' ';
    }
    return result;
}

// Collects the runs of a text. A <tspan> with a position of its own starts a new line.
void collect(const Element& element, const Style& style, std::vector<Run>& runs) {
    for (pugi::xml_node node : element.node.children()) {
        const Element child{element.file, node};
        if (node.type() == pugi::node_pcdata || node.type() == pugi::node_cdata) {
            runs.push_back({joined(node.value()), formatOf(style)});
        } else if (child.is("tspan")) {
            // The values of x and dy aren't used, just their presence. The break takes the outer
            // format, so directly inside the text element it doesn't by itself make readText
            // choose HTML.
            if ((child.has("x") || child.has("dy")) && !runs.empty()) runs.push_back({"\n", formatOf(style)});
            collect(child, style.inside(child), runs);
        } else if (node.type() == pugi::node_element) child.fail(fmt::format("a text can't hold <{}>", child.kind()));
    }
}

// Trims each line and drops empty runs.
void tidy(std::vector<Run>& runs) {
    auto endsLine = [&](size_t i) { return i >= runs.size() || runs[i].text == "\n"; };
    for (size_t i = 0; i < runs.size(); ++i) {
        std::string& text = runs[i].text;
        // A leading space is dropped at the start of a line and after a run that ends in a space:
        // "Hello " and " world" join with a single space.
        const bool first = i == 0 || endsLine(i - 1) || runs[i - 1].text.ends_with(' ');
        if (text.starts_with(' ') && first) text.erase(0, 1);
        if (text.ends_with(' ') && endsLine(i + 1)) text.pop_back();
        // Steps back so that the loop visits the run that moves into this place. At index 0 the
        // unsigned value wraps around and the loop's increment brings it back to 0.
        if (text.empty()) runs.erase(runs.begin() + static_cast<long>(i--));
    }
}

std::string escaped(std::string_view text) {
    std::string result;
    for (char c : text) {
        if (c == '&') result += "&amp;";
        else if (c == '<') result += "&lt;";
        else if (c == '>') result += "&gt;";
        else if (c == '\n') result += "<br/>";
        else result += c;
    }
    return result;
}

std::string markup(const Run& run, const TextFormat& plain) {
    const TextFormat& format = run.format;
    // Tags express just what differs from the field's own format. In a plain text of size 12, a
    // bold run of size 20 gets a font tag with a size, inside a tag for bold.
    std::string result = escaped(run.text), font;
    if (format.font != plain.font) font += fmt::format(" face=\"{}\"", escaped(format.font));
    if (format.size != plain.size) font += fmt::format(" size=\"{}\"", format.size);
    if (format.color != plain.color) font += fmt::format(" color=\"#{:06x}\"", format.color);
    if (!font.empty()) result = "<font" + font + ">" + result + "</font>";
    if (format.underline && !plain.underline) result = "<u>" + result + "</u>";
    if (format.italic && !plain.italic) result = "<i>" + result + "</i>";
    if (format.bold && !plain.bold) result = "<b>" + result + "</b>";
    return result;
}

void readSettings(std::string_view settings, TextDefinition& text) {
    // Settings are words, some followed by numbers: "wrap most 20 margins 2 4" wraps lines, limits
    // the length to 20 and sets a left margin of 2 and a right one of 4. An unknown word throws,
    // so the loop can't stall on it.
    Scanner scanner(settings);
    while (!scanner.done()) {
        const std::string_view word = scanner.word();
        if (word == "wrap") text.wordWrap = text.multiline = true;
        else if (word == "lines") text.multiline = true;
        else if (word == "input") text.editable = text.selectable = true;
        else if (word == "password") text.password = true;
        else if (word == "border") text.border = true;
        else if (word == "justify") text.format.align = Align::Justify;
        else if (word == "grows") text.autoSize = TextDefinition::Left;
        else if (word == "most") text.maxLength = static_cast<int>(scanner.number());
        else if (word == "leading") text.format.leading = scanner.number();
        else if (word == "indent") text.format.indent = scanner.number();
        else if (word == "margins")
            text.format.leftMargin = scanner.number(), text.format.rightMargin = scanner.number();
        else throw BadValue(fmt::format("a text field has no \"{}\"", word.empty() ? scanner.rest() : word));
    }
}

} // namespace

Outline readLettering(const Element& element, const Style& style) {
    std::vector<Run> runs;
    collect(element, style, runs);
    tidy(runs);
    std::string text;
    // The formats of the runs are dropped: all letters take the format of the text element itself.
    for (const Run& run : runs) text += run.text;

    const TextFormat format = formatOf(style);
    const double anchor = format.align == Align::Center ? 0.5 : format.align == Align::Right ? 1 : 0;
    // Held to the end, because the face and its glyphs come from the shared font cache.
    std::lock_guard lock(fontMutex);
    const Face& face = faceOf(format.font, format.bold, format.italic);
    Outline outline;
    double y = element.number("y");
    for (const std::string_view line : parts(text, '\n')) {
        const std::u32string letters = decodeUtf8(line);
        double x = element.number("x");
        // Moves the start back by the anchor's share of the line width. Three letters with an
        // advance of 0.5 at size 20 are 30 wide, so centered text starts 15 before x.
        for (const char32_t letter : letters) x -= anchor * face.glyph(letter).advance * format.size;
        for (const char32_t letter : letters) {
            // Glyphs are measured in units of the font size, so the matrix scales by it and moves
            // the origin to the pen position on the baseline.
            outline.add(face.glyph(letter).outline, {format.size, 0, 0, format.size, x, y});
            x += face.glyph(letter).advance * format.size;
        }
        // At size 20 each line lies 24 below the last. An empty line takes up the same space.
        y += lineHeight * format.size;
    }
    return outline;
}

TextDefinition readText(const Element& element, const Style& style, Point& place) {
    TextDefinition text;
    text.format = formatOf(style);
    std::vector<Run> runs;
    collect(element, style, runs);
    tidy(runs);
    for (const Run& run : runs) {
        // One deviating run turns the whole text into HTML, so this must be settled before any run
        // is written below.
        text.html = text.html || run.format != text.format;
        text.multiline = text.multiline || run.text == "\n";
    }
    for (const Run& run : runs) text.text += text.html ? markup(run, text.format) : run.text;

    std::vector<double> box;
    for (Scanner scanner(element.text("data-box")); !scanner.done();) box.push_back(scanner.number());
    const double x = element.number("x"), y = element.number("y"), size = text.format.size;
    // With just a width, the height is made to fit one line: at size 20, 24 plus 4 for both edges
    // gives 28.
    if (box.size() == 1) box.push_back(std::ceil(size * lineHeight + 2 * edge));
    if (box.size() == 2) {
        // Here x and y give the anchor on the first baseline, which is converted to the upper left
        // corner of the box. With an ascent of 18 and y at 100, the top is at 80. Centered text
        // with x at 50 and a width of 100 starts at 0.
        const double left = text.format.align == Align::Center  ? x - box[0] / 2
                            : text.format.align == Align::Right ? x - box[0] + edge
                                                                : x - edge;
        place = {left, y - ascentOf(text.format) - edge};
    } else if (box.size() == 4) {
        place = {box[0], box[1]};
        // Leaves width and height as the first two numbers, as in the shorter forms.
        box.erase(box.begin(), box.begin() + 2);
    } else throw BadValue("a text needs data-box=\"width height\", or \"x y width height\"");
    // The box starts at the origin, since the position is returned through `place` and goes into
    // the item's matrix.
    text.box = {0, 0, box[0], box[1]};
    // Comes last so that "justify" can replace the alignment after the anchor has determined where
    // the box lies.
    readSettings(element.text("data-text"), text);
    return text;
}

} // namespace art
