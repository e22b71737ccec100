/*
 * Compresses a string in one call to zlib.
 */
#include "platform/data/deflate.h"

#include <zlib.h>

namespace platform {

std::string deflated(std::string_view data) {
    // This is the worst-case size; compress2 replaces it with the number of bytes written.
    uLongf size = compressBound(data.size());
    std::string packed(size, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(data.data()), data.size(),
              Z_BEST_COMPRESSION);
    packed.resize(size);
    return packed;
}

} // namespace platform
