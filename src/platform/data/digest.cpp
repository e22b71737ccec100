/*
 * Computes SHA-1 digests and base64 text. Both digest functions feed a stream to sha1Of, which
 * reads it in pieces, pads the end and passes each 64-byte block to addBlock, so a large file is
 * not held in memory whole.
 */
#include "platform/data/digest.h"

#include <array>
#include <bit>
#include <cstdint>
#include <fmt/format.h>
#include <fstream>
#include <sstream>

namespace platform {

namespace {
using State = std::array<uint32_t, 5>;

void addBlock(State& state, const char* block) { // FIPS 180-4, 6.1.2
    std::array<uint32_t, 80> w;
    for (size_t i = 0; i < 16; ++i) {
        w[i] = 0;
        // Words are big-endian. Without the cast a char of 0x80 or more could be sign-extended and
        // overwrite the bytes before it.
        for (size_t k = 0; k < 4; ++k) w[i] = w[i] << 8 | static_cast<uint8_t>(block[4 * i + k]);
    }
    for (size_t i = 16; i < 80; ++i) w[i] = std::rotl(w[i - 3] ^ w[i - 8] ^ w[i - 14] ^ w[i - 16], 1);

    auto [a, b, c, d, e] = state;
    for (size_t i = 0; i < 80; ++i) {
        const uint32_t mix = i < 20   ? ((b & c) | (~b & d)) + 0x5A827999
                             : i < 40 ? (b ^ c ^ d) + 0x6ED9EBA1
                             : i < 60 ? ((b & c) | (b & d) | (c & d)) + 0x8F1BBCDC
                                      : (b ^ c ^ d) + 0xCA62C1D6;
        const uint32_t next = std::rotl(a, 5) + mix + e + w[i];
        // The order matters: each variable takes its neighbour's old value before that is
        // overwritten.
        e = d, d = c, c = std::rotl(b, 30), b = a, a = next;
    }
    const State added = {a, b, c, d, e};
    for (size_t i = 0; i < 5; ++i) state[i] += added[i];
}

std::string sha1Of(std::istream& bytes) {
    constexpr size_t blockSize = 64, pieceSize = 1024 * blockSize;
    State state = {0x67452301, 0xEFCDAB89, 0x98BADCFE, 0x10325476, 0xC3D2E1F0};
    std::string piece;
    uint64_t total = 0;
    do {
        piece.resize(pieceSize);
        // A full read leaves the stream good, so input that ends exactly at a piece boundary gets
        // one more, empty read, which adds the padding.
        bytes.read(piece.data(), pieceSize);
        piece.resize(static_cast<size_t>(bytes.gcount()));
        total += piece.size();
        if (piece.size() < pieceSize) { // The last piece ends with padding and the length in bits.
            piece += '\x80';
            // Rounds up to whole blocks, less 8 bytes for the length. 3 bytes of data become 4,
            // then 56, then 64; 56 bytes become 57, then 120, then 128.
            piece.resize((piece.size() + 8 + blockSize - 1) / blockSize * blockSize - 8);
            for (int shift = 56; shift >= 0; shift -= 8) piece += static_cast<char>(total * 8 >> shift);
        }
        for (size_t at = 0; at < piece.size(); at += blockSize) addBlock(state, piece.data() + at);
    } while (bytes);
    return fmt::format("{:08x}", fmt::join(state, ""));
}
} // namespace

std::string sha1(std::string_view bytes) {
    std::istringstream stream{std::string(bytes)};
    return sha1Of(stream);
}

std::string sha1OfFile(const std::string& nativePath) {
    std::ifstream file(nativePath, std::ios::binary);
    return file ? sha1Of(file) : "";
}

std::string base64(std::string_view bytes) {
    constexpr char letters[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    for (size_t i = 0; i < bytes.size(); i += 3) {
        const size_t given = std::min<size_t>(bytes.size() - i, 3);
        uint32_t three = 0;
        for (size_t k = 0; k < 3; ++k) three = three << 8 | (k < given ? static_cast<uint8_t>(bytes[i + k]) : 0);
        // Given n bytes, n + 1 letters carry their bits and "=" fills the rest: the single byte
        // 0x41 gives "QQ==".
        for (size_t k = 0; k < 4; ++k) text += k <= given ? letters[three >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

} // namespace platform
