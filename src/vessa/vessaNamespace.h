#pragma once

namespace platform {}

// Lets the core use the platform's names unqualified.
namespace vessa {
using namespace platform;
}
