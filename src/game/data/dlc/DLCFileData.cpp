/*
 * Names the stored fields of a zip's record, its checksum and its installed flag.
 */
#include "game/data/dlc/DLCFileData.h"

namespace game {

void describe(ClassOf<DLCFileData>& c) {
    c.named("game.data.dlc.DLCFileData").kind(Kind::Record).storedAs("game.data.dlc.DLCFileData");
    c.field("checkSum", &DLCFileData::checkSum).field("installed", &DLCFileData::installed);
}

} // namespace game
