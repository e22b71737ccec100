/*
 * Builds a mono 16-bit WAV file in memory, a header of 44 bytes followed by a sine wave at 44100
 * samples a second.
 */
#pragma once
#include <cmath>
#include <cstdint>
#include <cstring>
#include <vector>

// The file of a loud tone.
inline std::vector<uint8_t> tone(double seconds) {
    std::vector<int16_t> samples(static_cast<size_t>(seconds * 44100));
    for (size_t i = 0; i < samples.size(); ++i) samples[i] = static_cast<int16_t>(16000 * std::sin(i * 0.06));
    const auto length = static_cast<uint32_t>(2 * samples.size());
    // Two 16-bit fields share one word: 0x10001 is PCM with one channel, 0x100002 two bytes per
    // frame and 16 bits per sample.
    const uint32_t head[] = {0x46464952, length + 36, 0x45564157, 0x20746D66, 16, // "RIFF", "WAVE", "fmt "
                             0x10001,    44100,       88200,      0x100002,   0x61746164, length}; // "data"
    std::vector<uint8_t> file(sizeof head + length);
    std::memcpy(file.data(), head, sizeof head);
    std::memcpy(file.data() + sizeof head, samples.data(), length);
    return file;
}
