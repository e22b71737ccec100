#pragma once
// Puts things at one of the DisplayPositions of an area that begins at (0, 0), such as the viewport, and fits them into
// it:
//
//     DisplayPositionUtils::position(close, DisplayPositions::TOP_RIGHT, viewport, {50, 50});

#include "engine/util/DisplayPositions.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Entity.h"

namespace engine::DisplayPositionUtils {

// Margins lead inward from the named sides and don't count on an axis where the place is the middle. The offset is
// added in the end. Another name moves nothing.
void position(DisplayObject*, std::string_view place, Point area, Point margins = {}, Point offset = {}); // its box
void positionAbsolute(DisplayObject*, std::string_view place, Point area, Point margins = {}, Point offset = {});
Point getPosition(std::string_view place, Point area, Point margins = {}, Point offset = {}); // (0, 0) for another name
// Its Edge, or else the box of its art; `anchor` is where in that the entity's own position is.
void positionEntity(Entity*, std::string_view place, Point area, Point offset = {},
                    std::string_view anchor = DisplayPositions::CENTER);

void fitToDimensions(DisplayObject*, Point area, bool center = false); // all of it, evenly scaled
void fillDimensions(DisplayObject*, Point area);                       // all of the area
void fitToSingleDimension(DisplayObject*, double size, bool byWidth = true);
void fitToStage(DisplayObject*, Point design, Point stage, bool center = false); // art drawn for another size

void centerWithinDimensions(DisplayObject*, Point area);             // what begins at its origin
void centerWithinDimensions(DisplayObject*, Point area, Point size); // as if it were that large
void centerWithinArea(DisplayObject*, Point area, const DisplayObject* reference = nullptr); // by its visible box

} // namespace engine::DisplayPositionUtils
