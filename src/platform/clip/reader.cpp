/*
 * Builds a clip definition from a file: it unpacks the data, reads the header, sets up the
 * ClipLibrary and then reads the root timeline with it. Failures inside read() are exceptions,
 * which readClip() turns into null and a message.
 */
#include "platform/clip/reader.h"

#include "platform/clip/ClipLibrary.h"
#include "platform/clip/timelines.h"
#include "platform/clip/unpack.h"

#include <new>

namespace platform {

namespace {
SharedClip read(std::span<const uint8_t> file) {
    const UnpackedClip unpacked = unpackClip(file);
    BitReader in = unpacked.data;
    auto clip = std::make_shared<ClipDefinition>();
    clip->box = in.rectangle();
    // The rate is 8.8 fixed point: 0x1880 is 24.5 frames per second.
    clip->frameRate = in.word() / 256.0;
    in.word(); // how many frames it claims
    in.align();

    ClipLibrary library(in);
    // Incomplete data is accepted as long as the library still reports its end.
    if (!library.ended() && !unpacked.complete) throw MalformedClip{"it is cut off"};
    if (const auto color = library.background()) clip->hasBackground = true, clip->background = *color;
    auto root = std::make_shared<CharacterDefinition>();
    root->symbol = library.symbolOf(0);
    root->content = readTimeline(in, library);
    clip->root = std::move(root);
    return clip;
}
} // namespace

SharedClip readClip(std::span<const uint8_t> file, std::string& error) {
    try {
        return read(file);
    } catch (const MalformedClip& damage) { error = damage.reason; } catch (const std::bad_alloc&) {
        error = "there is no memory for it";
    }
    return nullptr;
}

} // namespace platform
