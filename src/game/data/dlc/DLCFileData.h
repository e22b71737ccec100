#pragma once
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <string>

namespace game {

// One zip of an island package.
class DLCFileData : public Object {
public:
    std::string checkSum; // The checksum of the version unpacked last.
    bool installed = false;
};
void describe(ClassOf<DLCFileData>&);

} // namespace game
