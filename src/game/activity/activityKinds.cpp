/*
 * Finds the game that a lesson name stands for and creates it. One table pairs the word for a game
 * with a function that makes it, and both public lookups search it through kindIn, so they agree
 * on the game. The class names are registered apart from the table: a new game needs an entry
 * there, a `describe` and a place in registerActivities.
 */
#include "game/activity/activityKinds.h"

#include "game/activity/hungryshark/Hungryshark.h"
#include "game/activity/litterbugs/Litterbugs.h"
#include "game/activity/matchcard/Matchcard.h"
#include "game/activity/photoshoot/Photoshoot.h"
#include "game/activity/quizgame/Quizgame.h"
#include "game/activity/spelldrop/Spelldrop.h"
#include "platform/data/classes.h"

namespace game {

namespace {

struct ActivityKind {
    std::string_view name;
    Ref<Activity> (*create)(Container*, const std::string& lessonPrefix, const std::string& lessonSuffix);
};

// The lambda captures nothing, which lets it convert to the plain function pointer in
// ActivityKind.
template <class Game> constexpr ActivityKind kindOf() {
    return {Game::kind, [](Container* container, const std::string& prefix, const std::string& suffix) {
                return Ref<Activity>(make<Game>(container, prefix, suffix));
            }};
}

// Searched in this order, so a name that contains two kinds gets the earlier one.
constexpr ActivityKind ACTIVITY_TYPES[] = {kindOf<Matchcard>(), kindOf<Quizgame>(),   kindOf<Hungryshark>(),
                                           kindOf<Spelldrop>(), kindOf<Photoshoot>(), kindOf<Litterbugs>()};

const ActivityKind* kindIn(std::string_view name) {
    for (const ActivityKind& kind : ACTIVITY_TYPES)
        if (name.find(kind.name) != std::string_view::npos) return &kind;
    return nullptr;
}

} // namespace

// The result points to the kind's own static name and not into the argument, so it stays valid
// after the argument is gone.
std::string_view activityType(std::string_view name) {
    const ActivityKind* kind = kindIn(name);
    return kind ? kind->name : "";
}

Ref<Activity> createActivity(std::string_view lesson, Container* container) {
    const ActivityKind* kind = kindIn(lesson);
    if (!kind) return nullptr;
    // Cuts the name around the kind: "L2S1_quizgame_BG" gives the prefix "L2S1_" and the suffix
    // "_BG".
    const size_t at = lesson.find(kind->name);
    return kind->create(container, std::string(lesson.substr(0, at)),
                        std::string(lesson.substr(at + kind->name.size())));
}

static void describe(ClassOf<Matchcard>& c) { c.named("game.activity.matchcard.Matchcard").kind(Kind::Popup); }
static void describe(ClassOf<Quizgame>& c) { c.named("game.activity.quizgame.Quizgame").kind(Kind::Popup); }
static void describe(ClassOf<Hungryshark>& c) { c.named("game.activity.hungryshark.Hungryshark").kind(Kind::Popup); }
static void describe(ClassOf<Spelldrop>& c) { c.named("game.activity.spelldrop.Spelldrop").kind(Kind::Popup); }
static void describe(ClassOf<Photoshoot>& c) { c.named("game.activity.photoshoot.Photoshoot").kind(Kind::Popup); }
static void describe(ClassOf<Litterbugs>& c) { c.named("game.activity.litterbugs.Litterbugs").kind(Kind::Popup); }

void registerActivities() { registerClasses<Matchcard, Quizgame, Hungryshark, Spelldrop, Photoshoot, Litterbugs>(); }

} // namespace game
