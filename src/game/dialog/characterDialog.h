#pragma once
// Lets anything speak, and listens to its lines. Scenes use Character::say.

#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

namespace engine {
class Group;
}
namespace game {
class DialogData;
class DialogEntry;
} // namespace game

namespace game::CharUtils {

struct DialogOptions {
    std::string dialogId = {}; // Whose lines it gets; by default those of its own id.
    bool faceSpeaker = false;
    Point balloonPosition{0, 1}; // In widths and heights of its art.
    bool fromDialogGroup = true; // Otherwise it gets no lines.
};
// Lets any entity that has a display speak.
void assignDialog(const Ref<Entity>& entity, const DialogOptions& options = {});
// For an entity without a Dialog, these do nothing. The empty id stands for the current entry.
[[nodiscard]] Ref<DialogEntry> getDialog(const Ref<Entity>& character, std::string_view dialogId = "");
void sayDialog(const Ref<Entity>& character, std::string_view dialogId);
// Calls the handler once, when its next line has ended.
void dialogComplete(const Ref<Entity>& character, Callback<DialogData&> handler);
// Ends what somebody is saying, unless it is to set something off, which must still happen. A question that he has
// asked stands until it is answered.
void interrupt(const Entity& speaker);
// Whether he is saying a line that can't be interrupted.
bool mustFinish(const Entity& speaker);

} // namespace game::CharUtils

namespace game::EntityUtils {

// Removes the word balloons of one speaker, or of all, when the current update is over.
void removeAllWordBalloons(const Group* group, const Entity* owner = nullptr);

} // namespace game::EntityUtils

namespace game::SceneUtil {

// Returns the signal that is dispatched at the end of every line, or null if the scene has no dialog.
Signal<DialogData&>* getDialogComplete(const Group* group);

} // namespace game::SceneUtil
