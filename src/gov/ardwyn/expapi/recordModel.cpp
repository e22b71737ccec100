/*
 * Builds xAPI records and turns them into JSON. Each record's members() returns a map, in which
 * derived types extend the map of their base and nested records appear as maps of their own.
 * toJSONString() builds this whole tree from the outermost record and prunes it once, so members()
 * can list unset fields without checking them. The factory methods fill in the fields that the
 * game uses and leave the rest unset.
 */
#include "gov/ardwyn/expapi/recordModel.h"

#include "engine/util/DataUtils.h"

#include <fmt/core.h>
#include <random>

namespace gov::expapi {

namespace {

// A null record becomes none, so that pruning drops the member.
Value nested(const ExpAPIBase* record) { return record ? Value(record->members()) : Value(); }

// On equal names the value from `more` wins, even if it is none.
ValueMap extended(ValueMap members, const ValueMap& more) {
    for (const auto& [name, value] : more) members[name] = value;
    return members;
}

// A version 4 UUID. It must be unique among all devices, so it does not come from the game's seeded generator.
std::string randomUuid() {
    std::random_device random;
    // Takes the top bits of a 32-bit random number: for 12 bits, 0xABCDEF01 gives 0xABC.
    const auto bits = [&](int count) { return random() >> (32 - count); };
    // The fixed 4 is the version. 0x8000 with 14 random bits ranges from 8000 to bfff, which sets
    // the variant bits that the standard asks for.
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", bits(32), bits(16), bits(12), 0x8000 | bits(14),
                       bits(16), bits(32));
}

} // namespace

std::string ExpAPIBase::toJSONString() const { return engine::DataUtils::toPrunedJSONString(members()); }

// --- Activities, actors and verbs

Ref<Activity> Activity::instanceWithID(std::string_view id) { return instanceWithIDAndDefinition(id, nullptr); }

Ref<Activity> Activity::instanceWithIDAndDefinition(std::string_view id, Ref<ActivityDefinition> definition) {
    auto activity = make<Activity>();
    activity->id = id;
    activity->definition = std::move(definition);
    return activity;
}

ValueMap Activity::members() const {
    return extended(ExpAPIObject::members(), {{"id", id}, {"definition", nested(definition)}});
}

ValueMap Actor::members() const { return extended(ExpAPIObject::members(), {{"name", name}}); }

Ref<Agent> Agent::instanceWithAccount(const OptionalText& name, const std::string& homePage) {
    auto agent = make<Agent>();
    // The name belongs to the account here; the actor's own name stays unset.
    agent->account = ValueMap{{"name", name}, {"homePage", homePage}};
    return agent;
}

Ref<Agent> Agent::instanceWithEmail(const std::string& mbox) {
    auto agent = make<Agent>();
    // The address is written as given, so it must already have the form that the record needs.
    agent->mbox = mbox;
    return agent;
}

ValueMap Agent::members() const { return extended(Actor::members(), {{"mbox", mbox}, {"account", account}}); }

Ref<Verb> Verb::instanceWithIDAndDisplay(std::string_view id, std::optional<ValueMap> display) {
    auto verb = make<Verb>();
    verb->id = id;
    verb->display = std::move(display);
    return verb;
}

// --- Results

Ref<Score> Score::quizScore(double min, double max, double raw) {
    // The scaled score stays NaN and so is left out of the JSON.
    auto score = make<Score>();
    score->min = min;
    score->max = max;
    score->raw = raw;
    return score;
}

Ref<Results> Results::instanceFromInitializer(const ValueMap& init) {
    auto results = make<Results>();
    results->score = init["score"].as<Score>();
    results->success = init["success"].flag();
    results->completion = init["completion"].flag();
    // These three are set only if given, so that a missing one stays unset instead of becoming an
    // empty text or map.
    if (!init["response"].none()) results->response = init["response"].text();
    if (!init["duration"].none()) results->duration = init["duration"].text();
    if (!init["extensions"].none()) results->extensions = init["extensions"].map();
    return results;
}

Ref<Results> Results::passFailResults(bool success, const std::string& duration) {
    // An empty duration is passed as none, so the record has no duration. Completion is not given
    // here.
    return instanceFromInitializer(
        {{"success", success}, {"duration", engine::DataUtils::validString(duration) ? Value(duration) : Value()}});
}

Ref<Results> Results::scoredResults(Ref<Score> score, double seconds, bool success, bool completion) {
    // 12.5 seconds become "PT12.5S".
    return instanceFromInitializer({{"score", score},
                                    {"duration", "PT" + toText(seconds) + 'S'},
                                    {"success", success},
                                    {"completion", completion}});
}

ValueMap Results::members() const {
    // Success and completion are plain flags, so false is written too; it is not the same as none.
    return {{"score", nested(score)}, {"success", success},   {"completion", completion},
            {"response", response},   {"duration", duration}, {"extensions", extensions}};
}

// --- Statements

Statement::Statement() : id(randomUuid()) {}

ValueMap Statement::members() const {
    // The statement's own fields come second and replace members of the same name in otherMembers,
    // even where the field is unset. A `stored` without a date takes the current time at the first
    // writing and keeps it for later ones.
    return extended(otherMembers, {{"id", id},
                                   {"actor", nested(actor)},
                                   {"verb", nested(verb)},
                                   {"object", nested(object)},
                                   {"result", nested(result)},
                                   {"context", nested(context)},
                                   {"timestamp", timestamp},
                                   {"stored", stored ? Value(stored->toString()) : Value()},
                                   {"authority", nested(authority)},
                                   {"attachments", attachments}});
}

} // namespace gov::expapi
