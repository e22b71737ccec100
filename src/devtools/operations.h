#pragma once
#include "devtools/devtoolsNamespace.h"

namespace devtools {

// What the console can call by name: operations of the shell, of its managers, and of every scene.
void registerOperations();

} // namespace devtools
