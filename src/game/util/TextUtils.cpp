/*
 * Clones text fields, restyles them and breaks plain text into lines. cloneText is the base:
 * refreshText puts the clone in the field's place, convertText then gives it a new format, and
 * addShadow slips a recoloured clone behind the field. After refreshText or convertText, callers
 * must go on with the returned field, since the old one has been swapped out. applyStyle instead
 * changes the given field in place.
 */
#include "game/util/TextUtils.h"

#include "engine/util/DataUtils.h"
#include "engine/util/DisplayUtils.h"
#include "platform/base/trace.h"
#include "platform/text/utf8.h"

#include <cmath>

namespace game::TextUtils {

Ref<TextField> cloneText(const TextField* field, const std::string& font) {
    auto clone = make<TextField>();
    if (!field) return clone;
    // The size is taken in the field's own coordinates, because the matrix copied below brings the
    // scale; a size measured in the parent would count it twice.
    const Rectangle box = field->localBounds().box();
    clone->setWidth(box.width);
    clone->setHeight(box.height);
    clone->setMatrix(field->matrix());
    clone->setMultiline(field->multiline());
    clone->setWordWrap(field->wordWrap());
    clone->setBorder(field->border());
    clone->setSelectable(field->selectable());
    clone->setEditable(field->editable());
    clone->setPointerEnabled(field->pointerEnabled());
    clone->setName(field->name());
    TextFormat format = field->format();
    if (!font.empty()) format.font = font;
    clone->setFormat(format);
    clone->setText(field->text());
    clone->setAutoSize(field->autoSize());
    return clone;
}

Ref<TextField> refreshText(TextField* field, const std::string& font) {
    Ref<TextField> clone = cloneText(field, font);
    if (field) {
        // These are copied here and not in cloneText, so a shadow made from a clone does not
        // inherit them.
        clone->setColorTransform(field->colorTransform());
        clone->setFilters(field->filters());
    }
    DisplayUtils::swap(clone, field);
    return clone;
}

Ref<TextField> convertText(TextField* field, const TextFormat& format, const std::string& text) {
    Ref<TextField> clone = refreshText(field);
    clone->setFormat(format);
    if (DataUtils::validString(text)) clone->setText(text);
    return clone;
}

Ref<TextField> addShadow(TextField* field, const TextStyleData::Shadow& shadow) {
    Ref<TextField> copy = cloneText(field);
    copy->setName(""); // A look-up by name must find the field, not its shadow.
    copy->changeFormat([&](TextFormat& format) { format.color = shadow.color; });
    copy->setX(copy->x() + shadow.offsetX);
    copy->setY(copy->y() + shadow.offsetY);
    copy->setBlend(Blend::Layer);
    copy->setAlpha(shadow.alpha);
    copy->setSelectable(false);
    copy->setPointerEnabled(false);
    // Inserting at the field's own index pushes the field up by one: a field at 3 moves to 4 and
    // the shadow takes 3. Without a field or parent, the copy is returned unattached.
    if (Container* parent = field ? field->parent() : nullptr) parent->addAt(copy, parent->indexOf(field));
    return copy;
}

// The shift is relative to the present position, so a second call moves the field again. A spare
// height of 15 at scale 1 gives 7.5, rounded to 8.
void verticalAlignTextField(TextField* field) {
    if (!field) return;
    const double spare = field->localBounds().box().height - field->textHeight();
    field->setY(field->y() + std::floor(spare * field->scaleY() / 2 + 0.5));
}

namespace {

// NaN marks a setting that the style leaves open, so the field keeps its own.
void give(double& setting, double value) {
    if (!std::isnan(value)) setting = value;
}

void apply(const TextStyleData& style, TextFormat& format) {
    if (style.alignment) format.align = *style.alignment;
    if (!style.fontFamily.empty()) format.font = style.fontFamily;
    format.color = style.color;
    give(format.size, style.size);
    give(format.leading, style.leading);
    give(format.letterSpacing, style.letterSpacing);
    give(format.indent, style.indent);
    give(format.leftMargin, style.marginLeft);
    give(format.rightMargin, style.marginRight);
    format.bold |= style.bold; // A style never switches these off.
    format.italic |= style.italic;
    format.underline |= style.underline;
}

} // namespace

void applyStyle(const TextStyleData* style, TextField* field) {
    if (!style) return field ? warning("STYLE DATA WAS NULL: {}", field->name()) : warning("STYLE DATA WAS NULL");
    if (!field) return;
    // The order matters: the format decides the text height used for centring, and the shadow
    // copies the position that centring has set.
    field->changeFormat([&](TextFormat& format) { apply(*style, format); });
    if (style->verticalAlign) verticalAlignTextField(field);
    if (style->hasShadow) addShadow(field, style->shadow);
    if (!style->effectData.filters.empty()) field->setFilters(style->effectData.filters);
}

std::string formatAsBlock(std::string_view text, int maximum) {
    std::u32string block;
    const std::u32string letters = decodeUtf8(text);
    // Rounds up: 45 letters with a maximum of 30 make 2 lines, so a line ends at the first space
    // or hyphen from its 22nd letter on. Lines can thus exceed the maximum if a long word follows.
    // An empty text gives 0 lines, but then the loop with the division never runs.
    const size_t most = static_cast<size_t>(std::max(1, maximum)), lines = (letters.size() + most - 1) / most;
    size_t inLine = 0;
    for (const char32_t letter : letters) {
        const bool breaks = ++inLine >= letters.size() / lines && (letter == U' ' || letter == U'-');
        // A hyphen stays at the end of its line, while a space is replaced by the line break.
        if (!breaks || letter == U'-') block += letter;
        if (!breaks) continue;
        block += U'\n';
        inLine = 0;
    }
    return encodeUtf8(block);
}

} // namespace game::TextUtils
