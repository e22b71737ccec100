/*
 * Keeps one table of functions for commands and another for conditions, filled by the constructors
 * of ScriptCommands and ScriptConditions and read by findCommand and holds.
 */
#include "devtools/script/vocabulary.h"

#include <cassert>
#include <map>

namespace devtools {

namespace {
// Each function type gets its own map, created on first use, so a constant defined in another file
// can add rows during static initialization, whatever the order of the files.
template <class Function> std::map<std::string, Function>& table() {
    static std::map<std::string, Function> rows;
    return rows;
}

template <class Function> void addRows(std::initializer_list<std::pair<const char*, Function>> rows) {
    for (const auto& [name, function] : rows) {
        assert(!table<Function>().contains(name));
        table<Function>()[name] = function;
    }
}

template <class Function> Function findRow(const std::string& name) {
    const auto found = table<Function>().find(name);
    return found == table<Function>().end() ? nullptr : found->second;
}
} // namespace

ScriptCommands::ScriptCommands(std::initializer_list<std::pair<const char*, ScriptCommand>> rows) { addRows(rows); }
ScriptConditions::ScriptConditions(std::initializer_list<std::pair<const char*, ScriptCondition>> rows) {
    addRows(rows);
}

ScriptCommand findCommand(const std::string& name) { return findRow<ScriptCommand>(name); }

// The condition is a copy, so reading it leaves the caller's arguments untouched. What the test
// has not read by its end is checked by expectEnd.
bool holds(Script& script, Arguments condition) {
    const bool negated = condition.accept("not");
    const std::string name = condition.word();
    const ScriptCondition test = findRow<ScriptCondition>(name);
    if (!test) throw ScriptFailure("there is no condition \"" + name + "\"");
    const bool result = test(script, condition);
    condition.expectEnd();
    return result != negated;
}

} // namespace devtools
