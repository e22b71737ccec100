#pragma once
#include <optional>
#include <string>
#include <vector>

namespace devtools {

// The text of a script, split into the parts that one process plays.
struct ScriptFile {
    struct Line {
        int number;
        std::string text;
        std::string file = {}; // The script itself, or a file that it includes.
    };
    using Session = std::vector<Line>; // The lines between two restarts.

    static std::optional<ScriptFile> read(const std::string& path); // Returns nothing if a file can't be read.

    std::string path;
    std::vector<std::string> options; // The command-line options from its "# options:" line.
    std::vector<Session> sessions;    // There is at least one.

private:
    bool append(const std::string& source, int depth);
};

} // namespace devtools
