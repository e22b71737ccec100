#pragma once
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

namespace game {

// What must have happened on an island.
struct ConditionData {
    enum Type : uint8_t { Event, And, Or, Unknown } type = Unknown;
    std::string event;
    bool negated = false; // an event that must be missing; only for a parent
    std::vector<ConditionData> conditions;

    using Events = std::unordered_set<std::string_view>;
    bool holds(const Events& stored) const;
};

// An event that follows from others.
struct EventGroupData {
    std::string event;
    ConditionData condition;
    bool onlyTrigger = false;    // it is announced and not stored
    bool triggerAndSave = false; // it is stored and announced; else it is only stored
};

} // namespace game
