#pragma once
#include "platform/data/Value.h"

#include <string_view>
#include <vector>

namespace fetchwell {

// A setting of a loader.
struct Param {
    std::string_view id;
    platform::Value value;

    static constexpr std::string_view
        // of every loader
        RETRIES = "RETRIES",             // how often it tries: 3
        WEIGHT = "WEIGHT",               // bytes that are expected, while nothing is known
        BASE = "BASE",                   // stands before an address without a host; a group hands it down
        PREVENT_CACHE = "PREVENT_CACHE", // puts the time into the address, or takes it out; a group hands it down
        HEADERS = "HEADERS",             // of the request, a map
        USER_DATA = "USER_DATA",
        // of one in a group
        PRIORITY = "PRIORITY",   // higher ones load first; 0: in the order of adding
        ON_DEMAND = "ON_DEMAND", // waits until it is started by name
        // of pictures: how they are drawn. Without these they stay as they are
        TRANSPARENT = "TRANSPARENT", FILL_COLOR = "FILL_COLOR", MATRIX = "MATRIX", COLOR_TRANSFROM = "COLOR_TRANSFROM",
        BLEND_MODE = "BLEND_MODE", CLIP_RECTANGLE = "CLIP_RECTANGLE", SMOOTHING = "SMOOTHING",
        // accepted, without effect here
        PIXEL_SNAPPING = "PIXEL_SNAPPING", LOADER_CONTEXT = "LOADER_CONTEXT",
        SOUND_LOADER_CONTEXT = "SOUND_LOADER_CONTEXT", CHECK_POLICY_FILE = "CHECK_POLICY_FILE", CLIENT = "CLIENT";
};
using Params = std::vector<Param>;

} // namespace fetchwell
