#pragma once
// The records of the Experience API (xAPI), in which learning is reported as "actor, verb, object":
//
//     const auto statement = make<Statement>();
//     statement->actor = Agent::instanceWithAccount("ann", "https://example.org");
//     statement->verb = Verb::instanceWithIDAndDisplay(START_VERB, languageMapForVerbID(START_VERB));
//     statement->object = Activity::instanceWithID("https://example.org/family/act2/pets");
//     send(statement->toJSONString());
//
// Whatever is none or NaN is left out of the JSON, at every depth.

#include "gov/ardwyn/expapi/Timestamp.h"
#include "platform/data/Value.h"
#include "platform/data/numbers.h"

namespace gov::expapi {

using OptionalText = std::optional<std::string>;

class ExpAPIBase : public Object {
public:
    static constexpr std::string_view EXPAPI_VERSION = "1.0.1";

    [[nodiscard]] std::string toJSONString() const;
    [[nodiscard]] virtual ValueMap members() const { return {}; } // What the record's JSON object holds.
};

// Something that a statement can be about.
class ExpAPIObject : public ExpAPIBase {
public:
    static constexpr std::string_view AGENT_TYPE = "Agent", GROUP_TYPE = "Group", ACTIVITY_TYPE = "Activity",
                                      SUB_STATEMENT_TYPE = "SubStatement", STATEMENT_REF_TYPE = "StatementRef";
    std::string objectType{ACTIVITY_TYPE};

    ValueMap members() const override { return {{"objectType", objectType}}; }
};

// The game describes neither its activities nor their context, so these two are empty objects.
struct ActivityDefinition : ExpAPIBase {
    static constexpr std::string_view INTERACTION_ACTIVITY_TYPE = "http://adlnet.gov/expapi/activities/cmi.interaction";
};
struct Context : ExpAPIBase {};

struct StatementRef : ExpAPIObject {
    StatementRef() { objectType = STATEMENT_REF_TYPE; }
};

struct Activity : ExpAPIObject {
    static Ref<Activity> instanceWithID(std::string_view id);
    static Ref<Activity> instanceWithIDAndDefinition(std::string_view id, Ref<ActivityDefinition> definition);
    ValueMap members() const override;

    std::string id; // An IRI.
    Ref<ActivityDefinition> definition;
};

struct Actor : ExpAPIObject {
    ValueMap members() const override;

    OptionalText name;
};

struct Agent : Actor {
    Agent() { objectType = AGENT_TYPE; }
    static Ref<Agent> instanceWithAccount(const OptionalText& name, const std::string& homePage);
    static Ref<Agent> instanceWithEmail(const std::string& mbox);
    ValueMap members() const override;

    OptionalText mbox;
    std::optional<ValueMap> account;
};

struct Group : Agent {
    enum GroupType { ANONYMOUS_GROUP_AGENT_TYPE = 1, IDENTIFIED_GROUP_AGENT_TYPE = 2 };
    Group() { objectType = GROUP_TYPE; }
    GroupType groupType() const { return mbox || account ? IDENTIFIED_GROUP_AGENT_TYPE : ANONYMOUS_GROUP_AGENT_TYPE; }

    std::vector<Ref<Agent>> member; // Not written.
};

struct Verb : ExpAPIBase {
    static Ref<Verb> instanceWithIDAndDisplay(std::string_view id, std::optional<ValueMap> display);
    ValueMap members() const override { return {{"id", id}, {"display", display}}; }

    std::string id;                  // An IRI.
    std::optional<ValueMap> display; // Texts by language tag.
};

struct Score : ExpAPIBase {
    static Ref<Score> quizScore(double min, double max, double raw);
    ValueMap members() const override { return {{"scaled", scaled}, {"raw", raw}, {"min", min}, {"max", max}}; }

    double scaled = notGiven, raw = notGiven, min = notGiven, max = notGiven;
};

struct Results : ExpAPIBase {
    static Ref<Results> instanceFromInitializer(const ValueMap& init); // Ignores unknown members.
    static Ref<Results> passFailResults(bool success, const std::string& duration = "");
    static Ref<Results> scoredResults(Ref<Score> score, double seconds, bool success, bool completion);
    ValueMap members() const override;

    Ref<Score> score;
    bool success = false, completion = false;
    OptionalText response;
    OptionalText duration; // In the form of ISO 8601: "PT12.5S".
    std::optional<ValueMap> extensions;
};

struct Statement : ExpAPIBase {
    Statement(); // Gives it a new id.
    ValueMap members() const override;
    [[nodiscard]] std::string toString() const { return toJSONString(); }

    std::string id;
    Ref<Actor> actor, authority;
    Ref<Verb> verb;
    Ref<ExpAPIObject> object;
    Ref<Results> result;
    Ref<Context> context;
    OptionalText timestamp;
    Ref<Timestamp> stored;
    std::optional<Value::List> attachments;
    ValueMap otherMembers;
};

} // namespace gov::expapi
