#pragma once
#include "game/data/ParamList.h"

#include <optional>

namespace game {

// A condition of an item card, evaluated by the card; or the reference to one by a text, button, picture or action of
// the card, which is there when the condition came out as the reference says.
//
//     <conditional id="inside" type="inIsland"> <parameters> <param>family</param> </parameters> </conditional>
struct ConditionalData {
    static constexpr std::string_view HAS_ABILITY = "hasAbility", IN_ISLAND = "inIsland", IN_SCENE = "inScene",
                                      HAS_PART = "hasPart", HAS_LOOK = "hasLook", CHECK_EVENTS = "checkEvents",
                                      CHECK_TRIBE = "checkTribe", CHECK_USER_FIELD = "checkUserField",
                                      CHECK_IF_MOBILE = "checkIfMobile", CHECK_GENDER = "checkGender",
                                      USED_ITEM = "usedItem", CHECK_LANGUAGE = "checkLanguage";
    // What becomes of the referring thing otherwise: it is left out, or made and hidden.
    static constexpr std::string_view DECIDE_CREATE = "create", DECIDE_VISIBLE = "visible";

    std::string id, type;
    bool isTrue = false;
    std::optional<ParamList> paramList;
    Value value; // what some types find out, instead of a truth
    std::string decide{DECIDE_CREATE};

    ConditionalData() = default;
    explicit ConditionalData(const Xml&);
};

} // namespace game
