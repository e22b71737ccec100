#pragma once
#include "platform/base/geometry.h"

#include <string>

namespace platform {

class DisplayObject;

// A page on paper. It is sent as a PDF file to the user's documents, from where every system prints.
//
//     PrintJob job("Poster");
//     if (job.start() && job.addPage(*poster, {0, 0, job.page().x, job.page().y})) job.send();
class PrintJob {
public:
    explicit PrintJob(std::string title) : title_(std::move(title)) {}

    bool start();                             // false: there is nowhere to print to
    Point page() const { return {595, 842}; } // its size in points, 72 to an inch
    bool landscape() const { return page().x > page().y; }

    // The part of the object that fills the page, in its own space. One page only.
    bool addPage(const DisplayObject&, const Rectangle& part);
    bool send(); // a failure is traced

private:
    std::string title_, folder_, document_;
};

} // namespace platform
