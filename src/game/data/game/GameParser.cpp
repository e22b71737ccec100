/*
 * Reads the island lists and the starting scenes into a GameData, with the scenes kept as plain
 * strings.
 */
#include "game/data/game/GameParser.h"

#include "app/AppConfig.h"
#include "engine/util/DataUtils.h"

namespace game::GameParser {

using namespace DataUtils;

Ref<GameData> parse(const Xml& file) {
    auto game = make<GameData>();
    game->islands = getArray(file.child("islands"));
    // Development islands follow the regular ones in the same list, and production leaves them
    // out.
    if (!AppConfig::production)
        for (const std::string& island : getArray(file.child("developmentIslands"))) game->islands.push_back(island);
    game->firstScene = getString(file.child("firstScene"));
    game->defaultScene = getString(file.child("defaultScene"));
    game->overrideScene = getString(file.child("overrideScene"));
    return game;
}

} // namespace game::GameParser
