/*
 * Decides which loader class serves a request. produce() checks the address, settles an automatic
 * type from the file extension, has make() construct the matching loader and then applies the
 * parameters. A request without an address can only yield a group.
 */
#include "org/fetchwell/LoaderFactory.h"

#include "engine/device/Platform.h"
#include "engine/util/StringUtil.h"
#include "org/fetchwell/Fetchwell.h"
#include "org/fetchwell/FetchwellError.h"
#include "org/fetchwell/Loaders.h"
#include "org/fetchwell/URLParser.h"
#include "platform/files/places.h"

#include <algorithm>

namespace fetchwell {

namespace {
// Compares in lower case, so "PNG" is found as "png" and gives IMAGE. An unknown or empty
// extension throws, and the caller then has to name the type.
std::string_view typeOf(const std::string& fileExtension) {
    struct Known {
        std::string_view type;
        std::initializer_list<std::string_view> endings;
    };
    static const Known all[] = {{AssetType::TEXT, {"txt", "js", "html", "htm", "php", "asp", "aspx", "jsp", "cfm"}},
                                {AssetType::JSON, {"json"}},
                                {AssetType::XML, {"xml"}},
                                {AssetType::CSS, {"css"}},
                                {AssetType::BINARY, {"zip"}},
                                {AssetType::SWF, {"swf"}},
                                {AssetType::IMAGE, {"jpg", "jpeg", "png", "gif"}},
                                {AssetType::SOUND, {"mp3"}},
                                {AssetType::VIDEO, {"flv", "f4v", "f4p", "mp4", "mov"}}};
    const std::string ending = engine::StringUtil::lowerCase(fileExtension);
    for (const Known& known : all)
        if (std::ranges::count(known.endings, ending)) return known.type;
    throw FetchwellError(FetchwellError::ASSET_AUTO_TYPE_NOT_FOUND);
}
} // namespace

Ref<ILoader> LoaderFactory::produce(std::string id, std::string_view type, const HttpRequest& request,
                                    const Params& params) const {
    if (request.address.empty()) {
        // Only the automatic type turns into a group here; an explicit file type without an
        // address is an error.
        if (type == AssetType::AUTO) type = AssetType::GROUP;
        if (type != AssetType::GROUP) throw FetchwellError(FetchwellError::INVALID_URL);
    } else {
        const URLParser url(request.address);
        // Applies to explicit types as well, even to a group, although make() does not hand the
        // address on to it.
        if (!url.isValid) throw FetchwellError(FetchwellError::INVALID_URL);
        if (type == AssetType::AUTO) type = typeOf(url.fileExtension);
    }
    Ref<ILoader> loader = make(type, request, std::move(id));
    // Set before the caller can add the loader to a group, so addLoader() sees an explicit
    // PRIORITY and enter() does not replace an explicit BASE. If an id occurs twice, the later
    // value wins.
    for (const Param& param : params) loader->setParam(param.id, param.value);
    return loader;
}

// Expects a type already settled by produce(), since AUTO would be rejected as unknown. The using
// declaration is needed because this method's own name would otherwise hide the platform's make().
Ref<ILoader> LoaderFactory::make(std::string_view type, const HttpRequest& request, std::string id) const {
    using platform::make;
    // The id is passed even when it is empty, so the constructor's default name does not apply.
    if (type == AssetType::GROUP) return make<Fetchwell>(platform_, id);
    if (type == AssetType::TEXT) return make<TextLoader>(request, id);
    if (type == AssetType::JSON) return make<JSONLoader>(request, id);
    if (type == AssetType::XML) return make<XMLLoader>(request, id);
    if (type == AssetType::CSS) return make<CSSLoader>(request, id);
    if (type == AssetType::BINARY) return make<BinaryLoader>(request, id);
    if (type == AssetType::DISPLAY_OBJECT) return make<DisplayObjectLoader>(request, id);
    if (type == AssetType::IMAGE) return make<ImageLoader>(request, id);
    if (type == AssetType::SOUND) return make<SoundLoader>(request, id);
    if (type == AssetType::VIDEO) return make<VideoLoader>(request, id);
    // Past this check, SWF is the only type left.
    if (type != AssetType::SWF) throw FetchwellError(FetchwellError::ASSET_TYPE_NOT_RECOGNIZED);
    // The platform chooses the loader for local clips.
    if (platform::isWebAddress(request.address)) return make<SWFLoader>(request, id);
    return platform_->getInstance<ILoader>(request, id);
}

} // namespace fetchwell
