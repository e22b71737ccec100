#include "devtools/script/ScriptFile.h"

#include "platform/data/ascii.h"

#include <fstream>
#include <sstream>

namespace devtools {

std::optional<ScriptFile> ScriptFile::read(const std::string& path) {
    constexpr std::string_view optionsHeader = "# options:";
    ScriptFile file{.path = path, .options = {}, .sessions = {{}}};
    std::ifstream stream(path);
    int number = 0;
    for (std::string line; std::getline(stream, line);) {
        ++number;
        const std::string_view code = platform::trimmed(std::string_view(line).substr(0, line.find('#')));
        if (line.starts_with(optionsHeader)) {
            std::istringstream words(line.substr(optionsHeader.size()));
            for (std::string word; words >> word;) file.options.push_back(word);
        } else if (code == "restart") file.sessions.emplace_back();
        else if (!code.empty()) file.sessions.back().push_back({number, line});
    }
    if (!stream.eof()) return std::nullopt;
    return file;
}

} // namespace devtools
