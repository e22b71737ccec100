#pragma once
#include "game/scenes/film/shared/StarTrailer.h"

namespace game::film {

// Zarava's trailer, where all cups are for the best Zarava.
class TrailerZarava : public StarTrailer {};

} // namespace game::film
