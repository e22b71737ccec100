/*
 * Turns each child of the root element into an EventGroupData filed under its event, with a
 * condition tree that mirrors the nesting of the XML. The tree is only built here;
 * ConditionData::holds evaluates it later.
 */
#include "game/data/island/EventGroupParser.h"

#include "engine/util/DataUtils.h"
#include "platform/base/trace.h"

namespace game::EventGroupParser {

namespace {
ConditionData condition(const Xml& element) {
    using C = ConditionData;
    const std::string_view name = element.name();
    ConditionData data;
    // Any other element name becomes Unknown, which never holds by itself; with "not" set it
    // therefore counts as true within its parent.
    data.type = name == "event" ? C::Event : name == "and" ? C::And : name == "or" ? C::Or : C::Unknown;
    data.event = DataUtils::getString(element.find("type"));
    data.negated = DataUtils::getBoolean(element.find("not"));
    for (const Xml& child : element.children()) data.conditions.push_back(condition(child));
    return data;
}
} // namespace

Map<EventGroupData> parse(const Xml& root) {
    Map<EventGroupData> groups;
    for (const Xml& group : root.children()) {
        const std::string event = DataUtils::getString(group.find("event"));
        // This check must come first, as the first child is dereferenced below.
        if (event.empty() || group.children().empty()) {
            warning("EventGroupParser :: skipping a group without an event or a condition : {}", group.markup());
            continue;
        }
        groups[event] = {event, condition(*group.children().begin()), DataUtils::getBoolean(group.find("onlyTrigger")),
                         DataUtils::getBoolean(group.find("triggerAndSave"))};
    }
    return groups;
}

} // namespace game::EventGroupParser
