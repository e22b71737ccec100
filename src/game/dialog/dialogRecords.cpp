/*
 * Creates and destroys lines where TextStyleData, which they refer to, is complete.
 */
#include "game/dialog/dialogRecords.h"

#include "game/data/text/TextStyleData.h"

namespace game {

DialogData::DialogData(std::string_view dialog, std::string_view type) : dialog(dialog), type(type) {}
DialogData::~DialogData() = default;

} // namespace game
