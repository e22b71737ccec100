#pragma once
#include "engine/ShellApi.h"
#include "game/gameNamespace.h"
#include "platform/files/Content.h"

namespace game {

std::string islandFile(const ShellApi&, const std::string& island, const char* name); // "data/scenes/ice/island.xml"
std::string languageFile(const ShellApi&, const std::string& island); // The island's texts in the player's language.

} // namespace game
