#pragma once

namespace engine {

// Registers the basic components, so that data files can name them and tweens can animate their fields.
void registerComponents();

} // namespace engine
