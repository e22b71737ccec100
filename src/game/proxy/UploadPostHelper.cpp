/*
 * Puts a whole upload into one string: a text part for each field, then the file's bytes, then a
 * closing text part and the final boundary, all divided by the one text that `getBoundary`
 * returns.
 */
#include "game/proxy/UploadPostHelper.h"

#include "platform/base/random.h"

namespace game::UploadPostHelper {

namespace {
// Quotes a name as web browsers do, so that it can't end its header.
std::string quotedName(std::string_view name) {
    std::string text = "\"";
    // A file called a"b is written as "a%22b".
    for (const char c : name) text += c == '"' ? "%22" : c == '\r' ? "%0D" : c == '\n' ? "%0A" : std::string(1, c);
    return text + '"';
}

std::string partHeader(std::string_view name) {
    return "--" + getBoundary() + "\r\nContent-Disposition: form-data; name=" + quotedName(name);
}

std::string textPart(std::string_view name, const std::string& text) {
    return partHeader(name) + "\r\n\r\n" + text + "\r\n";
}
} // namespace

const std::string& getBoundary() {
    // Filled by the first call only. Every part and the last line must carry the same text, so
    // later calls return it unchanged.
    static std::string boundary;
    while (boundary.size() < 32) boundary += static_cast<char>('a' + static_cast<int>(randomUnit() * 25));
    return boundary;
}

std::string getPostData(const std::string& fileName, std::string_view bytes, ValueMap fields) {
    // `fields` is a copy, so the caller's map stays as it was; a "Filename" of its own is
    // replaced.
    fields["Filename"] = fileName;
    std::string body;
    for (const auto& [name, value] : fields) body += textPart(name, value.text());
    // `partHeader` leaves its line open, so the file name can still join it.
    body += partHeader("Filedata") + "; filename=" + quotedName(fileName) +
            "\r\nContent-Type: application/octet-stream\r\n\r\n";
    body += bytes;
    return body + "\r\n\r\n" + textPart("Upload", "Submit Query") + "--" + getBoundary() + "--";
}

} // namespace game::UploadPostHelper
