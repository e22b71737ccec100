#pragma once
#include <string_view>

// Where the zips of a package are.
namespace game::PackagedFileState {

// Bundled with the application.
constexpr std::string_view LOCAL_COMPRESSED = "localCompressed",
                           REMOTE_COMPRESSED = "remoteCompressed", // On the content host.
    UNCOMPRESSED = "uncompressed";                                 // No zip files; shipped unpacked.

} // namespace game::PackagedFileState
