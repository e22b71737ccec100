#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

#include <string>
#include <string_view>

namespace game {

// A character's appearance: aspects by id (see SkinUtils), each a part, a state, a gender or a colour. Three values are
// special when a look is applied: "empty" removes the part, "default" restores the saved one, and "previous" keeps the
// current one.
class LookData {
public:
    LookData() = default;
    explicit LookData(const Xml& look); // <look id="pirate"> <hair>12</hair> <skinColor>0xfde6c6</skinColor> </look>

    std::string id;
    std::string variant = "human"; // The body type that the look is made for.

    const Map<Value>& lookAspects() const { return aspects_; }
    // Returns none if the aspect is missing.
    const Value& getValue(std::string_view aspect) const { return aspects_[aspect]; }
    // Ignores anything but a number or a valid string.
    void setValue(std::string_view aspect, const Value& value);
    // Sets the aspect only if it is missing.
    void fillValue(std::string_view aspect, const Value& value);

    LookData duplicate() const; // Returns a copy without the id.
    LookData& merge(const LookData& other);
    void fill(const LookData& other); // Copies the aspects that this look lacks.
    void fillWithEmpty();
    // Takes the body's gender, and its colours and required parts where this look has none.
    void applyBaseLook(const LookData& body);
    void remove(const LookData& other); // Empties the aspects that `other` has.
    // If the aspect has this value, resets it to the default part or to "empty" and returns true.
    bool removeLookAspect(std::string_view aspect, const Value& value, bool toDefault = true);

    std::string toString() const;

private:
    Map<Value> aspects_;
};

} // namespace game
