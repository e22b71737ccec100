// The picture dictionaries.

#include "check-content/checks.h"

namespace check {
namespace {

const Format dictionaries{"data/dictionary/*/*.xml", anything()};

} // namespace
} // namespace check
