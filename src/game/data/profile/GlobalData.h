#pragma once
#include "game/data/dlc/DLCContentData.h"
#include "game/data/dlc/DLCFileData.h"

namespace game {

// The saved data that belongs to the device rather than to a player.
class GlobalData : public Object {
public:
    Map<Ref<DLCContentData>> dlc;   // Island packages by id.
    Map<Ref<DLCFileData>> dlcFiles; // Their zip files by file id.
    Value::List appVersions;
    std::string lastLogin; // The login of the player who played last.
};
void describe(ClassOf<GlobalData>&);

} // namespace game
