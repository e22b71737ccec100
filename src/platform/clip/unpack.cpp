/*
 * Turns the bytes of a clip file into its version and a zero-padded, uncompressed buffer with a
 * reader over it. unpackClip checks the eight-byte header, then sends the rest through zlib, LZMA
 * or a plain copy, depending on the first three bytes. Both decompressors write into an Output,
 * which grows by doubling up to the wanted size. Damaged data throws MalformedClip, while data
 * that merely ends early can still come back with `complete` false.
 */
#include "platform/clip/unpack.h"

#include <algorithm>
#include <array>
#include <lzma.h>
#include <memory>
#include <zlib.h>

namespace platform {

namespace {
using Bytes = std::span<const uint8_t>;

constexpr size_t headerSize = 8;
constexpr size_t maxUncompressedSize = 128 << 20;

uint32_t numberAt(Bytes bytes, size_t at) {
    return bytes[at] | bytes[at + 1] << 8 | bytes[at + 2] << 16 | uint32_t{bytes[at + 3]} << 24;
}

// An output buffer that grows with the actual data, since a file may declare any length.
class Output {
public:
    // 100 packed bytes start with room for 1624, or for maxSize if that is less. The added 1024
    // keeps the size above zero for empty input, since doubling zero would never grow.
    Output(size_t packed, size_t maxSize) : maxSize_(maxSize) { resize(std::min(maxSize, packed * 6 + 1024)); }

    uint8_t* next() { return bytes_.data() + used_; }
    size_t room() const { return bytes_.size() - used_; }
    void wrote(size_t count) { used_ += count; }
    void grow() {
        if (!room()) resize(std::min(maxSize_, bytes_.size() * 2));
    }
    std::vector<uint8_t> finish(size_t padding) {
        // Cutting the unused tail first makes the second resize append zeros instead of keeping
        // whatever lay there.
        bytes_.resize(used_);
        bytes_.resize(used_ + padding);
        return std::move(bytes_);
    }

private:
    void resize(size_t size) {
        bytes_.reserve(size + BitReader::padding);
        bytes_.resize(size);
    }
    std::vector<uint8_t> bytes_;
    size_t used_ = 0, maxSize_;
};

// The file's header is followed by the compressed length, five bytes of LZMA properties and the data. liblzma expects
// the properties and the uncompressed length instead.
std::vector<uint8_t> unlzma(Bytes file, size_t length) {
    constexpr size_t sizes = 4, properties = 5;
    // The first test must come first: it keeps numberAt in bounds and the subtraction from
    // wrapping below zero.
    if (file.size() < sizes + properties || file.size() - sizes < numberAt(file, 0))
        throw MalformedClip{"it is cut off"};
    std::array<uint8_t, properties + 8> head{};
    std::copy_n(file.begin() + sizes, properties, head.begin());
    // The dictionary is capped at the output length, so a file cannot demand more memory than it fills.
    const size_t window = std::min<size_t>(numberAt(head, 1), std::max<size_t>(length, 4096));
    // Both numbers are written low byte first, so a length of 1000 gives E8 03 00 00. The upper
    // half of the eight-byte length stays zero, which is enough because unpackClip limits lengths
    // to 128 MiB.
    for (int i = 0; i < 4; ++i) {
        head[1 + i] = static_cast<uint8_t>(window >> 8 * i);
        head[properties + i] = static_cast<uint8_t>(length >> 8 * i);
    }

    lzma_stream stream = LZMA_STREAM_INIT;
    const std::unique_ptr<lzma_stream, void (*)(lzma_stream*)> ended(&stream, lzma_end);
    if (lzma_alone_decoder(&stream, UINT64_MAX) != LZMA_OK) throw MalformedClip{"there is no memory to unpack it"};
    const Bytes packed = file.subspan(sizes + properties);
    Output out(packed.size(), length);
    for (const Bytes part : {Bytes(head), packed}) {
        stream.next_in = part.data(), stream.avail_in = part.size();
        // Goes on without input while the output is full, because the decoder may still hold bytes
        // to deliver. LZMA_BUF_ERROR means that no progress is possible, so it ends this part and
        // keeps what was unpacked.
        for (lzma_ret result = LZMA_OK; result == LZMA_OK && (stream.avail_in || !stream.avail_out);) {
            out.grow();
            const size_t room = out.room();
            stream.next_out = out.next(), stream.avail_out = room;
            result = lzma_code(&stream, LZMA_RUN);
            out.wrote(room - stream.avail_out);
            if (result != LZMA_OK && result != LZMA_BUF_ERROR && result != LZMA_STREAM_END)
                throw MalformedClip{"its packed data is damaged"};
        }
    }
    return out.finish(BitReader::padding);
}
} // namespace

std::vector<uint8_t> inflateZlib(Bytes packed, size_t maxSize, size_t padding) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK) throw MalformedClip{"there is no memory to unpack it"};
    const std::unique_ptr<z_stream, int (*)(z_stream*)> ended(&stream, inflateEnd);
    stream.next_in = const_cast<uint8_t*>(packed.data()), stream.avail_in = static_cast<uInt>(packed.size());
    Output out(packed.size(), maxSize);
    for (;;) {
        out.grow();
        const size_t room = out.room();
        uint8_t beyond; // lets zlib reach the checksum once the output is full
        stream.next_out = room ? out.next() : &beyond;
        stream.avail_out = static_cast<uInt>(room ? room : 1);
        const int result = inflate(&stream, Z_NO_FLUSH);
        if (room) out.wrote(room - stream.avail_out);
        if (result == Z_BUF_ERROR) throw MalformedClip{"its packed data is cut off"};
        if (result != Z_OK && result != Z_STREAM_END) throw MalformedClip{"its packed data is damaged"};
        // With the output full, a byte landing in `beyond` shows that the stream is longer than
        // maxSize, and the surplus is dropped. Otherwise the stream has to reach its end, so a
        // missing checksum counts as cut off.
        if (result == Z_STREAM_END || (!room && !stream.avail_out)) return out.finish(padding);
    }
}

UnpackedClip unpackClip(Bytes file) {
    if (file.size() < headerSize) throw MalformedClip{"it is too short for a clip"};
    const std::string_view kind(reinterpret_cast<const char*>(file.data()), 3);
    const size_t length = numberAt(file, 4);
    if (kind != "FWS" && kind != "CWS" && kind != "ZWS") throw MalformedClip{"it is no clip"};
    if (length < headerSize || length > maxUncompressedSize) throw MalformedClip{"its length is wrong"};

    UnpackedClip clip;
    clip.version = file[3];
    // The declared length includes the header, so 1008 asks for 1000 bytes.
    const size_t wanted = length - headerSize;
    const Bytes rest = file.subspan(headerSize);
    if (kind == "CWS") clip.bytes = inflateZlib(rest, wanted, BitReader::padding);
    if (kind == "ZWS") clip.bytes = unlzma(rest, wanted);
    if (kind == "FWS") {
        clip.bytes.reserve(rest.size() + BitReader::padding);
        clip.bytes.assign(rest.begin(), rest.end());
        clip.bytes.resize(rest.size() + BitReader::padding);
    }
    // Must follow the last resize, since the reader points into the buffer. The padding is left
    // out of its size, so it doesn't count towards `complete`.
    clip.data = BitReader(clip.bytes.data(), clip.bytes.size() - BitReader::padding);
    clip.complete = clip.data.bytesLeft() >= wanted;
    return clip;
}

} // namespace platform
