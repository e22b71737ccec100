#pragma once
#include "check-content/contentFiles.h"

namespace check {

// Checks the "*.lookups" files among the sources, which declare what code looks up by name. content/README.md
// describes their syntax.
void examineDeclarations(Content& content);

} // namespace check
