#pragma once
#include "check-content/contentFiles.h"

namespace check {

// Checks the names that the islands' scenes look up in their code, wherever they are written out as the first argument
// of one of the scenes' words: clip("train"), character("rita"), on("scare_zak", …). Names that are put together are
// declared in "*.lookups" files. `sources` is the folder of the game's code.
void examineCode(Content& content, const std::filesystem::path& sources);

} // namespace check
