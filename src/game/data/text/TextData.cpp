#include "game/data/text/TextData.h"

#include "engine/util/DataUtils.h"

namespace game {

TextData::TextData(const Xml& text)
    : id(text.attribute("id")),
      value(text.child("value").text()),
      styleFamily(DataUtils::getString(text.child("styleFamily"))),
      styleId(DataUtils::getString(text.child("styleId"))),
      size(text.child("size") ? DataUtils::getNumber(text.child("size")) : 0),
      width(DataUtils::getNumber(text.child("width"))),
      height(DataUtils::getNumber(text.child("height"))),
      xPos(DataUtils::getNumber(text.child("x"))),
      yPos(DataUtils::getNumber(text.child("y"))),
      textColor(DataUtils::getUint(text.child("textColor"))) {
    if (const Xml effect = text.child("effect")) effectData.parse(effect);
    if (const Xml condition = text.child("conditional")) conditional.emplace(condition);
}

} // namespace game
