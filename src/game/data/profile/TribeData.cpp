/*
 * Registers TribeData as a record, derives the jersey's name on construction and formats a tribe
 * as text.
 */
#include "game/data/profile/TribeData.h"

#include <fmt/format.h>

namespace game {

void describe(ClassOf<TribeData>& c) {
    c.named("game.data.profile.TribeData").kind(Kind::Record).storedAs("game.data.profile.TribeData");
    c.field("index", &TribeData::index).field("id", &TribeData::id);
    c.field("name", &TribeData::name).field("jersey", &TribeData::jersey);
}

// Without a jersey the id is used: "fox" gives "zk_jersey_fox". The fallback reads this->id
// because the parameter has been moved from, so id must stay declared before jersey.
TribeData::TribeData(int index, std::string id, std::string name, std::string_view jersey)
    : index(index),
      id(std::move(id)),
      name(std::move(name)),
      jersey("zk_jersey_" + std::string(jersey.empty() ? this->id : jersey)) {}

std::string TribeData::toString() const {
    return fmt::format("[TribeData index={} id={} name={} jersey={}]", index, id, name, jersey);
}

} // namespace game
