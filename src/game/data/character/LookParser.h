#pragma once
#include "game/data/character/LookData.h"

namespace game::LookParser {

// Parses a character's `skin` element, which may also name body parts for non-human variants:
//
//     <skin> <gender>male</gender> <skinColor>0xfde6c6</skinColor> <hands>creature</hands> </skin>
LookData parseChar(const Xml& skin);

void parseAspects(const Xml&, LookData&); // Parses the aspects common to all looks.

} // namespace game::LookParser
