/*
 * Prints one page twice under the same title into a documents directory that points at a test
 * disk, then reads both PDF files back by name and checks how they begin and end.
 */
#include "platform/display/Drawing.h"
#include "platform/display/Shape.h"
#include "platform/input/PrintJob.h"
#include "support/disk.h"

#include <cstdlib>
#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("a printed page lies among the documents, beside those of before") {
    const Disk disk;
    setenv("XDG_DOCUMENTS_DIR", disk.user.c_str(), 1);
    const auto poster = make<Shape>(Drawing().beginFill(0xFF0000).rectangle(0, 0, 10, 10).art());
    // Round two finds "Poster.pdf" taken, so its file becomes "Poster 2.pdf".
    for (int copy = 0; copy < 2; ++copy) {
        PrintJob job("Poster");
        REQUIRE(job.start());
        CHECK_FALSE(job.send()); // there is no page yet
        CHECK(job.addPage(*poster, {0, 0, 20, 20}));
        CHECK(job.send());
    }
    for (const char* name : {"Poster.pdf", "Poster 2.pdf"}) {
        const std::string file = Disk::get(disk.user / name);
        CHECK(file.starts_with("%PDF-"));
        CHECK(file.ends_with("%%EOF\n"));
    }
    unsetenv("XDG_DOCUMENTS_DIR");
}
