#pragma once
#include "platform/files/files.h"

#include <memory>

struct zip;

namespace platform {

// Reads an archive that lies in memory: its files in their order, one at a time.
//
//     ZipReader zip(bytes);
//     while (zip.next()) use(zip.name(), zip.read());
//     if (!zip.error().empty()) …
class ZipReader {
public:
    explicit ZipReader(std::span<const uint8_t> archive); // which must stay
    ~ZipReader();

    bool next(); // false at the end, and after an error
    const std::string& name() const { return name_; }
    const Bytes& read(); // unpacked; empty after an error. Good until the next one is read
    const std::string& error() const { return error_; }

    // More than this is an error: a small archive can hold more than the device has room for.
    static constexpr uint64_t mostOfOne = 256 << 20, mostOfAll = uint64_t{2} << 30;

private:
    void fail(std::string_view what);
    struct zip* zip_ = nullptr;
    int64_t at_ = -1, count_ = 0;
    uint64_t size_ = 0, total_ = 0;
    std::string name_, error_;
    Bytes content_;
};

// Unpacks into a folder of the storage, beside the game. Either all wanted files are there, whole and safe from a loss
// of power, or the folder is as it was; only a kill while they are moved there can leave some of them.
struct Unpacked {
    std::string error; // empty: all went well
    int files = 0;
};
using Wanted = bool (*)(std::string_view name);
void unpack(std::shared_ptr<const Bytes> archive, std::string place, Wanted, Callback<Unpacked&> done);

} // namespace platform
