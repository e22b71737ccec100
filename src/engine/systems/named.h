#pragma once

namespace engine {

// The basic systems that data may name.
void enterSystems();

} // namespace engine
