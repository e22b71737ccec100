#include "platform/display/drawing.h"
#include "platform/display/shape.h"
#include "platform/input/printjob.h"

#include <cstdlib>
#include <doctest/doctest.h>
#include <filesystem>
#include <fstream>
#include <iterator>

using namespace platform;

TEST_CASE("a printed page lies among the documents, beside those of before") {
    const std::string folder = std::filesystem::temp_directory_path() / "islands-prints";
    std::filesystem::remove_all(folder);
    setenv("XDG_DOCUMENTS_DIR", folder.c_str(), 1);
    const auto poster = make<Shape>(Drawing().beginFill(0xFF0000).rectangle(0, 0, 10, 10).art());
    for (int copy = 0; copy < 2; ++copy) {
        PrintJob job("Poster");
        REQUIRE(job.start());
        CHECK_FALSE(job.send()); // there is no page yet
        CHECK(job.addPage(*poster, {0, 0, 20, 20}));
        CHECK(job.send());
    }
    for (const char* name : {"/Poster.pdf", "/Poster 2.pdf"}) {
        std::ifstream in(folder + name, std::ios::binary);
        const std::string file(std::istreambuf_iterator<char>(in), {});
        CHECK(file.starts_with("%PDF-"));
        CHECK(file.ends_with("%%EOF\n"));
    }
    unsetenv("XDG_DOCUMENTS_DIR");
    std::filesystem::remove_all(folder);
}
