#include "check-content/recordings.h"

#include "engine/util/StringUtil.h"
#include "platform/data/ascii.h"

#include <fmt/format.h>
#include <fstream>

namespace check {

std::string recordingFault(const Content& content, std::string_view language, const std::string& url,
                           const std::string& text) {
    const std::string path = fmt::format("sound/speech/{}/{}", language, url);
    if (!content.has(path)) return path + " is missing; run tools/speech/speak";

    std::string head(text.size() + 32, '\0');
    std::ifstream(content.sources() / path, std::ios::binary).read(head.data(), std::ssize(head));
    const bool outdated = !text.empty() && head.starts_with("ID3") && head.find('\3' + text + "TPE1") == head.npos;
    return outdated ? path + " speaks another text; run tools/speech/speak" : "";
}

void examineSpeechLists(Content& content) {
    for (const std::string& list : content.files()) {
        if (!list.starts_with("speech/")) continue;
        struct Row {
            int line;
            std::string text;
        };
        std::map<std::string, Row> rows;
        std::ifstream in(content.sources() / list);
        int number = 0;
        for (std::string line; ++number, std::getline(in, line);)
            if (const auto cells = engine::StringUtil::split(line, '|'); cells.size() >= 3 && !line.starts_with('#'))
                rows[std::string(platform::trimmed(cells[0]))] = {number, std::string(platform::trimmed(cells[2]))};

        for (const auto& [url, american] : rows) {
            if (url.starts_with("br:")) continue;
            const auto british = rows.find("br:" + url);
            for (const auto& [language, row] :
                 {std::pair{"en", american}, {"br", british != rows.end() ? british->second : american}})
                if (const std::string fault = recordingFault(content, language, url, row.text); !fault.empty())
                    content.fault(list, row.line, fault);
        }
    }
}

} // namespace check
