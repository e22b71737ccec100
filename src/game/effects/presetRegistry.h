#pragma once

namespace game {

// Registers the emitter presets, so that hit data can name them.
void registerEmitterPresets();

} // namespace game
