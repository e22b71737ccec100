/*
 * Registers GlobalData as a record with its fields by name; a new member takes part only if it is
 * listed here too.
 */
#include "game/data/profile/GlobalData.h"

namespace game {

void describe(ClassOf<GlobalData>& c) {
    c.named("game.data.profile.GlobalData").kind(Kind::Record).storedAs("game.data.profile.GlobalData");
    c.field("dlc", &GlobalData::dlc).field("dlcFiles", &GlobalData::dlcFiles);
    c.field("appVersions", &GlobalData::appVersions).field("lastLogin", &GlobalData::lastLogin);
}

} // namespace game
