#pragma once
// Opens the layers below.

#include "devtools/devtoolsNamespace.h"

namespace app {
using namespace devtools;
}
