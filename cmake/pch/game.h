#include "standard.h"

#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/group/DisplayGroup.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"
#include "vessa/GameSystem.h"
