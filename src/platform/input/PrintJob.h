#pragma once
#include "platform/base/geometry.h"

#include <string>

namespace platform {

class DisplayObject;

// Prints one page, by saving it as a PDF file in the user's documents folder.
//
//     PrintJob job("Poster");
//     if (job.start() && job.addPage(*poster, {0, 0, job.page().x, job.page().y})) job.send();
class PrintJob {
public:
    explicit PrintJob(std::string title) : title_(std::move(title)) {}

    bool start();                             // Returns false if there is no folder to save to.
    Point page() const { return {595, 842}; } // Returns the size in points (1/72 inch).
    bool landscape() const { return page().x > page().y; }

    // Fills the page with `part` of the object, given in the object's coordinates. Only one page is supported.
    bool addPage(const DisplayObject&, const Rectangle& part);
    bool send(); // Logs a failure and returns false.

private:
    std::string title_, folder_, document_;
};

} // namespace platform
