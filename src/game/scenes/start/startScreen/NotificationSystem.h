/*
 * Pairs a Notification with the Display it is shown on. The system sets the text when a pair is
 * added, and then times and fades it on updates.
 */
#pragma once
#include "engine/components/Display.h"
#include "game/scenes/start/startScreen/Notification.h"
#include "vessa/GameSystem.h"

namespace game::start {

struct NotificationNode : Node {
    Slot<Notification> notification;
    Slot<Display> display;
};

class NotificationSystem : public GameSystem<NotificationNode> {
public:
    NotificationSystem() : GameSystem(SystemPriorities::update) {}

private:
    void nodeAdded(NotificationNode& node) override;
    void updateNode(NotificationNode& node, double time) override;
};

} // namespace game::start
