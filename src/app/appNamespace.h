#pragma once
// Imports the namespaces of the layers below.

#include "devtools/devtoolsNamespace.h"

namespace app {
using namespace devtools;
}
