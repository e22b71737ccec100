/*
 * Describes `BundleData` to the class registry as a stored record with one field.
 */
#include "game/data/bundles/BundleData.h"

namespace game {

void describe(ClassOf<BundleData>& c) {
    c.named("game.data.bundles.BundleData").kind(Kind::Record).storedAs("game.data.bundles.BundleData");
    c.field("id", &BundleData::id);
}

} // namespace game
