/*
 * Stores progress flags per island in the current profile and derives further flags from that
 * island's event groups. A change goes into the profile first; then the groups are evaluated in
 * passes until nothing changes, and saving and any announcement follow. Groups can themselves
 * trigger events, so evaluations nest. The depth counter, the list of groups already fired and the
 * abort flag are shared by all levels and keep the recursion finite; they start afresh once the
 * outermost evaluation ends.
 */
#include "game/managers/GameEventManager.h"

#include "engine/ShellApi.h"
#include "engine/managers/GroupManager.h"
#include "game/data/island/EventGroupParser.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

namespace {
// The deepest nesting of evaluations that still runs: level 32 is evaluated, level 33 gives up.
constexpr int mostLooks = 32;

bool has(const std::vector<std::string>& events, std::string_view event) {
    return std::ranges::find(events, event) != events.end();
}
} // namespace

// --- events

bool GameEventManager::complete(const std::string& event, const std::string& island) {
    return completeTogether({event}, island);
}

// An event repeated in the list is stored once, since each lookup sees what the loop has already
// added. If nothing is new, the groups aren't evaluated and nothing is saved.
bool GameEventManager::completeTogether(const std::vector<std::string>& events, const std::string& island) {
    const Ref<ProfileData> player = this->player();
    if (!player) return false;
    std::vector<std::string>& stored = player->events[island];
    const size_t before = stored.size();
    for (const std::string& event : events)
        if (!has(stored, event)) stored.push_back(event);
    if (stored.size() == before) return false;
    checkEventGroups(island);
    shellApi->saveGame();
    return true;
}

// Announces the event even if it was already stored. Without saving, the event has left the
// profile again before the announcement, so check() doesn't find it unless something else stored
// it.
bool GameEventManager::trigger(const std::string& event, const std::string& island, bool save, bool makeCurrent) {
    const bool isNew = save ? complete(event, island) : pass(event, island);
    announce(event, makeCurrent);
    return isNew;
}

// The event counts as stored while the groups are evaluated. It is never saved, since saving happens after the turn.
bool GameEventManager::pass(const std::string& event, const std::string& island) {
    const Ref<ProfileData> player = this->player();
    // A stored event must stop here, or the destructor below would erase real progress.
    if (!player || has(player->events[island], event)) return false;
    // The destructor takes the event out again even if the evaluation throws.
    struct Passing {
        std::vector<std::string>& events() const { return player.events[island]; }
        ~Passing() { std::erase(events(), event); }
        ProfileData& player;
        const std::string &event, &island;
    } const passing{*player, event, island};
    passing.events().push_back(event);
    checkEventGroups(island);
    return true;
}

// Without a refresh, events derived from the removed one stay stored until the next evaluation.
// With it, the groups settle first, so the announcements describe the final state.
bool GameEventManager::remove(const std::string& event, const std::string& island, bool refresh) {
    const Ref<ProfileData> player = this->player();
    if (!player || std::erase(player->events[island], event) == 0) return false;
    shellApi->saveGame();
    if (!refresh) return true;
    checkEventGroups(island);
    announceAll(island, event);
    return true;
}

bool GameEventManager::check(std::string_view event, std::string_view island) const {
    const Ref<ProfileData> player = this->player();
    return player && has(std::as_const(player->events)[island], event);
}

std::vector<std::string> GameEventManager::getEvents(std::string_view island) const {
    const Ref<ProfileData> player = this->player();
    return player ? std::as_const(player->events)[island] : std::vector<std::string>();
}

void GameEventManager::reset() {
    player()->events.clear();
    shellApi->profileManager()->save();
}
void GameEventManager::reset(const std::string& island) {
    player()->events[island].clear();
    shellApi->profileManager()->save();
}

Ref<ProfileData> GameEventManager::player() const { return shellApi->currentProfile(); }

// --- event groups

void GameEventManager::createEventGroups(const Xml& file, const std::string& island) {
    // A new object replaces the old one, so an evaluation in progress, which holds its own
    // reference, can finish on the groups it started with.
    groups_[island] = make<Groups>();
    groups_[island]->byEvent = EventGroupParser::parse(file);
}

// The scope of one evaluation. Listeners may start nested ones.
class GameEventManager::Evaluation {
public:
    explicit Evaluation(GameEventManager& events) : events_(events) { ++events.evaluationDepth_; }
    ~Evaluation() {
        if (--events_.evaluationDepth_ > 0) return;
        events_.triggered_.clear();
        events_.endless_ = false;
    }

private:
    GameEventManager& events_;
};

void GameEventManager::checkEventGroups(const std::string& island) {
    const Ref<Groups> groups = std::as_const(groups_)[island];
    // Once one level gives up, endless_ turns away further evaluations until the outermost one
    // ends.
    if (!groups || !player() || endless_) return;
    const Evaluation evaluation(*this);
    std::vector<std::string> removed;
    const auto giveUp = [&] {
        endless_ = true;
        trace("GameEventManager :: the event groups of {} contradict each other", island);
    };
    if (evaluationDepth_ > mostLooks) giveUp();
    // With 3 groups this starts at 4: four changing passes are tolerated and a fifth gives up. A
    // group that holds just while its own event is missing would otherwise flip forever.
    size_t rounds = groups->byEvent.size() + 1; // enough for the longest chain
    while (!endless_ && settle(*groups, island, removed))
        if (rounds-- == 0) giveUp();
    // An event that a later pass put back is not announced as removed.
    for (const std::string& event : removed)
        if (!check(event, island)) announceAll(island, event);
}

// Makes one pass over the groups. Returns false if no event was added or removed.
bool GameEventManager::settle(const Groups& groups, const std::string& island, std::vector<std::string>& removed) {
    std::vector<std::string> events = getEvents(island);
    // This snapshot is updated along with the profile, so later groups in the same pass build on
    // earlier results.
    ConditionData::Events stored(events.begin(), events.end());
    bool changed = false;
    for (const auto& [event, group] : groups.byEvent) {
        const bool holds = group.condition.holds(stored), isStored = stored.contains(event);
        if (holds && (group.onlyTrigger || group.triggerAndSave)) {
            // The group is marked before it triggers, because trigger() can evaluate the groups
            // again and would find the same condition true. It fires at most once per outermost
            // evaluation.
            if (std::ranges::find(triggered_, &group) != triggered_.end()) continue;
            triggered_.push_back(&group);
            trigger(event, island, !group.onlyTrigger);
            events = getEvents(island); // Listeners may have changed the events.
            stored = {events.begin(), events.end()};
        } else if (holds != isStored) {
            // A trigger group also gets here when its condition fails while its event is stored,
            // and then loses the event.
            changed = true;
            auto& own = player()->events[island];
            if (holds) {
                own.push_back(event);
                stored.insert(event);
            } else {
                std::erase(own, event);
                stored.erase(event);
                if (!has(removed, event)) removed.push_back(event);
            }
        }
    }
    if (changed) shellApi->saveGame();
    return changed;
}

// --- announcements

void GameEventManager::announceAll(const std::string& island, const std::string& removedEvent) {
    announce("default", true, removedEvent);
    // The loop runs over a copy, so listeners may change the stored events meanwhile.
    for (const std::string& event : getEvents(island)) announce(event, true, removedEvent);
}

void GameEventManager::announce(const std::string& event, bool makeCurrent, const std::string& removedEvent) {
    const Ref<GroupManager> groups = shellApi->getManager<GroupManager>();
    // During a system update the dispatch is put off, so the stored events may have changed by the
    // time listeners are called.
    if (!groups || !groups->systemManager()->updating) return dispatch(event, makeCurrent, removedEvent);
    groups->systemManager()->updateComplete.addOnce(this, &GameEventManager::dispatch, event, makeCurrent,
                                                    removedEvent);
}

void GameEventManager::dispatch(const std::string& event, bool makeCurrent, const std::string& removedEvent) {
    // A listener's exception must not lose progress.
    eventTriggered.dispatchInTurns(event, makeCurrent, false, removedEvent);
}

} // namespace game
