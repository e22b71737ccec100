#pragma once
// The two ways to run the game. Both return the program's exit code.

namespace devtools {
struct ScriptFile;
}

namespace app {

struct Options;

int playInWindow(const Options& options);
// Call it before any thread has started: each session that ends with `restart` runs in a forked process.
int playScript(const devtools::ScriptFile& script, Options options);

} // namespace app
