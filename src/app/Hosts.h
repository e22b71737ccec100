#pragma once
#include <string>

namespace app {

// The servers that "comm.xml" names.
struct Hosts {
    static inline std::string fileHost; // of the island packages
};

} // namespace app
