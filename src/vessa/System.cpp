#include "vessa/System.h"

namespace vessa {

// Splits the timestep into its seconds and an owned copy of its link.
System::System(int priority, FixedTimestep step)
    : defaultPriority(priority), fixedTimestep(step.time), linkedUpdate(step.link) {}

} // namespace vessa
