/*
 * Checks the recordings that the speech lists name: that each exists in both languages, and that
 * its tag holds the text now in the list. A list is read whole before its rows are checked,
 * because a "br:" row changes what another row expects.
 */
#include "check-content/recordings.h"

#include "engine/util/StringUtil.h"
#include "platform/data/ascii.h"

#include <fmt/format.h>
#include <fstream>

namespace check {

std::string speechPath(std::string_view language, const std::string& url) {
    return fmt::format("sound/speech/{}/{}", language, url);
}

std::string recordingFault(const Content& content, std::string_view language, const std::string& url,
                           const std::string& text) {
    const std::string path = speechPath(language, url);
    if (!content.has(path)) return path + " is missing; run tools/speech/speak";

    // The tag header, frame header, encoding byte and "TPE1" take 10 + 10 + 1 + 4 = 25 bytes
    // beside the text, so 32 are enough. The byte 3 marks UTF-8, and "TPE1" starts the next frame,
    // so "Hi" does not match a recording of "Hi there".
    std::string head(text.size() + 32, '\0');
    std::ifstream(content.sources() / path, std::ios::binary).read(head.data(), std::ssize(head));
    const bool outdated = !text.empty() && head.starts_with("ID3") && head.find('\3' + text + "TPE1") == head.npos;
    return outdated ? path + " speaks another text; run tools/speech/speak" : "";
}

bool isVoice(const Content& content, std::string_view name) {
    std::ifstream in(content.sources() / "voices.txt");
    for (std::string line; std::getline(in, line);)
        if (!line.starts_with('#') && platform::trimmed(line.substr(0, line.find('|'))) == name) return true;
    return false;
}

void examineSpeechLists(Content& content) {
    for (const std::string& list : content.files()) {
        if (!list.starts_with("speech/")) continue;
        struct Row {
            int line;
            std::string voice, text;
        };
        // Keyed by URL, so of two rows with the same one the later counts.
        std::map<std::string, Row> rows;
        std::ifstream in(content.sources() / list);
        int number = 0;
        // The number goes up before the reading, so lines count from 1, skipped ones included.
        for (std::string line; ++number, std::getline(in, line);)
            if (const auto cells = engine::StringUtil::split(line, '|'); cells.size() >= 3 && !line.starts_with('#'))
                rows[std::string(platform::trimmed(cells[0]))] = {number, std::string(platform::trimmed(cells[1])),
                                                                  std::string(platform::trimmed(cells[2]))};

        for (const auto& [url, row] : rows) {
            if (!isVoice(content, row.voice))
                content.fault(list, row.line, fmt::format("no voice is called \"{}\"", row.voice));
            if (url.starts_with("br:")) {
                if (!rows.contains(url.substr(3))) content.fault(list, row.line, url + " replaces no line");
                continue;
            }
            // Without a "br:" row, the British recording must speak the same text as the English
            // one.
            const auto british = rows.find("br:" + url);
            for (const auto& [language, spoken] :
                 {std::pair{"en", row}, {"br", british != rows.end() ? british->second : row}})
                if (const std::string fault = recordingFault(content, language, url, spoken.text); !fault.empty())
                    content.fault(list, spoken.line, fault);
        }
    }
}

} // namespace check
