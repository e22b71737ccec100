#pragma once
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

namespace game {

// A boolean expression over an island's stored events.
struct ConditionData {
    enum Type : uint8_t { Event, And, Or, Unknown } type = Unknown;
    std::string event;
    // Inverts this condition within its parent. It has no effect on the root.
    bool negated = false;
    std::vector<ConditionData> conditions;

    using Events = std::unordered_set<std::string_view>;
    bool holds(const Events& stored) const;
};

// An event that is derived from other events.
struct EventGroupData {
    std::string event;
    ConditionData condition;
    bool onlyTrigger = false; // The event is triggered but not stored.
    // The event is stored and triggered. By default it is only stored.
    bool triggerAndSave = false;
};

} // namespace game
