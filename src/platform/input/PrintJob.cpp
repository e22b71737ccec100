/*
 * Renders part of an object to a bitmap, wraps it in a PDF held in memory and writes that to a
 * folder taken from the environment. The calls build on each other: start finds the folder,
 * addPage needs it, and send needs the finished document.
 */
#include "platform/input/PrintJob.h"

#include "platform/display/snapshot.h"
#include "platform/files/files.h"
#include "platform/paint/pdf.h"

#include <filesystem>
#include <fmt/format.h>

namespace platform {

namespace {
std::string documentsFolder() {
    const auto setting = [](const char* name) {
        const char* value = std::getenv(name);
        return std::string(value ? value : "");
    };
    const std::string chosen = setting("XDG_DOCUMENTS_DIR"), home = setting("HOME");
    return !chosen.empty() || home.empty() ? chosen : home + "/Documents";
}
} // namespace

bool PrintJob::start() {
    folder_ = documentsFolder();
    return !folder_.empty();
}

bool PrintJob::addPage(const DisplayObject& object, const Rectangle& part) {
    if (folder_.empty() || !document_.empty() || part.empty()) return false;
    // At 200 dots per inch, the page of 595 x 842 points becomes 1652 x 2338 pixels, rounded down.
    constexpr double dotsPerPoint = 200 / 72.0;
    const Point size = page() * dotsPerPoint;
    const auto paper = make<Surface>(int(size.x), int(size.y), false);
    // The part's corner is moved to the origin before scaling. Width and height scale separately,
    // so a part with other proportions than the page is stretched.
    drawInto(*paper, object,
             Matrix::scaled(paper->width() / part.width, paper->height() / part.height) *
                 Matrix::moved(-part.x, -part.y));
    document_ = pdfOf(*paper->pixels(), page());
    return true;
}

bool PrintJob::send() {
    if (document_.empty()) return false;
    std::string path = fmt::format("{}/{}.pdf", folder_, title_);
    // Existing files are kept: if Poster.pdf is there, the next names tried are "Poster 2.pdf" and
    // "Poster 3.pdf".
    for (int number = 2; std::filesystem::exists(path); ++number)
        path = fmt::format("{}/{} {}.pdf", folder_, title_, number);
    return writeNativeFile(path, {reinterpret_cast<const uint8_t*>(document_.data()), document_.size()}, Flush::No);
}

} // namespace platform
