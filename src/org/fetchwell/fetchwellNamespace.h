#pragma once

namespace platform {}

// Loaders read without qualifiers of the layers below.
namespace fetchwell {
using namespace platform;
}
