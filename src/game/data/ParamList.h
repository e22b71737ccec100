#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

#include <string>
#include <vector>

namespace game {

struct ParamData {
    std::string id;
    Value value; // the whole element when it was read; it gives its text, a number or its children
};

// Parameters in order, with or without an id.
//
//     <parameters> <param id="look">fox</param> <param>12</param> </parameters>
struct ParamList {
    std::vector<ParamData> params;

    ParamList() = default;
    explicit ParamList(const Xml& parameters, std::string_view childName = "param");

    int length() const { return static_cast<int>(params.size()); }
    void addParam(std::string id, Value value) { params.push_back({std::move(id), std::move(value)}); }
    ParamData* getParamId(std::string_view id); // the first; none when missing
    const Value& byId(std::string_view id) const;
    const Value& byIndex(int) const; // none outside
};

} // namespace game
