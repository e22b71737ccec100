/*
 * Couples an exception type with the texts it is thrown with. Fixed texts are constants, while
 * those that name loaders are functions that format the ids into a new string. A caller passes
 * either kind to the constructor.
 */
#pragma once
#include "platform/base/Error.h"

#include <fmt/format.h>

namespace fetchwell {

// Thrown when the loader API is misused. A file that fails to load is reported through onError instead.
class FetchwellError : public platform::Error {
public:
    // Adds the common prefix, so the texts below must not contain it: INVALID_URL becomes
    // "[FetchwellError] Asset's url is invalid."
    explicit FetchwellError(std::string_view message) : Error(fmt::format("[FetchwellError] {}", message)) {}

    static constexpr char INVALID_URL[] = "Asset's url is invalid.",
                          ASSET_TYPE_NOT_RECOGNIZED[] = "Asset type not recognized. Try an asset type found on "
                                                        "org.fetchwell.base.AssetType .",
                          ASSET_AUTO_TYPE_NOT_FOUND[] =
                              "Could not determine asset's type automatically. Please set the asset's type.";

    static std::string COULD_NOT_PARSE_CONFIG(std::string_view group, std::string_view message) {
        return fmt::format("Fetchwell ({}), Could not parse config, message from parser: {}", group, message);
    }
    static std::string ALREADY_CONTAINS_LOADER_WITH_ID(std::string_view group, std::string_view id) {
        return fmt::format("Fetchwell ({}) already contains a child with the same id ({}).", group, id);
    }
    // The id passed in is that of the loader being added, which turned out to be the group itself
    // or one of its ancestors.
    static std::string CIRCULAR_REFERENCE_FOUND(std::string_view group) {
        return fmt::format("Fetchwell ({}) has detected that somewhere in it's loading queue it contains itself.",
                           group);
    }
    // Takes the child first and the group second, the reverse of ALREADY_CONTAINS_LOADER_WITH_ID.
    // Both are string views, so the compiler won't notice a swap.
    static std::string ALREADY_CONTAINED_BY_OTHER(std::string_view id, std::string_view group) {
        return fmt::format("Loader ({}) is already contained by IFetchwell ({}). Remove from parent first.", id, group);
    }
};

} // namespace fetchwell
