/*
 * Takes each text field through a cycle: visible, fading out, invisible, fading in. The state and
 * the waiting time are kept in the Notification, but the progress of a fade is the opacity of the
 * display object itself.
 */
#include "game/scenes/start/startScreen/NotificationSystem.h"

#include "platform/display/TextField.h"

namespace game::start {

namespace {

void showMessage(NotificationNode& node, size_t index) {
    Notification& notice = *node.notification;
    // An index past the end wraps to the first message: with three messages, 3 becomes 0. An empty
    // list also gives 0, and the next line then avoids reading from it.
    notice.index = index < notice.strings.size() ? index : 0;
    notice.string = notice.strings.empty() ? "" : notice.strings[notice.index];
    if (auto* field = node.display->object<TextField>()) field->setText(notice.string);
}

} // namespace

void NotificationSystem::nodeAdded(NotificationNode& node) { showMessage(node, node.notification->index); }

void NotificationSystem::updateNode(NotificationNode& node, double time) {
    Notification& notice = *node.notification;
    DisplayObject& field = *node.display->displayObject;
    const auto waitFor = [&](double seconds, Notification::State next) {
        notice.elapsedTime += time;
        if (notice.elapsedTime < seconds) return;
        notice.elapsedTime = 0;
        notice.state = next;
    };

    switch (notice.state) {
    case Notification::VISIBLE_STATE: return waitFor(notice.visibleTime, Notification::FADE_OUT_STATE);
    case Notification::INVISIBLE_STATE: return waitFor(notice.invisibleTime, Notification::FADE_IN_STATE);
    case Notification::FADE_IN_STATE:
        field.setAlpha(field.alpha() + notice.fadeInRate * time);
        if (field.alpha() >= 1) notice.state = Notification::VISIBLE_STATE;
        return;
    case Notification::FADE_OUT_STATE:
        field.setAlpha(field.alpha() - notice.fadeOutRate * time);
        if (field.alpha() > 0) return;
        // The text changes when the field has faded out completely, so the switch is not seen.
        showMessage(node, notice.index + 1);
        notice.state = Notification::INVISIBLE_STATE;
        return;
    }
}

} // namespace game::start
