#pragma once
#include "org/fetchwell/ILoader.h"

namespace engine {
class IPlatform;
}

namespace fetchwell {

// Creates the loader for an asset, by explicit type or by file extension. Without a request it creates a group.
class LoaderFactory {
public:
    explicit LoaderFactory(Ref<engine::IPlatform> platform) : platform_(std::move(platform)) {}

    Ref<ILoader> produce(std::string id = {}, std::string_view type = AssetType::AUTO, const HttpRequest& = {},
                         const Params& = {}) const;

private:
    Ref<ILoader> make(std::string_view type, const HttpRequest&, std::string id) const;
    Ref<engine::IPlatform> platform_;
};

} // namespace fetchwell
