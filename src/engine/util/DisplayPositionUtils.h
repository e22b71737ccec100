#pragma once
// Positions objects at one of the DisplayPositions of an area whose origin is (0, 0), such as the viewport, and scales
// them to it:
//
//     DisplayPositionUtils::position(close, DisplayPositions::TOP_RIGHT, viewport, {50, 50});

#include "engine/util/DisplayPositions.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Entity.h"

namespace engine::DisplayPositionUtils {

// Margins point inward from the named sides and are ignored on a centred axis. The offset is added last. An unknown
// position name moves nothing.
void position(DisplayObject*, std::string_view place, Point area, Point margins = {}, Point offset = {});
void positionAbsolute(DisplayObject*, std::string_view place, Point area, Point margins = {}, Point offset = {});
// Returns (0, 0) for an unknown name.
Point getPosition(std::string_view place, Point area, Point margins = {}, Point offset = {});
// Aligns the entity's Edge, or else the bounds of its art. `anchor` is where the entity's origin lies in that box.
void positionEntity(Entity*, std::string_view place, Point area, Point offset = {},
                    std::string_view anchor = DisplayPositions::CENTER);

void fitToDimensions(DisplayObject*, Point area, bool center = false); // Scales uniformly to fit inside the area.
void fillDimensions(DisplayObject*, Point area);                       // Scales uniformly to cover the area.
void fitToSingleDimension(DisplayObject*, double size, bool byWidth = true);
// Scales art that was drawn for the design size.
void fitToStage(DisplayObject*, Point design, Point stage, bool center = false);

void centerWithinDimensions(DisplayObject*, Point area);             // For art whose origin is its top left corner.
void centerWithinDimensions(DisplayObject*, Point area, Point size); // Uses the given size in place of the object's.
// Centres the visible bounds.
void centerWithinArea(DisplayObject*, Point area, const DisplayObject* reference = nullptr);

} // namespace engine::DisplayPositionUtils
