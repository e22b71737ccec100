#pragma once
#include "platform/data/Value.h"

#include <string_view>
#include <vector>

namespace fetchwell {

// A loader parameter.
struct Param {
    std::string_view id;
    platform::Value value;

    static constexpr std::string_view
        // For every loader:
        RETRIES = "RETRIES",             // The maximum number of attempts; 3 by default.
        WEIGHT = "WEIGHT",               // The estimated size in bytes, used until the real size is known.
        BASE = "BASE",                   // The prefix for relative addresses; inherited from the group.
        PREVENT_CACHE = "PREVENT_CACHE", // Adds or removes a cache-busting timestamp; inherited.
        HEADERS = "HEADERS",             // A map of HTTP request headers.
        USER_DATA = "USER_DATA",
        // For a loader in a group:
        PRIORITY = "PRIORITY",   // Higher values load first; the default is 0.
        ON_DEMAND = "ON_DEMAND", // Loads only when startLoader() names it.
        // For images, how they are redrawn after loading. Without these they stay unchanged:
        TRANSPARENT = "TRANSPARENT", FILL_COLOR = "FILL_COLOR", MATRIX = "MATRIX", COLOR_TRANSFROM = "COLOR_TRANSFROM",
        BLEND_MODE = "BLEND_MODE", CLIP_RECTANGLE = "CLIP_RECTANGLE", SMOOTHING = "SMOOTHING",
        // Accepted and ignored:
        PIXEL_SNAPPING = "PIXEL_SNAPPING", LOADER_CONTEXT = "LOADER_CONTEXT",
        SOUND_LOADER_CONTEXT = "SOUND_LOADER_CONTEXT", CHECK_POLICY_FILE = "CHECK_POLICY_FILE", CLIENT = "CLIENT";
};
using Params = std::vector<Param>;

} // namespace fetchwell
