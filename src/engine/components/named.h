#pragma once

namespace engine {

// The components here that data may name, and whose fields tweens may move.
void enterComponents();

} // namespace engine
