/*
 * Reads whole clip files: the same clip plain and in two kinds of compression, then cut short,
 * damaged or built to ask for too much. Good files go through readWell(), and bad ones through
 * whyRefused(), which returns the reader's reason. The packing helpers start from a plain file, so
 * every variant has the same content to compare.
 */
#include "reading.h"

#include <lzma.h>

using namespace platform;

namespace {
std::string whyRefused(const File& file) {
    std::string error;
    CHECK(!readClip(file, error));
    return error;
}

File packed(File plain) {
    // Packed before the resize below, which cuts these bytes off. The first 8 bytes stay unpacked,
    // so the file must have at least that many.
    const std::string rest = deflated({reinterpret_cast<const char*>(plain.data()) + 8, plain.size() - 8});
    plain.resize(8);
    plain[0] = 'C';
    plain.insert(plain.end(), rest.begin(), rest.end());
    return plain;
}

File packedHarder(File plain) {
    // The extra 1000 bytes leave room for data that grows when packed, so that a single
    // lzma_code() call can reach the end of the stream.
    File out(plain.size() + 1000);
    std::copy_n(plain.begin(), 8, out.begin());
    out[0] = 'Z';
    lzma_options_lzma options;
    lzma_lzma_preset(&options, 6);
    lzma_stream stream = LZMA_STREAM_INIT;
    REQUIRE(lzma_alone_encoder(&stream, &options) == LZMA_OK);
    // The LZMA header of 13 bytes goes where the packed length and the properties belong.
    File own(out.size());
    stream.next_in = plain.data() + 8, stream.avail_in = plain.size() - 8;
    stream.next_out = own.data(), stream.avail_out = own.size();
    REQUIRE(lzma_code(&stream, LZMA_FINISH) == LZMA_STREAM_END);
    const size_t size = own.size() - stream.avail_out - 13;
    lzma_end(&stream);
    // Lowest byte first: a size of 0x1234 is stored as 34 12 00 00.
    for (int i = 0; i < 4; ++i) out[8 + i] = static_cast<uint8_t>(size >> 8 * i);
    // Of the 13 header bytes only the 5 with the properties are kept. The other 8 hold the
    // unpacked length and are left out, so the data starts at 8 + 4 + 5 = 17.
    std::copy_n(own.begin(), 5, out.begin() + 12);
    std::copy_n(own.begin() + 13, size, out.begin() + 17);
    out.resize(17 + size);
    return out;
}
} // namespace

TEST_CASE("all three kinds of compression give the same clip") {
    BitWriter background;
    background.u8(0x12), background.u8(0x34), background.u8(0x56);
    const File plain = clipFile(tag(Tag::Background, background) + squareShape(1) +
                                place({.depth = 1, .character = 1}) + showFrame + endTag);
    for (const File& file : {plain, packed(plain), packedHarder(plain)}) {
        const SharedClip clip = readWell(file);
        CHECK(clip->box == Rectangle{0, 0, 100, 50});
        CHECK(clip->frameRate == 32);
        CHECK((clip->hasBackground && clip->background == 0x123456));
        CHECK(childrenOf(rootOf(clip), 1).size() == 1);

        // Cuts the file to nothing, inside its first 8 bytes, early, in the middle and just before
        // the end.
        for (size_t length : {size_t{0}, size_t{7}, size_t{30}, file.size() / 2, file.size() - 8}) {
            CAPTURE(length);
            CHECK(!whyRefused(File(file.begin(), file.begin() + length)).empty());
        }
    }
    File damaged = packed(plain);
    damaged[damaged.size() - 10] ^= 1;
    CHECK(whyRefused(damaged) == "its packed data is damaged");
}

TEST_CASE("hostile files are refused with their reason") {
    const auto holding = [](int id, int what) {
        return sprite(id, place({.depth = 1, .character = what}) + showFrame);
    };
    const std::string shown = place({.depth = 1, .character = 1}) + showFrame + endTag;

    std::string nested, doubled = squareShape(1000);
    // A chain of 899 sprites, each holding the next one.
    for (int id = 1; id < 900; ++id) nested += holding(id, id + 1);
    // Each sprite shows the next one twice, so 39 levels stand for 2^39 squares, about 550
    // billion, although the nesting itself is not too deep.
    for (int id = 1; id < 40; ++id)
        doubled += sprite(id, place({.depth = 1, .character = id == 39 ? 1000 : id + 1}) +
                                  place({.depth = 2, .character = id == 39 ? 1000 : id + 1}) + showFrame);

    // Thousands of children, and a change in each of thousands of frames.
    std::string crowded = squareShape(1);
    for (int depth = 1; depth < 30000; ++depth) crowded += place({.depth = depth, .character = 1});
    // Frames without a change share one list of children, so each frame changes something to need
    // a list of its own. That would make about 30,000 times 30,000 entries.
    for (int frame = 0; frame < 30000; ++frame) crowded += place({.depth = 1, .changes = true}) + showFrame;

    BitWriter picture = words({1}), fill = words({2});
    picture.u8(5), picture.u16(65535), picture.u16(65535), picture.raw("x");
    // A shape filled with picture 1, to check that the size is also refused when the picture is
    // used only through a fill.
    fill.box({}), fill.u8(1), fill.u8(0x41), fill.u16(1);

    File endless = clipFile("");
    // Bytes 4 to 7 hold the file's length.
    endless[4] = endless[5] = endless[6] = endless[7] = 0xFF;

    struct {
        File file;
        const char* reason;
    } cases[] = {
        {clipFile(holding(1, 1) + shown), "its part 1 holds itself"},
        {clipFile(holding(1, 2) + holding(2, 1) + shown), "its part 1 holds itself"},
        {clipFile(nested + shown), "its parts are nested too deeply"},
        {clipFile(doubled + shown), "it shows too many objects at once"},
        {clipFile(crowded + endTag), "it needs too much memory"},
        {clipFile(tag(Tag::Lossless2, picture) + shown), "a picture has a size that is refused"},
        {clipFile(tag(Tag::Lossless2, picture) + tag(Tag::Shape3, fill) + place({.depth = 1, .character = 2}) +
                  showFrame + endTag),
         "a picture has a size that is refused"},
        {endless, "its length is wrong"},
        {File(1000, 'x'), "it is no clip"},
    };
    for (const auto& [file, reason] : cases) CHECK(whyRefused(file) == reason);
}
