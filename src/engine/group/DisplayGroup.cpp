/*
 * Gives a group a display layer inside a parent container, turns file names into the full paths
 * that the shell's file calls take, and keeps the bitmap wrappers it makes until destroy(). The
 * layer has to exist before content is added to it: initialise() makes it if the container is
 * already known, otherwise init() has to be called with a parent. The default load() leads to
 * loaded() by way of later(), and that marks the group as ready.
 */
#include "engine/group/DisplayGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Viewport.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/GroupUtils.h"
#include "game/managers/LanguageManager.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/files/places.h"

#include <cmath>

namespace engine {

DisplayGroup::DisplayGroup(Container* container) : container(container) {}
DisplayGroup::~DisplayGroup() {
    if (groupContainer) groupContainer->removeFromParent(); // In case destroy() threw.
}

void DisplayGroup::initialise() {
    if (container) init();
}

// A container that is already set wins over `parent`, and once the layer exists another call
// leaves it alone. One of the two must be non-null, since the layer is added through `container`.
void DisplayGroup::init(Container* parent) {
    if (!container) container = parent;
    if (groupContainer) return;
    groupContainer = container->add(make<Container>());
    groupContainer->setName("groupContainer");
}

void DisplayGroup::load() { later({this, &DisplayGroup::loaded}); }
void DisplayGroup::loaded() { groupReady(); }

void DisplayGroup::resize(double width, double height) {
    // The node list comes from the engine, which groups share, so this isn't limited to the
    // group's own viewports.
    for (auto& node : systemManager->getNodeList<ViewportNode>()) node.viewport->setDimensions(width, height);
}

void DisplayGroup::destroy() {
    while (!bitmaps_.empty()) {
        // convertContainer() is given this same list, so the bitmaps it puts there are freed here
        // too.
        bitmaps_.back()->destroy();
        bitmaps_.pop_back();
    }
    if (groupContainer) groupContainer->removeFromParent();
    // This dispatches `removed` with the group as its argument, so the two pointers are cleared
    // only afterwards.
    Group::destroy();
    groupContainer = nullptr;
    container = nullptr;
}

// --- files

std::string DisplayGroup::getFullUrl(std::string_view url, Url from) const {
    // With the prefix "scenes/a/", a relative "door.xml" becomes "scenes/a/door.xml" and then gets
    // the data prefix, while "door.swf" goes through artFile() and gets the asset prefix. Whole
    // skips that last step.
    const std::string path =
        from == Url::Relative ? groupPrefix + std::string(url) : GroupUtils::replaceGroupPrefixString(url, *this);
    if (from == Url::Whole) return path;
    if (url.find(".xml") != url.npos) return shellApi->dataPrefix() + path;
    return shellApi->assetPrefix() + artFile(path);
}

void DisplayGroup::loadFile(std::string_view url, Callback<const Content&> loaded, Url from) const {
    shellApi->loadFile(getFullUrl(url, from), std::move(loaded));
}

Done DisplayGroup::loadFiles(const std::vector<std::string>& urls, Url from) const {
    std::vector<std::string> paths;
    for (const std::string& url : urls) paths.push_back(getFullUrl(url, from));
    return shellApi->loadFiles(paths);
}

Content DisplayGroup::getAsset(std::string_view url, Url from) const {
    return shellApi->getFile(getFullUrl(url, from));
}
Xml DisplayGroup::getData(std::string_view url, Url from) const { return getAsset(url, from); }

std::string DisplayGroup::text(std::string_view key) const {
    std::string text = shellApi->languageManager()->get(key);
    if (text.empty()) warning("no text \"{}\"", key);
    return text;
}

// --- bitmaps

Ref<BitmapWrapper> DisplayGroup::storeBitmapWrapper(Ref<BitmapWrapper> wrapper) {
    bitmaps_.push_back(wrapper);
    return wrapper;
}

namespace {
Conversion withDefaultScale(Conversion options) {
    // NaN stands for a scale that wasn't given; a number passes unchanged, even 0.
    if (std::isnan(options.scale)) options.scale = 1;
    return options;
}
} // namespace

Ref<BitmapWrapper> DisplayGroup::convertToBitmapSprite(DisplayObject* display, Conversion options) {
    return storeBitmapWrapper(DisplayUtils::convertToBitmapSprite(display, withDefaultScale(options)));
}
Ref<BitmapWrapper> DisplayGroup::convertToBitmap(DisplayObject* display, Conversion options) {
    return storeBitmapWrapper(DisplayUtils::convertToBitmap(display, withDefaultScale(options)));
}
Ref<BitmapWrapper> DisplayGroup::convertToTiledBitmap(DisplayObject* display, Tiles tiles, Conversion options) {
    const Ref<BitmapWrapper> wrapper = DisplayUtils::convertToTiledBitmap(display, tiles, withDefaultScale(options));
    // The swap waits until the tiles are made, because `display` is their source.
    if (options.swap) DisplayUtils::swap(wrapper->sprite, display);
    return storeBitmapWrapper(wrapper);
}
void DisplayGroup::convertContainer(Container* inside, double scale) {
    BitmapUtils::convertContainer(inside, scale, &bitmaps_);
}

Ref<Surface> DisplayGroup::createBitmapData(DisplayObject* display, const Conversion& options) {
    // The wrapper serves to put the surface on the group's list; the caller gets only the surface.
    // A null display is drawn as an empty container.
    auto wrapper = make<BitmapWrapper>();
    const Conversion at = withDefaultScale(options);
    wrapper->data = BitmapUtils::createBitmapData(
        display ? *display : *make<Container>(),
        {.scale = at.scale, .bounds = at.bounds, .transparent = at.transparent, .fill = at.fill});
    return storeBitmapWrapper(wrapper)->data;
}

} // namespace engine
