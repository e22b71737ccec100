#pragma once
#include "game/data/ParamList.h"

#include <optional>

namespace game {

// A condition that an item card evaluates, or a reference to one. A card's text, button, image or action with such a
// reference is present only if the condition's result equals the reference's `isTrue`.
//
//     <conditional id="inside" type="inIsland"> <parameters> <param>family</param> </parameters> </conditional>
struct ConditionalData {
    static constexpr std::string_view HAS_ABILITY = "hasAbility", IN_ISLAND = "inIsland", IN_SCENE = "inScene",
                                      HAS_PART = "hasPart", HAS_LOOK = "hasLook", CHECK_EVENTS = "checkEvents",
                                      CHECK_TRIBE = "checkTribe", CHECK_USER_FIELD = "checkUserField",
                                      CHECK_IF_MOBILE = "checkIfMobile", CHECK_GENDER = "checkGender",
                                      USED_ITEM = "usedItem", CHECK_LANGUAGE = "checkLanguage";
    // What happens to the referring element otherwise: it is not created, or created hidden.
    static constexpr std::string_view DECIDE_CREATE = "create", DECIDE_VISIBLE = "visible";

    std::string id, type;
    bool isTrue = false;
    std::optional<ParamList> paramList;
    Value value; // The result of those types that are not boolean.
    std::string decide{DECIDE_CREATE};

    ConditionalData() = default;
    explicit ConditionalData(const Xml&);
};

} // namespace game
