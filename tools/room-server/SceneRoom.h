#pragma once
#include "room-server/Session.h"

#include <vector>

namespace rooms {

// The room of one scene. It gathers its players' updates into states, and relays their actions.
class SceneRoom {
public:
    SceneRoom(int32_t id, std::string name, int32_t period);

    const int32_t id;
    const std::string name;

    void add(Session& session, bool observer); // The others do not learn of an observer.
    void remove(Session& session);
    [[nodiscard]] bool empty() const { return members_.empty(); }

    void takeUpdate(const Session& sender, const KeyedObject& update);
    void relay(const Session& sender, KeyedObject action) const;
    void announceVariables(const Session& session) const;

    void sendStateIfDue();
    void sendFullState(const Session& session) const; // With the last movement of each player, however old.

private:
    struct Member {
        Session* session;
        bool observer;
        KeyedObject latest = {};                              // The player's last movement and last stamp.
        bool updated = false, moved = false, stopped = false; // Since the last state.
    };

    [[nodiscard]] int64_t clock() const;
    void broadcast(const KeyedObject& message) const;
    [[nodiscard]] KeyedObject clockMessage() const;

    const int32_t period_;
    const int64_t openedAt_;
    int64_t nextState_;
    std::vector<Member> members_;
};

} // namespace rooms
