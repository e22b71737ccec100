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

// What has happened on the islands. The active profile holds the events; this class changes them, works out those that
// follow from others (an island's event groups), and announces.
//
// To complete an event is to store it. To trigger it is to announce it, and to store it only if asked to.
class GameEventManager : public Manager {
public:
    // The event; whether to switch to what belongs to it; whether this is told to a newcomer only; and the event whose
    // removal is the reason. After a removal "default" and all that is stored are announced again, so a listener looks
    // at what is stored, not at what has just happened.
    Signal<const std::string&, bool, bool, const std::string&> eventTriggered;

    bool complete(const std::string& event, const std::string& island); // false when it is stored already
    bool trigger(const std::string& event, const std::string& island, bool save = false, bool makeCurrent = true);
    bool remove(const std::string& event, const std::string& island, bool refresh = true);
    bool check(std::string_view event, std::string_view island) const;
    std::vector<std::string> getEvents(std::string_view island) const; // in the order in which they were stored
    void reset();                                                      // on all islands
    void reset(const std::string& island);

    void createEventGroups(const Xml& file, const std::string& island);
    void checkEventGroups(const std::string& island);

private:
    struct Groups : Object {
        Map<EventGroupData> byEvent;
    };
    class Look;
    bool pass(const std::string& event, const std::string& island);
    bool settle(const Groups&, const std::string& island, std::vector<std::string>& removed);
    void announceAll(const std::string& island, const std::string& removedEvent);
    void announce(const std::string& event, bool makeCurrent, const std::string& removedEvent = "");
    void dispatch(const std::string& event, bool makeCurrent, const std::string& removedEvent);
    Ref<ProfileData> player() const;

    Map<Ref<Groups>> groups_;                      // by island
    std::vector<const EventGroupData*> triggered_; // during an evaluation
    int looks_ = 0;                                // evaluations within each other
    bool endless_ = false;                         // it was given up
};

} // namespace game
