// Lets the display tree link until the text field has landed. Who lands it deletes this file.
#include "platform/text/field.h"

namespace platform {

TextField::TextField() = default;
TextField::TextField(const TextDefinition& text) : text_(text.text), editable_(text.editable) {}
void TextField::typed(std::string_view text) { text_ += text; }
bool TextField::editKey(uint32_t, bool, bool) { return false; }
void TextField::setFocused(bool focused) { focused_ = focused; }
void TextField::setEditable(bool on) { editable_ = on; }
void TextField::setWidth(double width) { boxWidth_ = width; }
void TextField::setHeight(double height) { boxHeight_ = height; }
void TextField::draw(DrawList&, const Matrix&, const ColorTransform&) const {}
Bounds TextField::measure(bool) const { return {0, 0, boxWidth_, boxHeight_}; }
bool TextField::containsOwn(Point) const { return true; }
[[gnu::weak]] SharedArt MorphDefinition::at(double) const { return nullptr; }

} // namespace platform
