#pragma once
#include <string>

namespace app {

struct DataStoreHost {
    std::string host, scheme = "http";
    std::string idmPort, lrsPort; // The ports of the identity service and the learning record store.
};

// The servers that "comm.xml" names.
struct Hosts {
    static inline std::string fileHost; // The host of the island packages.
};

} // namespace app
