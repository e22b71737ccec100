/*
 * Supplies the decoding steps that differ from the plain loaders. Each build() receives the
 * content as loaded and returns the loader's result, or reports a failure by filling in the
 * problem text. Image loading also reads the drawing parameters, which may come from the loader or
 * from its groups.
 */
#include "org/fetchwell/Loaders.h"

#include "org/fetchwell/URLParser.h"
#include "platform/data/convert.h"
#include "platform/data/json.h"
#include "platform/display/Bitmap.h"
#include "platform/display/snapshot.h"

namespace fetchwell {

Content JSONLoader::build(const Content& text, std::string& problem) {
    return std::make_shared<const Value>(readJson(text.text(), &problem));
}

Content VideoLoader::build(const Content&, std::string& problem) {
    // Set for every video, so the load ends as a failure whatever the file contains.
    problem = "Video can't be played.";
    return {};
}

// The request is copied and not moved, because the address is read in the same argument list and
// the order of evaluation is not fixed.
DisplayObjectLoader::DisplayObjectLoader(HttpRequest request, std::string id)
    : BaseLoader(AssetType::DISPLAY_OBJECT,
                 URLParser(request.address).fileExtension == "swf" ? Load::Art : Load::Picture, request, id) {}

namespace {
// The position in the list is cast straight to Blend, so the names must stay in the order of that
// enum: "multiply" gives the value 2. An unknown name falls back to Normal.
Blend blendNamed(std::string_view name) {
    constexpr std::string_view names[] = {"normal", "layer",      "multiply", "screen",   "lighten",
                                          "darken", "difference", "add",      "subtract", "invert",
                                          "alpha",  "erase",      "overlay",  "hardlight"};
    const auto found = std::ranges::find(names, name);
    return found == std::end(names) ? Blend::Normal : static_cast<Blend>(found - names);
}
} // namespace

Content ImageLoader::build(const Content& loaded, std::string&) {
    constexpr std::string_view drawing[] = {Param::TRANSPARENT, Param::FILL_COLOR,      Param::MATRIX,
                                            Param::BLEND_MODE,  Param::COLOR_TRANSFROM, Param::CLIP_RECTANGLE,
                                            Param::SMOOTHING};
    // Without any drawing parameter, own or inherited, the picture is passed on as it was loaded
    // and the redraw is saved.
    if (std::ranges::none_of(drawing, [this](auto name) { return hasParam(name); })) return loaded;

    const Ref<Bitmap> picture = loaded.picture();
    const Value transparent = getParam(Param::TRANSPARENT);
    // The surface takes the size of the original, whatever the matrix does: a 200 by 100 picture
    // scaled by two still gives 200 by 100. It is transparent unless the parameter is present and
    // false.
    auto drawn = make<Surface>(picture->surface()->width(), picture->surface()->height(),
                               transparent.none() || transparent.flag(), toUint(getParam(Param::FILL_COLOR).number()));
    drawInto(*drawn, *picture, fromValue<Matrix>(getParam(Param::MATRIX)),
             {.color = fromValue<ColorTransform>(getParam(Param::COLOR_TRANSFROM)),
              .blend = blendNamed(getParam(Param::BLEND_MODE).text()),
              .clip = fromValue<Rectangle>(getParam(Param::CLIP_RECTANGLE)),
              .smooth = getParam(Param::SMOOTHING).flag()});
    return drawn;
}

} // namespace fetchwell
