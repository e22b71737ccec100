/*
 * Checks loads from files and over HTTP: which events they send, in which order, and what they
 * decode. Reader listens to a load and writes its events into one line, "open complete" for
 * instance, that the cases compare as a whole. It also lists the addresses in the order of their
 * answers, which shows whether loads overtake each other. Nothing arrives until the loop runs, so
 * the cases wait or run it themselves.
 */
#include "platform/files/Load.h"

#include "platform/base/workers.h"
#include "platform/display/Bitmap.h"
#include "platform/paint/png.h"
#include "platform/sound/Sound.h"
#include "support/disk.h"
#include "support/server.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
struct Reader : Object {
    std::string told;
    std::vector<std::string> ends; // addresses, in the order of their answers
    Content content;

    Ref<Load> start(Load::Kind kind, std::string address) {
        // The address is handed to the final listeners as well, since one reader serves many loads
        // and has to tell whose answer came. Listeners are added before the start, so that no
        // event is missed.
        auto load = make<Load>(kind, address);
        load->opened.add(this, [this] { told += "open "; });
        load->answered.add(this, [this](int status) { told += "status" + std::to_string(status) + " "; });
        load->complete.add(this, &Reader::complete, address);
        load->failed.add(this, &Reader::failed, address);
        load->start();
        return load;
    }
    void complete(const Content& made, std::string address) {
        content = made;
        told += "complete";
        ends.push_back(std::move(address));
    }
    void failed(std::string_view type, const std::string& text, std::string address) {
        CHECK_FALSE(text.empty());
        told += type;
        ends.push_back(std::move(address));
    }
    // Runs one load to its end and returns its events. The growing list of ends shows that it is
    // over; the line of events would not do, as "open " comes before the end. Nothing may be told
    // during start() itself.
    std::string toldOf(Load::Kind kind, std::string address) {
        told.clear();
        const size_t before = ends.size();
        start(kind, std::move(address));
        CHECK(told.empty());
        CHECK(waitUntil([&] { return ends.size() > before; }));
        return told;
    }
};
} // namespace

TEST_CASE("every kind of file is decoded, or fails with an error") {
    const Disk disk;
    std::filesystem::copy("tests/platform/sound/tone.mp3", disk.content / "tone.mp3");
    // The three bytes in front are the UTF-8 byte order mark. It must not appear in the text, nor
    // disturb the XML.
    Disk::put(disk.content / "scene.xml", "\xEF\xBB\xBF<scene id='street'/>");
    Disk::put(disk.content / "empty", "");
    Disk::put(disk.content / "broken.xml", "<scene>");
    writePng(disk.content / "dot.png", Pixels(3, 2, 0xFFFF0000));
    auto reader = make<Reader>();

    CHECK(reader->toldOf(Load::Raw, "app:/dot.png") == "open complete");
    CHECK(reader->content.bytes().size() == std::filesystem::file_size(disk.content / "dot.png"));
    CHECK(reader->toldOf(Load::Text, "app:/scene.xml") == "open complete");
    CHECK(reader->content.text() == "<scene id='street'/>");
    CHECK(reader->toldOf(Load::Element, "app:/scene.xml") == "open complete");
    CHECK(reader->content.xml().attribute("id") == "street");
    CHECK(reader->toldOf(Load::Picture, "app:/dot.png") == "open complete");
    CHECK(reader->content.picture()->surface()->width() == 3);
    CHECK(reader->toldOf(Load::Audio, "app:/tone.mp3") == "open complete");
    CHECK(reader->content.sound()->seconds() > 0);
    // An empty file is a complete answer, not a failure.
    CHECK(reader->toldOf(Load::Text, "app:/empty") == "open complete");

    // Malformed XML ends in "error", while undecodable pictures, art and sounds end in "ioError".
    // "open" shows that the file itself was found; a missing one fails without it.
    CHECK(reader->toldOf(Load::Element, "app:/broken.xml") == "open error");
    for (const auto kind : {Load::Picture, Load::Art, Load::Audio}) {
        CHECK(reader->toldOf(kind, "app:/scene.xml") == "open ioError");
        CHECK(reader->toldOf(kind, "app:/missing") == "ioError");
    }
    // A location that leads out of its folder, or has no scheme, looks to the listener just like a
    // missing file.
    CHECK(reader->toldOf(Load::Raw, "app:/../scene.xml") == "ioError");
    CHECK(reader->toldOf(Load::Raw, "scene.xml") == "ioError");
}

TEST_CASE("local loads complete in start order; a stopped one never calls back") {
    const Disk disk;
    writePng(disk.content / "0", Pixels(1000, 1000, 0xFFFF0000)); // The first is the slowest.
    auto reader = make<Reader>();
    std::vector<std::string> started;
    Ref<Load> stopped;
    for (int i = 0; i < 300; ++i) {
        const std::string name = std::to_string(i);
        // Multiples of 7 from 7 upwards get no file. These loads fail, and their failures have to
        // keep their place among the successes.
        if (i % 7) Disk::put(disk.content / name, name);
        auto load = reader->start(i == 0 ? Load::Picture : Load::Text, "app:/" + name);
        // 150 is not a multiple of 7, so its file exists and the load would have completed had it
        // not been stopped.
        if (i == 150) stopped = load;
        else started.push_back(load->address());
    }
    stopped->stop();
    CHECK(waitUntil([&] { return reader->ends.size() == started.size(); }));
    // This also shows that the stopped address is absent, since it was never put into the expected
    // list.
    CHECK(reader->ends == started);
}

TEST_CASE("a sound that is still being decoded does not hold up the files behind it") {
    const Disk disk;
    std::filesystem::copy("tests/platform/sound/tone.mp3", disk.content / "tone.mp3");
    Disk::put(disk.content / "text", "text");
    auto reader = make<Reader>();
    setDeterministicJobs(true); // The decoder's result is then queued behind the text's.
    reader->start(Load::Audio, "app:/tone.mp3");
    reader->start(Load::Text, "app:/text");
    Loop::runDue();
    // The switch is not bound to the objects of this case, so it has to be set back before others
    // run.
    setDeterministicJobs(false);
    CHECK(reader->ends == std::vector<std::string>{"app:/text", "app:/tone.mp3"});
}

TEST_CASE("loading a URL reports the HTTP status") {
    TestServer server([](const TestRequest& asked) {
        return asked.path == "/missing" ? TestResponse{.status = 404} : TestResponse{.body = "<page/>"};
    });
    auto reader = make<Reader>();
    CHECK(reader->toldOf(Load::Element, server.address("/x.xml")) == "open status200 complete");
    CHECK(reader->content.xml().name() == "page");
    // The server did answer, so open and status are told first, and the status then turns the load
    // into a failure.
    CHECK(reader->toldOf(Load::Element, server.address("/missing")) == "open status404 ioError");
    // Without a connection there is no "open", and the status is 0.
    CHECK(reader->toldOf(Load::Text, "http://127.0.0.1:1/") == "status0 ioError");
}
