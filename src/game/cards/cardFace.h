#pragma once
// The still layers of a card: its art and its texts.

#include "game/cards/CardItem.h"

namespace engine {
class ShellApi;
}

namespace game {

// Returns the file of a layer, below the assets, or "" if the layer has none or its condition does not hold.
std::string cardLayerPath(const CardItem&, const AssetData& layer);

// Fills the card's `bitmapHolder` from art that is in the file cache, and sets its bounds from its back.
void buildCardFace(CardItem&, const ShellApi&);

} // namespace game
