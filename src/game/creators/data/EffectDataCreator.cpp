/*
 * Builds a filter from an XML element. The kind comes from the argument or, if that is empty, from
 * the `name` child. Colour adjustments are made directly from four numbers; the other kinds start
 * from the defaults in `kinds`, and the element's children then overwrite single settings through
 * set(). An unknown kind gives an empty optional, and a setting that its kind does not list is
 * passed over.
 */
#include "game/creators/data/EffectDataCreator.h"

#include "engine/util/DataUtils.h"
#include "platform/paint/colorMatrix.h"

#include <cmath>

namespace game::EffectDataCreator {

namespace {

// Every name in `settings` needs a space on both sides, the first and last included, because
// parseEffect searches for the name with its spaces. That way "blur" does not match "blurX".
struct FilterKind {
    std::string_view name;
    Filter defaults;
    std::string_view settings;
};
const FilterKind kinds[] = {
    {"dropShadow", Filter::dropShadow(),
     " blurX blurY strength quality angle distance color knockout innerGlow hideObject "},
    {"blur", Filter::blur(), " blurX blurY quality "},
    {"glowFilter", Filter::glow(), " blurX blurY strength quality color knockout innerGlow "},
    {"bevelFilter", Filter::bevel(), " blurX blurY strength quality shadow highlight angle distance knockout type "},
};

// Any other text, including a misspelt one, means Inner.
Filter::Side sideOf(const std::string& type) {
    return type == "outer" ? Filter::Outer : type == "full" ? Filter::Full : Filter::Inner;
}

void set(Filter& filter, std::string_view setting, const Xml& to) {
    const double number = DataUtils::getNumber(to);
    const auto length = [&](double& value) {
        // Text that is not a finite number leaves the default in place.
        if (std::isfinite(number)) value = number;
    };
    // Only the low 24 bits are replaced, so the default's top byte survives: 0x80000000 set to
    // 0xFF8800 becomes 0x80FF8800.
    const auto color = [&](Color& value) { value = (value & 0xFF000000) | (toUint(number) & 0xFFFFFF); };
    if (setting == "blurX") length(filter.blurX);
    else if (setting == "blurY") length(filter.blurY);
    else if (setting == "strength") length(filter.strength);
    else if (setting == "angle") length(filter.angle);
    else if (setting == "distance") length(filter.distance);
    else if (setting == "quality") filter.quality = toInt(number);
    else if (setting == "color" || setting == "shadow") color(filter.color);
    else if (setting == "highlight") color(filter.highlight);
    else if (setting == "knockout") filter.knockout = DataUtils::getBoolean(to);
    else if (setting == "hideObject") filter.hideObject = DataUtils::getBoolean(to);
    else if (setting == "innerGlow") filter.inner = toInt(number);
    else if (setting == "type") filter.side = sideOf(DataUtils::getString(to));
}

// A missing number means no adjustment.
double adjustment(const Xml& effect, std::string_view name) { return toNumber(effect.child(name).text()); }

} // namespace

std::optional<Filter> parseEffect(const Xml& effect, std::string_view given) {
    const std::string kind = given.empty() ? DataUtils::getString(effect.child("name")) : std::string(given);
    if (kind == "adjustColorFilter")
        return adjusted({.brightness = adjustment(effect, "brightness"),
                         .contrast = adjustment(effect, "contrast"),
                         .saturation = adjustment(effect, "saturation"),
                         .hue = adjustment(effect, "hue")});
    for (const FilterKind& known : kinds) {
        if (known.name != kind) continue;
        Filter filter = known.defaults;
        // The first child is skipped whatever its name, even when `given` supplies the kind, so
        // settings count from the second child on. If a setting occurs twice, the later one is
        // applied last.
        bool first = true;
        for (const Xml& child : effect.children()) {
            const std::string setting(child.name());
            if (!std::exchange(first, false) && known.settings.find(" " + setting + " ") != known.settings.npos)
                set(filter, setting, child);
        }
        return filter;
    }
    return {};
}

} // namespace game::EffectDataCreator
