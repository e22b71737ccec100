#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

#include <optional>

namespace engine {
class Group;
}
namespace platform {
class Container;
}

namespace game::TalkingEntityUtils {

// Returns a speaker without a body, for a narrator or a figure that is drawn into a popup's art. It has the lines of
// the id, and its balloons go into the container. A second call with the same id moves the same speaker.
Ref<Entity> createTalkingEntity(Group&, Container*, std::optional<Point> position = {}, const std::string& id = "");

// Lets everybody else fall silent, since two who talk at once are hard to follow. Returns false, and changes nothing,
// if somebody must finish first.
bool interruptOthers(const Entity& speaker);
// Returns whether anybody near the player is saying a line or about to, or a question is open.
bool somebodySpeaks(const Group&);
// Returns whether the player is on his way to somebody who will speak to him.
bool somebodyIsApproached(const Group&);

} // namespace game::TalkingEntityUtils
