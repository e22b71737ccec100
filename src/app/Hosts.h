#pragma once
#include <string>

namespace app {

struct DataStoreHost {
    std::string host, scheme = "http";
    std::string idmPort, lrsPort; // of the players' accounts, of their learning records
};

// The servers that "comm.xml" names.
struct Hosts {
    static inline DataStoreHost dataStore;
    static inline std::string fileHost; // of the island packages
};

} // namespace app
