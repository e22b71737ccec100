#pragma once

namespace engine {

// The basic components that data may name, and whose fields tweens may move.
void enterComponents();

} // namespace engine
