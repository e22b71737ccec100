#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

#include <string>
#include <string_view>

namespace game {

// How a character looks: aspects by id (game/util/SkinUtils.h), each a part, a state, a gender or a colour. Three
// values mean something to whoever is dressed in it: "empty" is no part, "default" the saved one, "previous" the
// present one.
class LookData {
public:
    LookData() = default;
    explicit LookData(const Xml& look); // <look id="pirate"> <hair>12</hair> <skinColor>0xfde6c6</skinColor> </look>

    std::string id;
    std::string variant = "human"; // the kind of body that it is meant for

    const Map<Value>& lookAspects() const { return aspects_; }
    const Value& getValue(std::string_view aspect) const { return aspects_[aspect]; } // none when missing
    void setValue(std::string_view aspect, const Value&);  // only a number, or a text that says something
    void fillValue(std::string_view aspect, const Value&); // if it is missing

    LookData duplicate() const; // without its id
    LookData& merge(const LookData& other);
    void fill(const LookData& other); // with what is missing
    void fillWithEmpty();
    void applyBaseLook(const LookData& body); // a costume goes on that body, over its basic clothes
    void remove(const LookData& other);       // empties the aspects that the other one has
    // If that is what is worn: gives way to the default part, or to none.
    bool removeLookAspect(std::string_view aspect, const Value&, bool toDefault = true);

    std::string toString() const;

private:
    Map<Value> aspects_;
};

} // namespace game
