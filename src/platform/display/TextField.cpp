/*
 * Edits styled text and turns it into a picture. Changes of text, format or box end in
 * `invalidateLayout`, which drops the layout, refits an auto-sized box, scrolls an editable field
 * to its caret and drops the picture. Layout and picture are rebuilt when next asked for.
 * `styled_` holds the text and `text_` is its UTF-8 copy, which must be encoded again whenever the
 * letters change. Indices count letters of `styled_`, not bytes of `text_`.
 */
#include "platform/display/TextField.h"

#include "platform/paint/DrawList.h"
#include "platform/text/markup.h"
#include "platform/text/utf8.h"

#include <algorithm>
#include <cmath>

namespace platform {

namespace {
constexpr double margin = 2; // The padding between box and text.

Figure filled(const Rectangle& box, Color color) {
    Figure figure{.fill = {.color = color}};
    figure.path.add(box);
    return figure;
}

// Keeps one dot per letter and the format of each run, so that an index into the dots is valid in
// the real text too. The dots so far end where the run begins, which gives its length: runs that
// end at 3 and 5 add 3 dots, then 2.
StyledText dotted(const StyledText& text) {
    StyledText dots;
    for (const StyledText::Run& run : text.runs())
        dots.append(std::u32string(static_cast<size_t>(run.end - dots.length()), U'•'), run.format);
    return dots;
}
} // namespace

TextField::TextField() = default;

TextField::TextField(const TextDefinition& art) : TextField() {
    // Must come before the text is set below, which is styled with it.
    format_ = art.format;
    boxWidth_ = art.box.width;
    boxHeight_ = art.box.height;
    multiline_ = art.multiline;
    wordWrap_ = art.wordWrap;
    selectable_ = art.selectable;
    password_ = art.password;
    maxLength_ = art.maxLength;
    if (art.border) setBorder(true), setBackground(true);
    if (art.editable) setEditable(true);
    if (art.html) setHtmlText(art.text);
    else setText(art.text);
    if (art.autoSize == TextDefinition::Left) setAutoSize(AutoSize::Left);
}

// --- text and format

void TextField::setText(std::string_view text) {
    StyledText next;
    next.append(decodeUtf8(text), format_);
    setStyledText(std::move(next));
}

void TextField::setHtmlText(std::string_view markup) { setStyledText(readMarkup(markup, format_)); }

void TextField::setStyledText(StyledText next) {
    caret_ = anchor_ = next.length();
    if (next == styled_) return; // Counters set the same text every frame.
    styled_ = std::move(next);
    text_ = encodeUtf8(styled_.letters());
    invalidateLayout();
}

void TextField::appendText(std::string_view text) { replaceText(length(), length(), text); }

void TextField::replaceText(int from, int to, std::string_view text) {
    // Looked up before the replacement changes the letters. The new text takes the format found at
    // `from`; in an empty field it takes the default.
    const TextFormat format = length() ? formatAt(from) : format_;
    styled_.replace(from, to, decodeUtf8(text), format);
    text_ = encodeUtf8(styled_.letters());
    // The text may have become shorter, so both ends of the selection are kept within it.
    // Otherwise they keep their index, even if text was inserted before them.
    caret_ = std::min(caret_, length());
    anchor_ = std::min(anchor_, length());
    invalidateLayout();
}

TextFormat TextField::formatAt(int letter) const {
    const TextFormat* format = styled_.formatAt(letter);
    return format ? *format : format_;
}

void TextField::setFormat(const TextFormat& format) {
    changeFormat([&](TextFormat& each) { each = format; });
}

void TextField::setFormat(const TextFormat& format, int from, int to) {
    styled_.setFormat(format, from, to);
    invalidateLayout();
}

// --- box

void TextField::setWidth(double width) {
    // The given width includes the field's scale, but the box does not: at a scale of −2, a width
    // of 100 makes the box 50 wide. At a scale of 0 no box would do, so the call is ignored.
    if (!std::isfinite(width) || scaleX() == 0) return;
    boxWidth_ = std::max(0.0, width / std::abs(scaleX()));
    invalidateLayout();
}

void TextField::setHeight(double height) {
    if (!std::isfinite(height) || scaleY() == 0) return;
    boxHeight_ = std::max(0.0, height / std::abs(scaleY()));
    invalidateLayout();
}

void TextField::setWordWrap(bool on) {
    wordWrap_ = on;
    invalidateLayout();
}

void TextField::setAutoSize(AutoSize how) {
    autoSize_ = how;
    invalidateLayout();
}

void TextField::invalidateLayout() {
    // Must precede `fit`, which would otherwise measure the old text through the cached layout.
    laidOut_ = false;
    if (autoSize_ != AutoSize::None) fit();
    if (editable_) scrollToCaret();
    redraw();
}

void TextField::fit() {
    const double width = wordWrap_ ? boxWidth_ : textWidth() + 2 * margin;
    // Negative if the box has to grow. With a box of 100 and text of 56, the new width is 60 and
    // 40 are spare: a centred field moves by 20, a right-aligned one by 40.
    const double spare = boxWidth_ - width;
    const double shift = autoSize_ == AutoSize::Center ? spare / 2 : autoSize_ == AutoSize::Right ? spare : 0;
    boxWidth_ = width;
    boxHeight_ = textHeight() + 2 * margin;
    // The shift is in local units, so it goes through the matrix to keep the edge or centre fixed
    // in a scaled or rotated field too.
    if (shift != 0) setPosition(position() + matrix().applyLinear({shift, 0}));
}

const TextLayout& TextField::layout() const {
    if (!laidOut_) {
        // The last flag is set just when `fit` takes the box's width from the text. A wrapping
        // field keeps its width and fits its height alone.
        const TextLayout::Area area{boxWidth_ - 2 * margin, wordWrap_, autoSize_ != AutoSize::None && !wordWrap_};
        layout_ = TextLayout(password_ ? dotted(styled_) : styled_, format_, area);
        laidOut_ = true;
    }
    return layout_;
}

Rectangle TextField::boxOf(int letter) const {
    Rectangle box = layout().boxOf(letter);
    box.x += textOrigin().x;
    box.y += textOrigin().y;
    return box;
}

int TextField::letterAt(Point local) const { return layout().letterAt(local - textOrigin()); }

Point TextField::textOrigin() const { return {margin - scroll_, margin}; }

Bounds TextField::measure(bool) const { return {0, 0, boxWidth_, boxHeight_}; }

bool TextField::containsLocal(Point p) const { return Rectangle{0, 0, boxWidth_, boxHeight_}.contains(p); }

// --- appearance

void TextField::setBorder(bool on, Color color) {
    border_ = on;
    borderColor_ = 0xFF000000 | color;
    redraw();
}

void TextField::setBackground(bool on, Color color, double alpha) {
    background_ = on ? withAlpha(color, alpha) : 0;
    redraw();
}

void TextField::redraw() {
    art_.reset();
    changed();
}

SharedArt TextField::art() const {
    if (art_) return art_;
    const Rectangle box{0, 0, boxWidth_, boxHeight_};
    Art art;
    if (alphaOf(background_)) art.figures.push_back(filled(box, background_));
    if (focused_ && caret_ != anchor_) {
        // Editing is single-line, so one rectangle will do. `last` is the box at the end index,
        // and its left edge closes the selection: 2 to 5 covers letters 2, 3 and 4. Scrolled text
        // can reach beyond the box, so the sides are clamped to the padding.
        const Rectangle first = boxOf(std::min(caret_, anchor_)), last = boxOf(std::max(caret_, anchor_));
        const double left = std::max(first.x, margin), right = std::min(last.x, boxWidth_ - margin);
        art.figures.push_back(filled({left, first.y, right - left, first.height}, 0xFFB4D5FE));
    }
    int from = 0, to = length();
    if (editable_ && autoSize_ == AutoSize::None) { // Draws only the characters that fit entirely.
        while (from < to && boxOf(from).left() < 0) ++from;
        while (to > from && boxOf(to - 1).right() > boxWidth_) --to;
    }
    layout().draw(styled_, from, to, textOrigin(), art);
    if (focused_ && caretVisible_) {
        const Rectangle at = boxOf(caret_);
        // The caret is one unit wide and takes the colour of the letter before it, made opaque.
        art.figures.push_back(filled({at.x, at.y, 1, at.height}, 0xFF000000 | formatAt(caret_ - 1).color));
    }
    if (border_) {
        art.figures.push_back({.isStroke = true, .stroke = {.fill = {.color = borderColor_}}});
        art.figures.back().path.add(box);
    }
    art.measure();
    // The finished picture is constant. A change drops it through `redraw` and never edits it.
    art_ = std::make_shared<const Art>(std::move(art));
    return art_;
}

void TextField::draw(DrawList& list, const Matrix& toTarget, const ColorTransform& color) const {
    list.commands.push_back({.kind = DrawList::Kind::Art, .matrix = toTarget, .color = color, .art = art()});
}

} // namespace platform
