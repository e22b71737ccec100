#pragma once
// The named colours of a skin part. A colour may take its value from a colour of another part, which is how one skin
// colour reaches head, hands, arms and legs. The ColorDisplaySystem propagates the values and tints the art.

#include "game/data/character/SkinPartId.h"
#include "game/data/character/partRecords.h"
#include "platform/base/Signal.h"
#include "platform/paint/color.h"
#include "vessa/Entity.h"

#include <optional>

namespace game {

class ColorSet;

// One named colour of a part.
class ColorAspectData : public Object {
public:
    ColorAspectData(ColorSet& owner, SkinPartId skinPartId, std::string_view id, double value);

    const SkinPartId skinPartId; // The part whose metadata added the colour, and with which it is removed.
    const std::string id;

    double value() const { return value_; } // RGB, or NaN while unset.
    void setValue(double value);
    // Returns the colour darkened by this fraction or else by the set's, or nothing while it is unset.
    [[nodiscard]] std::optional<Color> getAdjustedColor(double darken = notGiven) const;

    bool invalid() const { return invalid_; }
    // Marks the value as not yet propagated, and the set as not yet applied.
    void invalidate();
    // Takes the parent's value and invalidates the children. Returns false if it must wait for the parent.
    bool propagate();

    // Makes the child take its value from this colour. A link that would close a cycle is refused.
    void addChildColor(ColorAspectData& child);
    // Removes the colour from its set, with the children that the same part added. Other children get their earlier
    // value back.
    void remove();

private:
    void detachFromParent();

    Weak<ColorSet> colorSet_;
    Weak<ColorAspectData> parent_;
    std::vector<Weak<ColorAspectData>> children_;
    // The link and value that the present parent has displaced.
    Weak<ColorAspectData> previousParent_;
    double value_, previousValue_ = notGiven;
    bool invalid_ = false;
};

class ColorSet : public Component {
public:
    static constexpr std::string_view DEFAULT_ID = "default"; // Stands in for an empty id.

    std::vector<Ref<ColorAspectData>> colorAspects; // In the order of adding.
    std::vector<ColorableData> colorableClips;
    double darkenPercent = notGiven; // From 0 to 1.
    bool invalidate = false;         // A colour has yet to be propagated or applied.
    Signal<Entity&> updateComplete;

    // Adds the colour, or updates the one with this id. NaN leaves an existing value unchanged.
    Ref<ColorAspectData> addColorAspect(const SkinPartId& part, std::string_view id = "", double value = notGiven);
    // Changes an existing colour. Returns null if there is none with this id.
    Ref<ColorAspectData> setColorAspect(double value, std::string_view id = "");
    [[nodiscard]] Ref<ColorAspectData> getColorAspect(std::string_view id = "") const;
    [[nodiscard]] Ref<ColorAspectData> getColorAspectLast() const;
    // Makes the colour with this id the last one, if there is one.
    void moveToEnd(std::string_view id);
    // Returns the colour with this id, or the last one if the id is empty.
    [[nodiscard]] Ref<ColorAspectData> namedOrLast(std::string_view id) const {
        return id.empty() ? getColorAspectLast() : getColorAspect(id);
    }
};

} // namespace game
