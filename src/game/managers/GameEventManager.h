#pragma once
#include "engine/Manager.h"
#include "game/data/island/EventGroupData.h"
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

#include <string>
#include <vector>

namespace game {

class ProfileData;

// Manages the game events, the flags that record progress on the islands. The active profile stores them; this class
// changes them, derives events from an island's event groups, and notifies listeners.
//
// Completing an event stores it. Triggering an event announces it, and stores it only on request.
class GameEventManager : public Manager {
public:
    // The arguments are the event, whether to make it current, whether this is the replay to a new listener, and the
    // event whose removal caused the dispatch. After a removal "default" and all stored events are dispatched again, so
    // listeners should check the stored state rather than assume that the event has just happened.
    Signal<const std::string&, bool, bool, const std::string&> eventTriggered;

    bool complete(const std::string& event, const std::string& island); // Returns false if it was already stored.
    // Stores them in one step: no event group sees one without the others.
    bool completeTogether(const std::vector<std::string>& events, const std::string& island);
    bool trigger(const std::string& event, const std::string& island, bool save = false, bool makeCurrent = true);
    bool remove(const std::string& event, const std::string& island, bool refresh = true);
    bool check(std::string_view event, std::string_view island) const;
    std::vector<std::string> getEvents(std::string_view island) const; // In the order in which they were stored.
    void reset();                                                      // Resets every island.
    void reset(const std::string& island);

    void createEventGroups(const Xml& file, const std::string& island);
    void checkEventGroups(const std::string& island);

private:
    struct Groups : Object {
        Map<EventGroupData> byEvent;
    };
    class Evaluation;
    bool pass(const std::string& event, const std::string& island);
    bool settle(const Groups&, const std::string& island, std::vector<std::string>& removed);
    void announceAll(const std::string& island, const std::string& removedEvent);
    void announce(const std::string& event, bool makeCurrent, const std::string& removedEvent = "");
    void dispatch(const std::string& event, bool makeCurrent, const std::string& removedEvent);
    Ref<ProfileData> player() const;

    Map<Ref<Groups>> groups_;                      // by island
    std::vector<const EventGroupData*> triggered_; // The groups triggered during the current evaluation.
    int evaluationDepth_ = 0;                      // The nesting depth of evaluations.
    bool endless_ = false;                         // The evaluation did not converge and was abandoned.
};

} // namespace game
