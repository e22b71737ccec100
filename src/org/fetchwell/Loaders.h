#pragma once
#include "org/fetchwell/BaseLoader.h"

namespace fetchwell {

// The loaders for each file type. Most differ only in their asset type and decoder.
template <const std::string_view& assetType, Load::Kind kind> class LoaderOf : public BaseLoader {
public:
    explicit LoaderOf(HttpRequest request, std::string id = {})
        : BaseLoader(assetType, kind, std::move(request), std::move(id)) {}
};

using BinaryLoader = LoaderOf<AssetType::BINARY, Load::Raw>;
using TextLoader = LoaderOf<AssetType::TEXT, Load::Text>;
using CSSLoader = LoaderOf<AssetType::CSS, Load::Text>; // Style sheets are kept as plain text.
using XMLLoader = LoaderOf<AssetType::XML, Load::Element>;
using SWFLoader = LoaderOf<AssetType::SWF, Load::Art>;
using SoundLoader = LoaderOf<AssetType::SOUND, Load::Audio>;

class JSONLoader : public LoaderOf<AssetType::JSON, Load::Text> {
    using LoaderOf::LoaderOf;
    Content build(const Content&, std::string& problem) override;
};

class ImageLoader : public LoaderOf<AssetType::IMAGE, Load::Picture> {
    using LoaderOf::LoaderOf;
    Content build(const Content&, std::string& problem) override; // Applies the image parameters.
};

class DisplayObjectLoader : public BaseLoader { // Loads a clip or an image.
public:
    explicit DisplayObjectLoader(HttpRequest, std::string id = {});
};

class VideoLoader : public LoaderOf<AssetType::VIDEO, Load::Raw> { // Video is not supported.
    using LoaderOf::LoaderOf;
    Content build(const Content&, std::string& problem) override;
};

} // namespace fetchwell
