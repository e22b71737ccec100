/*
 * Enters six components with the names and fields from their describe functions, which are
 * declared here because they are defined in other sources. registerComponents covers these and
 * five more.
 */
#include "engine/components/named.h"

#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "platform/data/classes.h"

namespace engine {

void describe(ClassOf<Display>&);
void describe(ClassOf<Motion>&);
void describe(ClassOf<Spatial>&);
void describe(ClassOf<SpatialLayer>&);
void describe(ClassOf<SpatialOffset>&);
void describe(ClassOf<SpatialAddition>&);

void enterComponents() { enter<Spatial, SpatialLayer, SpatialOffset, SpatialAddition, Motion, Display>(); }

} // namespace engine
