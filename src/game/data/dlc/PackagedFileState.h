#pragma once
#include <string_view>

// Where the zips of a package are.
namespace game::PackagedFileState {

constexpr std::string_view LOCAL_COMPRESSED = "localCompressed", // inside the application
    REMOTE_COMPRESSED = "remoteCompressed",                      // on the content host
    UNCOMPRESSED = "uncompressed";                               // there are none: its files ship as they are

} // namespace game::PackagedFileState
