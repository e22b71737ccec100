#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

#include <string>
#include <vector>

namespace game {

struct ParamData {
    std::string id;
    // When parsed from XML this is the whole element, readable as text, number or children.
    Value value;
};

// An ordered list of parameters with optional ids.
//
//     <parameters> <param id="look">fox</param> <param>12</param> </parameters>
struct ParamList {
    std::vector<ParamData> params;

    ParamList() = default;
    explicit ParamList(const Xml& parameters, std::string_view childName = "param");

    int length() const { return static_cast<int>(params.size()); }
    void addParam(std::string id, Value value) { params.push_back({std::move(id), std::move(value)}); }
    ParamData* getParamId(std::string_view id); // Returns the first match, or null.
    const Value& byId(std::string_view id) const;
    const Value& byIndex(int index) const; // Returns none if out of range.
};

} // namespace game
