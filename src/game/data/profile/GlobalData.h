#pragma once
#include "game/data/dlc/DLCContentData.h"
#include "game/data/dlc/DLCFileData.h"

namespace game {

// What the device knows besides its players.
class GlobalData : public Object {
public:
    Map<Ref<DLCContentData>> dlc;   // island packages by id
    Map<Ref<DLCFileData>> dlcFiles; // their zips by file id
    Value::List appVersions;
    std::string lastLogin; // of the player who played last
};
void describe(ClassOf<GlobalData>&);

} // namespace game
