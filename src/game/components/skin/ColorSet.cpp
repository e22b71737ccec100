/*
 * Keeps named colours and links them into trees that may span several sets. A change marks the
 * colour and its set as invalid. propagate() then copies the parent's value and invalidates the
 * children, so a value moves down one level at a time, and a parent has to propagate before its
 * children can. Each link also remembers what it displaced, which remove() uses to put children
 * back.
 */
#include "game/components/skin/ColorSet.h"

#include "engine/util/ColorUtil.h"

#include <algorithm>
#include <cmath>

namespace game {

ColorAspectData::ColorAspectData(ColorSet& owner, SkinPartId skinPartId, std::string_view id, double value)
    : skinPartId(std::move(skinPartId)), id(id), colorSet_(&owner), value_(value) {}

void ColorAspectData::setValue(double value) {
    // NaN keeps the old value but still invalidates.
    if (!std::isnan(value)) value_ = value;
    invalidate();
}

std::optional<Color> ColorAspectData::getAdjustedColor(double darken) const {
    if (std::isnan(value_)) return {};
    if (std::isnan(darken) && colorSet_) darken = colorSet_->darkenPercent;
    const Color color = toUint(value_) & 0xFFFFFF;
    return std::isnan(darken) ? color : ColorUtil::darkenColor(color, darken);
}

void ColorAspectData::invalidate() {
    invalid_ = true;
    if (colorSet_) colorSet_->invalidate = true;
}

bool ColorAspectData::propagate() {
    if (parent_) {
        // An invalid parent may itself hold an outdated value, which must not be copied.
        if (parent_->invalid_) return false;
        value_ = parent_->value_;
    }
    for (const auto& child : children_)
        if (child) child->invalidate();
    invalid_ = false;
    return true;
}

void ColorAspectData::addChildColor(ColorAspectData& child) {
    child.invalidate();
    if (child.parent_.get() == this) return;
    // If the child is this colour or one above it, the link would close a loop in which colours
    // invalidate or wait for each other endlessly.
    for (const ColorAspectData* ancestor = this; ancestor; ancestor = ancestor->parent_.get())
        if (ancestor == &child) return;
    // Saved before detachFromParent(), which clears parent_.
    child.previousParent_ = child.parent_;
    child.previousValue_ = child.value_;
    child.detachFromParent();
    child.parent_ = this;
    children_.emplace_back(&child);
}

void ColorAspectData::detachFromParent() {
    if (parent_) std::erase_if(parent_->children_, [&](const auto& child) { return child.get() == this; });
    parent_ = nullptr;
}

void ColorAspectData::remove() {
    detachFromParent();
    // The loop runs over a moved-out list, so children_ is already empty while the children are
    // removed or relinked.
    for (const auto& child : std::exchange(children_, {})) {
        if (!child) continue;
        child->parent_ = nullptr;
        // A child of the same part goes too, and its own children are handled likewise. For the
        // others, an earlier parent without a set has itself been removed, so the earlier value is
        // used instead.
        if (child->skinPartId == skinPartId) child->remove();
        else if (child->previousParent_ && child->previousParent_->colorSet_)
            child->previousParent_->addChildColor(*child.get());
        else child->setValue(child->previousValue_);
    }
    if (!colorSet_) return;
    colorSet_->invalidate = true;
    std::erase_if(colorSet_->colorAspects, [&](const auto& aspect) { return aspect.get() == this; });
    colorSet_ = nullptr;
}

Ref<ColorAspectData> ColorSet::addColorAspect(const SkinPartId& part, std::string_view id, double value) {
    Ref<ColorAspectData> aspect = getColorAspect(id);
    if (!aspect)
        aspect = colorAspects.emplace_back(make<ColorAspectData>(*this, part, id.empty() ? DEFAULT_ID : id, notGiven));
    // NaN never equals itself, so a call without a value still invalidates the set, while an equal
    // number changes nothing.
    if (aspect->value() != value) aspect->setValue(value);
    return aspect;
}

Ref<ColorAspectData> ColorSet::setColorAspect(double value, std::string_view id) {
    const Ref<ColorAspectData> aspect = getColorAspect(id);
    if (aspect) aspect->setValue(value);
    return aspect;
}

Ref<ColorAspectData> ColorSet::getColorAspect(std::string_view id) const {
    for (const auto& aspect : colorAspects)
        if (aspect->id == (id.empty() ? DEFAULT_ID : id)) return aspect;
    return nullptr;
}

void ColorSet::moveToEnd(std::string_view id) {
    const auto found = std::ranges::find_if(colorAspects, [&](const auto& aspect) { return aspect->id == id; });
    if (found == colorAspects.end()) return;
    // Moving b turns a, b, c, d into a, c, d, b, so the others keep their order.
    std::rotate(found, std::next(found), colorAspects.end());
    invalidate = true;
}

Ref<ColorAspectData> ColorSet::getColorAspectLast() const {
    return colorAspects.empty() ? nullptr : colorAspects.back();
}

} // namespace game
