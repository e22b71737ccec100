#pragma once
#include "game/dialog/dialogRecords.h"
#include "platform/base/Done.h"

namespace engine {
class ShellApi;
}

namespace game {

// Carries out the action of a line. Returns what is still running, such as the flight of a card, if there is anything.
std::optional<Done> runDialogAction(ShellApi&, const DialogTriggerEvent&);

bool isDialogActionKind(std::string_view kind);

} // namespace game
