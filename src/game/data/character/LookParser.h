#pragma once
#include "game/data/character/LookData.h"

namespace game::LookParser {

// A character's `skin` element. It may name body parts as well, for other bodies than the player's:
//
//     <skin> <gender>male</gender> <skinColor>0xfde6c6</skinColor> <hands>creature</hands> </skin>
LookData parseChar(const Xml& skin);

void parseAspects(const Xml&, LookData&); // those that any look has

} // namespace game::LookParser
