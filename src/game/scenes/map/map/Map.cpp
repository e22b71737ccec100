/*
 * Lays out the world map and turns its island entries into buttons. Loading fits the art to the
 * viewport first, since clouds and islands are looked up in the containers found there, and then
 * starts a story that waits for the island files. Placing the islands raises the shared page
 * count, from which the frame gets its width and the waves their number, so both come after the
 * last island. A click passes the island's whole entry on to a popup.
 */
#include "game/scenes/map/map/Map.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/SpatialOffset.h"
#include "engine/creators/ObjectCreator.h"
#include "engine/data/display/SharedBitmap.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DataUtils.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/Utils.h"
#include "game/components/ui/Button.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/group/CameraGroup.h"
#include "game/managers/LanguageManager.h"
#include "game/scenes/map/map/groups/IslandPopup.h"
#include "game/systems/motion/WaveMotionSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "game/util/TextUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game::map {

namespace {

std::string iconFile(const std::string& id) { return "islands/" + id + "/island"; }
std::string entryFile(const std::string& id) { return iconFile(id) + ".xml"; }

constexpr int clouds = 5;

// Covers only the children present at the call. The island buttons join the sea after setupLayout
// has run this, so it does not switch them off.
void ignorePointer(Container& container) {
    container.setPointerEnabled(false);
    for (const Ref<DisplayObject>& child : container.children())
        if (auto* inner = dynamic_cast<Container*>(child.get())) ignorePointer(*inner);
}

} // namespace

void Map::loaded() {
    const Point view = shellApi->viewport();
    SceneUtil::setCameraPoint(this, view.x / 2, view.y / 2, true);
    setupLayout();
    remove(thing("player"));
    createBirds(createBlimp());
    for (int number = 1; number <= clouds; ++number)
        driftCloud(EntityUtils::createMovingEntity(this, sea_->child<Clip>("cloud" + std::to_string(number))));
    setupIslands();
}

void Map::destroy() {
    // Lets go of the layers before the base class ends the scene.
    map_ = sea_ = nullptr;
    GameScene::destroy();
}

void Map::freeze(DisplayObject* art) { convertToBitmap(art, {.scale = shellApi->viewportScale}); }

void Map::setupLayout() {
    const Ref<Container> layer = hitContainer();
    ignorePointer(*layer);
    map_ = layer->child<Container>("map");
    sea_ = map_->child<Container>("islands");

    const Ref<Clip> background = layer->child<Clip>("background");
    // The art is laid out for 960 by 640, so a viewport of 1920 by 1280 gives a scale of 2. This
    // comes before freeze, so that the bitmap is made from the stretched art.
    background->setScale(shellApi->viewportWidth / 960, shellApi->viewportHeight / 640);
    freeze(background);
}

// --- The islands

std::string Map::islandId(const Xml& entry) {
    // The folder wins over the id attribute, and the entry's own text is the last resort. Cutting
    // at the last slash turns "ice/" into "ice"; a folder without a slash stays whole.
    if (const Xml folder = entry.child("islandFolder")) return folder.text().substr(0, folder.text().rfind('/'));
    if (std::string id = entry.attribute("id"); DataUtils::validString(id)) return id;
    return entry.text();
}

Story Map::setupIslands() {
    std::vector<std::string> ids, files;
    for (const Xml& entry : getData("map.xml").child("islands").children()) {
        ids.push_back(islandId(entry));
        files.push_back(iconFile(ids.back()));
        files.push_back(entryFile(ids.back()));
    }
    // One wait covers the icons and entries of all islands, so setupIsland can fetch them without
    // waiting itself.
    await(loadFiles(files));
    for (const std::string& id : ids) setupIsland(id);
    for (int number = 1; number <= clouds; ++number)
        DisplayUtils::moveToBack(sea_->child<Clip>("cloud" + std::to_string(number)).get()); // Below the names.
    // Needs the final numPages_, as setupWaves does. The waves wait for art of their own, and
    // groupReady does not wait for them.
    setupFrame();
    setupWaves();
    groupReady();
}

void Map::setupIsland(const std::string& id) {
    const Ref<Clip> icon = getAsset(iconFile(id));
    const Xml entry = getData(entryFile(id));
    // An island with missing files is skipped with a warning, and the others are still set up.
    if (!icon || !entry.child("map")) return warning("the map has no icon or no entry for the island \"{}\"", id);
    placeIsland(*icon, entry);

    const std::string name = entry.child("name").text();
    // Label and glow go onto the icon before createButtonEntity is asked to make a bitmap of it.
    const Ref<TextField> label = ButtonCreator::addLabel(icon, shellApi->languageManager()->get(name, name) + " Island",
                                                         {.font = "GhostKid AOE", .size = 32, .color = 0xFFF06A},
                                                         ButtonCreator::ORIENT_BOTTOM_CENTERED);
    label->setFilters({{.kind = Filter::Glow, .color = 0xFF4A2A80, .blurX = 6, .blurY = 6, .strength = 100}});

    const Ref<Entity> island =
        ButtonCreator::createButtonEntity(icon, this, {this, &Map::onIslandClicked},
                                          {.isStatic = false, .bitmap = true, .bitmapScale = shellApi->viewportScale});
    island->add<Id>(entry.child("island").text());
    island->get<Button>()->value = entry;
    // An entry can bring components of its own; elements from which none can be created are passed
    // over.
    for (const Xml& element : entry.children("component"))
        if (const Ref<Object> component = ObjectCreator::tryCreate(element, Kind::Component))
            island->add(static_cast<Component*>(component.get()));

    if (const Xml episode = entry.child("episode"); DataUtils::getBoolean(episode.child("episodic")))
        addBadge(island, episode);
}

void Map::placeIsland(Clip& icon, const Xml& entry) {
    const Point view = shellApi->viewport(), position = DataUtils::getPoint(entry.child("map"));
    const int page = std::max(1, toInt(DataUtils::getNumber(entry.child("map").child("page"))));
    numPages_ = std::max(numPages_, page);
    // Pages count from 1, and positions refer to a layout of 960 by 640. With a viewport 1200
    // wide, x = 480 on page 2 becomes (1 + 0.5) * 1200 = 1800.
    icon.setPosition({(page - 1 + position.x / 960) * view.x, position.y / 640 * view.y});

    // It goes directly in front of the rearmost child that lies higher up.
    const std::vector<Ref<DisplayObject>> others = sea_->children();
    const auto higher = std::ranges::find_if(others, [&](const auto& other) { return other->y() < icon.y(); });
    sea_->addAt(&icon, higher == others.end() ? 0 : sea_->indexOf(*higher) + 1);
}

// Both parameters are taken by value, because the story goes on after setupIsland has returned.
// Without the art the island just gets no badge.
Story Map::addBadge(Thing island, Xml episode) {
    await(loadFiles({"shared/episodes"}));
    const Ref<Clip> badge = getAsset("shared/episodes");
    if (!badge) co_return;
    badge->setPosition(DataUtils::getPoint(episode));
    // The text must be in place before the badge is drawn into a bitmap.
    TextUtils::refreshText(badge->child<TextField>("episodes"))->setText(episode.child("episodes").text());
    EntityUtils::getDisplayObject(island)->add(BitmapUtils::createBitmap(*badge, {.scale = shellApi->viewportScale}));
}

void Map::onIslandClicked(Entity& island) {
    // IslandPopup takes GROUP_ID as its id, so a click while one is open does nothing.
    if (!getGroupById(IslandPopup::GROUP_ID, this)) open<IslandPopup>(island.get<Button>()->value.element());
}

// --- The sea and its frame

void Map::setupFrame() {
    constexpr double corners = 240; // The length of an edge that its two corners take.
    // Two pages of 960 give 1920, and edge1 and edge4 then take 1920 - 240 = 1680. Without a
    // single island the frame still spans one page.
    const double width = std::max(numPages_, 1) * shellApi->viewportWidth, height = shellApi->viewportHeight;
    const auto part = [&](const char* name) { return map_->child<Clip>(name); };

    for (const char* name : {"edge1", "edge4"}) part(name)->setWidth(width - corners);
    for (const char* name : {"edge2", "edge3"}) part(name)->setHeight(height - corners);
    for (const char* name : {"edge3", "corner2", "corner4"}) part(name)->setX(width);
    for (const char* name : {"edge4", "corner3", "corner4"}) part(name)->setY(height);
    // Freezing comes last, when the parts have their final size and place.
    for (const char* name : {"corner1", "corner2", "corner3", "corner4", "edge1", "edge2", "edge3", "edge4"})
        freeze(part(name));
}

Story Map::setupWaves() {
    constexpr int wavesPerPage = 10;
    await(loadFiles({"shared/wave"}));
    addSystem<WaveMotionSystem>();
    const Point view = shellApi->viewport();
    for (int i = 0; i < numPages_ * wavesPerPage; ++i) {
        const Ref<Clip> wave = getAsset("shared/wave");
        if (!wave) break;
        // With ten waves to a page, i = 23 gives page 2, the third one, and the wave lands at
        // least 100 from its sides.
        const int page = i / wavesPerPage;
        wave->setPosition(
            {page * view.x + Utils::randNumInRange(100, view.x - 100), Utils::randNumInRange(150, view.y - 150)});
        ignorePointer(*wave);
        // Index 0 puts the wave behind the islands, and also behind the clouds, which setupIslands
        // has already moved to the back.
        sea_->addAt(wave, 0);
        for (const int number : {1, 2, 3}) {
            const Ref<Entity> crest =
                EntityUtils::createSpatialEntity(this, wave->child<Clip>("wave" + std::to_string(number)));
            crest->add<SpatialAddition>();
            // The crests start 1, 2 and 3 radians into the motion, so they don't swell in step.
            crest->add<WaveMotion>()->add(
                {.property = "scaleY", .magnitude = 0.5, .rate = 0.05, .radians = static_cast<double>(number)});
        }
    }
}

} // namespace game::map
