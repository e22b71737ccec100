/*
 * Turns a script and the files it includes into one flat list of sessions. read begins with a
 * single empty session and append fills it line by line, calling itself at an include so that the
 * included lines land in that place. A restart in an included file splits the sessions too.
 */
#include "devtools/script/ScriptFile.h"

#include "platform/data/ascii.h"

#include <filesystem>
#include <fstream>
#include <sstream>

namespace devtools {

std::optional<ScriptFile> ScriptFile::read(const std::string& path) {
    ScriptFile file{.path = path, .options = {}, .sessions = {{}}};
    if (!file.append(path, 0)) return std::nullopt;
    return file;
}

bool ScriptFile::append(const std::string& source, int depth) {
    constexpr std::string_view optionsHeader = "# options:", include = "include ";
    constexpr int maxDepth = 8; // Stops a file that includes itself.
    std::ifstream stream(source);
    int number = 0;
    for (std::string line; std::getline(stream, line);) {
        ++number;
        const std::string_view code = platform::trimmed(std::string_view(line).substr(0, line.find('#')));
        if (line.starts_with(optionsHeader) && depth == 0) {
            std::istringstream words(line.substr(optionsHeader.size()));
            for (std::string word; words >> word;) options.push_back(word);
        } else if (code.starts_with(include)) {
            const auto included = std::filesystem::path(source).parent_path() / code.substr(include.size());
            if (depth == maxDepth || !append(included, depth + 1)) return false;
        } else if (code == "restart") sessions.emplace_back();
        else if (!code.empty()) sessions.back().push_back({number, line, source});
    }
    // A file that can't be opened fails without reaching its end, so this test covers it as well;
    // an empty file passes.
    return stream.eof();
}

} // namespace devtools
