/*
 * Builds a scene's camera and parallax layers from the scene data, and points the camera at its
 * targets. setupScene creates the camera entity first, because the layers need its final scale. It
 * then picks one variant of each layer by event, evicts the art of the others, and merges,
 * rasterises and adds what remains. The group must be a child of the scene before create or
 * setupLayers runs, since both reach the scene through the parent. The SceneUtil functions at the
 * end serve callers that hold only the scene.
 */
#include "game/group/CameraGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/components/TargetSpatial.h"
#include "engine/creators/CameraLayerCreator.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/group/DisplayGroup.h"
#include "engine/systems/CameraZoomSystem.h"
#include "engine/systems/RenderSystem.h"
#include "engine/systems/SpatialWrapSystem.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/game/GameEvent.h"
#include "game/data/scene/SceneData.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"
#include "platform/display/LayerStack.h"

#include <algorithm>

namespace game {

// Casts without a check, so this group may only be added to a DisplayGroup.
Ref<DisplayGroup> CameraGroup::scene() const { return static_cast<DisplayGroup*>(parent().get()); }

void CameraGroup::setupScene(DisplayGroup* scene, double initialScale, bool center) {
    if (!parent()) scene->addChildGroup(Ref<CameraGroup>(this));
    const SceneData& data = *ShellApi::dataOfScene(scene);
    // Without limits in the data, the scene is taken to be as large as the viewport.
    const Rectangle limits =
        data.cameraLimits.value_or(Rectangle{0, 0, shellApi->viewportWidth, shellApi->viewportHeight});
    const double scale = create(limits, initialScale, center);
    // A scene without layers still has its camera by now.
    if (data.layers.empty()) return;
    const std::vector<CameraLayerData> layers = getOrderedLayers(data.layers);
    evictUnusedArt(data.layers, layers);
    setupLayers(layers, limits, scale);
}

void CameraGroup::destroy() {
    camera_ = nullptr;
    Group::destroy();
}

// --- the camera

double CameraGroup::create(const Rectangle& limits, double scale, bool center) {
    const Point viewport = shellApi->viewport();
    // Both axes must be covered, so the larger ratio wins. A viewport of 960 by 640 and limits of
    // 1200 by 500 give 0.8 and 1.28, which raises a requested scale of 1 to 1.28. Empty limits
    // leave the scale as asked, because they cannot be divided by.
    if (!limits.empty()) scale = std::max({scale, viewport.x / limits.width, viewport.y / limits.height});

    auto entity = make<Entity>();
    camera_ = entity->add<Camera>(viewport, limits);
    camera_->scaleTarget = scale;
    camera_->updateLimits(scale);
    const Point position = center ? viewport * 0.5 : Point{};
    entity->add<Spatial>(position.x, position.y)->setScale(scale);
    entity->add<TargetSpatial>(make<Spatial>(0., 0.));
    entity->add<Id>(CAMERA_ID);
    entity->add<Display>(scene()->container);

    scene()->addSystem<RenderSystem>();
    scene()->addSystem<CameraZoomSystem>();
    // Code outside this group reaches the camera through this pointer, as setCameraTarget below
    // does.
    shellApi->camera = scene()->addSystem<CameraSystem>();
    scene()->addEntity(entity);
    return scale;
}

Ref<Spatial> CameraGroup::target() const { return scene()->getSystem<CameraSystem>()->target(); }

// Without a jump only the target changes, and no ready signal follows. With one, the system is
// updated at once, and settled runs when its check completes.
void CameraGroup::setTarget(Spatial* target, bool jump) {
    const Ref<CameraSystem> system = scene()->getSystem<CameraSystem>();
    system->setTarget(target);
    if (!jump) return;
    system->jumpToTarget = true;
    system->update(1);
    // Registered before the check starts, so that its completion cannot be missed. Each jump
    // registers again, because the listener is dropped after one call.
    system->updateCheckComplete.addOnce(this, &CameraGroup::settled);
    system->startUpdateCheck();
}

// Shows what the camera sees at once, since a card that is given on arrival pauses the scene before its next frame.
void CameraGroup::settled() {
    scene()->getSystem<RenderSystem>()->update(0);
    groupReady();
}

// Needs the camera that create makes, so it must come after create or setupScene.
void CameraGroup::setZoomByMotionTarget(Motion* motion, double maxCameraScale, double minCameraScale) {
    camera_->maxCameraScale = maxCameraScale;
    camera_->minCameraScale = minCameraScale;
    camera_->setScaleMotionTarget(motion);
    camera_->scaleByMotion = true;
}

// --- its layers

// Returns each layer's variant for the most recent event, from back to front.
std::vector<CameraLayerData> CameraGroup::getOrderedLayers(const CameraLayers& layers) const {
    std::vector<std::string> events = shellApi->getEvents();
    events.insert(events.begin(), GameEvent::DEFAULT);
    std::vector<CameraLayerData> chosen;
    for (const auto& [id, variants] : layers) {
        // A later event replaces an earlier match, and the default goes in front as the fallback.
        // With events A and B and variants for the default and A, the layer resolves to A. A layer
        // with no matching variant is dropped.
        const CameraLayerData* last = nullptr;
        for (const std::string& event : events)
            if (const CameraLayerData* layer = variants.find(event)) last = layer;
        if (last) chosen.push_back(*last);
    }
    // The sort is stable, so layers with equal zIndex keep the order in which the loop met them.
    std::ranges::stable_sort(chosen, {}, &CameraLayerData::zIndex);
    return chosen;
}

// Evicts the art of unused variants from the cache.
void CameraGroup::evictUnusedArt(const CameraLayers& all, const std::vector<CameraLayerData>& shown) const {
    // Compares assets rather than events, so art that a shown layer shares with an unused variant
    // stays in the cache.
    for (const auto& [id, variants] : all)
        for (const auto& [event, layer] : variants)
            if (!layer.asset.empty() && std::ranges::find(shown, layer.asset, &CameraLayerData::asset) == shown.end())
                shellApi->getFile(scene()->getFullUrl(layer.asset), true);
}

void CameraGroup::setupLayers(std::vector<CameraLayerData> layers, const Rectangle& limits, double cameraScale) {
    for (const Layer& layer : compositeLayers(layers, limits)) createLayer(layer, limits, cameraScale);
    // Containers of other kinds have no such flag and are left alone.
    if (auto* stack = dynamic_cast<LayerStack*>(scene()->groupContainer.get())) stack->scrolls = true;
}

namespace {

// "-50" hides a layer below quality 50, "+50" above it, and "=50" at every other one.
bool hidden(const std::string& condition) {
    // The condition must not be empty, which leftOut ensures, because substr(1) throws on an empty
    // string. For "-50" the level is 50, so the layer is hidden at quality 49 and shown at 50.
    const int quality = PerformanceUtils::qualityLevel, level = toInt(toNumber(std::string_view(condition).substr(1)));
    switch (condition[0]) {
    case '-': return quality < level;
    case '+': return quality > level;
    default: return quality != level;
    }
}

// On a mobile system only the value "desktop" drops a layer, and elsewhere only "mobile" and
// "tablet" do. A "hide" without a value keeps it.
bool leftOut(const CameraLayerData& layer) {
    const std::string &condition = layer.condition, &value = layer.conditionValue;
    if (condition == "hide") return !value.empty() && hidden(value);
    if (condition != "platform") return false;
    return PlatformUtils::isMobileOS() ? value == "desktop" : value == "mobile" || value == "tablet";
}

bool merges(const CameraLayerData& layer) {
    return layer.condition == "alwaysMerge" ||
           (layer.condition == "merge" && PerformanceUtils::qualityLevel < PerformanceUtils::QUALITY_MEDIUM);
}

// Returns the scale at which to rasterise: the screen's resolution, within a memory limit.
double rasterScale(const ShellApi& shell, Point size) {
    constexpr double maxPixels = 8e6;
    if (PerformanceUtils::qualityLevel < PerformanceUtils::QUALITY_HIGH) return 1;
    // Art of 2000 by 1000 has 2 million pixels, so the limit allows sqrt(8 / 2) = 2, or
    // viewportScale if that is lower. At 4000 by 2000 the limit gives exactly 1, and larger art
    // stays at 1, so it curbs enlargement but never shrinks anything.
    return std::clamp(std::sqrt(maxPixels / (size.x * size.y)), 1.0, std::max(1.0, shell.viewportScale));
}

// Returns the layer's art in a container. An empty clip stands in for missing art.
Ref<Container> artOf(const DisplayGroup& scene, const CameraLayerData& layer) {
    const Ref<DisplayObject> art = layer.asset.empty()       ? nullptr
                                   : layer.absoluteFilePaths ? SceneUtil::getSharedFile(scene, layer.asset).display()
                                                             : scene.getAsset(layer.asset).display();
    // Art that is a container already is used as it is. Anything else is wrapped, because merging
    // and bitmapped children need something to be added to.
    if (auto* container = dynamic_cast<Container*>(art.get())) return container;
    Ref<Container> holder = make<Clip>();
    if (art) holder->add(art);
    return holder;
}

// Whether the layer was drawn for the whole scene. Most backdrops are only as large as they scroll.
bool fillsScene(const CameraLayerData& layer, const Container& art, const Rectangle& limits) {
    constexpr double rounding = 1;
    // NaN means that the data give no size, in which case createLayer takes the size from the
    // limits.
    const auto isWhole = [](double size, double sceneSize) { return std::isnan(size) || size == sceneSize; };
    const Rectangle box = art.localBounds().box();
    // Each edge may fall short by one unit: with limits that end at 2000, art that ends at 1999
    // still fills the scene.
    return isWhole(layer.width, limits.right()) && isWhole(layer.height, limits.bottom()) &&
           box.left() <= limits.left() + rounding && box.top() <= limits.top() + rounding &&
           box.right() >= limits.right() - rounding && box.bottom() >= limits.bottom() - rounding;
}

} // namespace

// Drops the layers that this device does not show, and merges layers as their conditions ask.
std::vector<CameraGroup::Layer> CameraGroup::compositeLayers(const std::vector<CameraLayerData>& all,
                                                             const Rectangle& limits) const {
    std::vector<Layer> layers;
    // Copied, because the condition of a backdrop may be rewritten below.
    for (CameraLayerData data : all) {
        if (leftOut(data)) continue;
        const Ref<Container> art = artOf(*scene(), data);
        // A smaller backdrop would leave a black sky behind the rest of the scene.
        if (data.id == LAYER_BACKDROP && data.condition.empty() && fillsScene(data, *art, limits)) {
            // As a plain "merge" this takes effect only below medium quality, so at higher
            // settings the backdrop remains a layer of its own.
            data.condition = "merge";
            data.conditionValue = LAYER_BACKGROUND;
        }
        layers.push_back({data, art});
    }
    // Goes from front to back, so that erasing a layer does not shift the indices still to be
    // visited. It also keeps the order of layers that go under the same target: each is inserted
    // at index 0, beneath those merged before it.
    for (size_t i = layers.size(); i-- > 0;) {
        const Layer& merging = layers[i];
        // A layer never merges into itself, and one whose target is absent stays separate.
        const auto into = std::ranges::find_if(layers, [&](const Layer& other) {
            return &other != &merging && merging.data.conditionNames(other.data.id);
        });
        if (!merges(merging.data) || into == layers.end()) continue;
        // Must come before the erase, which invalidates both references into the vector.
        into->art->addAt(merging.art, merging.data.conditionNames("placeOver") ? into->art->numChildren() : 0);
        layers.erase(layers.begin() + static_cast<ptrdiff_t>(i));
    }
    return layers;
}

void CameraGroup::createLayer(const Layer& layer, const Rectangle& limits, double cameraScale) {
    const CameraLayerData& data = layer.data;
    // Must run before the layer is created, since it takes the returned sprites out of the art.
    // They are put back on top of the finished display below.
    const std::vector<Ref<Container>> above = bitmapChildren(layer);
    const Point size{std::isnan(data.width) ? limits.right() : data.width,
                     std::isnan(data.height) ? limits.bottom() : data.height};
    const Ref<Entity> entity =
        CameraLayerCreator::create(layer.art, data.id,
                                   {.rate = data.rate,
                                    .size = size,
                                    .offset = {data.offsetX, data.offsetY},
                                    .cameraScale = cameraScale,
                                    .viewport = shellApi->viewport(),
                                    .bounds = {limits.x, limits.y},
                                    .autoScale = data.autoScale,
                                    .matchViewportSize = data.matchViewportSize,
                                    .wrapX = toInt(data.wrapX),
                                    .wrapY = toInt(data.wrapY),
                                    .bitmap = data.bitmap,
                                    .bitmapScale = rasterScale(*shellApi, size),
                                    .allowLayerGrid = allowLayerGrid,
                                    .tileSize = static_cast<unsigned>(std::max(data.tileSize, 1))});
    auto* display = entity->get<Display>()->object<Container>();
    for (const Ref<Container>& sprite : above) display->add(sprite);
    scene()->groupContainer->add(display);
    if (entity->has<SpatialWrap>()) addSystem<SpatialWrapSystem>();
    scene()->addEntity(entity);
}

// Rasterises the named children. Returns those that must stay out of the layer's own bitmap, from back to front.
std::vector<Ref<Container>> CameraGroup::bitmapChildren(const Layer& layer) const {
    constexpr double largest = 2800; // pixels
    const bool coarse = PerformanceUtils::qualityLevel < PerformanceUtils::QUALITY_LOW;
    std::vector<Ref<Container>> sprites;
    for (const std::string& name : layer.data.elementsToBitmap) {
        const Ref<DisplayObject> child = layer.art->getChildByName(name);
        // Skips names without a child, and children without an area, which would make the division
        // below meaningless.
        if (!child || child->width() <= 0 || child->height() <= 0) continue;
        // Keeps the longer side within 2800 pixels at any quality: a child 4000 wide gets at most
        // 2800 / 4000 = 0.7.
        const double scale = std::min(coarse ? 0.5 : rasterScale(*shellApi, child->size()),
                                      largest / std::max(child->width(), child->height()));
        sprites.push_back(scene()->convertToBitmapSprite(child, {.scale = scale})->sprite);
    }
    // In these cases the sprites stay where they are inside the art, so the caller has nothing to
    // put back.
    if (layer.data.hit || !PlatformUtils::onTouchDevice()) return {};
    // The data may name the children in any order, so their depth is read from the art. This has
    // to happen before the removal, after which they have no index there.
    std::ranges::sort(sprites, {}, [&](const Ref<Container>& sprite) { return layer.art->indexOf(sprite); });
    for (const Ref<Container>& sprite : sprites) sprite->removeFromParent();
    return sprites;
}

// --- for callers that have only the scene

void SceneUtil::setCameraTarget(const Group* scene, const Ref<Entity>& entity, bool jump, double rate) {
    if (!entity || !entity->has<Spatial>()) return;
    // A sleeping target is woken so that the camera can follow it.
    if (entity->has<Sleep>()) entity->get<Sleep>()->sleeping = false;
    const Ref<CameraGroup> view = scene->getGroup<CameraGroup>(CameraGroup::GROUP_ID);
    if (!view) return;
    view->setTarget(entity->get<Spatial>());
    view->camera()->rate = rate;
    // Sets the flag directly rather than through setTarget, so a jump made here brings neither the
    // immediate update nor the ready signal.
    scene->shellApi->camera->jumpToTarget = jump;
}

void SceneUtil::setCameraPoint(const Group* scene, double x, double y, bool jump, double rate) {
    // This entity joins no group and only carries the point to setCameraTarget.
    auto position = make<Entity>();
    position->add<Spatial>(x, y);
    setCameraTarget(scene, position, jump, rate);
}

} // namespace game
