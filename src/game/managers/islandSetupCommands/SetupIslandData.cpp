/*
 * Reads the files of a new island into the shell, its managers and the maps of ProxyUtils. A plain
 * IslandEvents and an unset list of valid items come first, so that neither carries over from the
 * last island; "island.xml" may then replace them. The event groups are handed on after that.
 * Missing files are skipped, and the step still completes.
 */
#include "engine/util/DataUtils.h"
#include "game/data/ProxyUtils.h"
#include "game/data/island/IslandEvents.h"
#include "game/data/scene/DoorParser.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ItemManager.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/islandSetupCommands/islandFiles.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "platform/base/trace.h"

namespace game {

using namespace DataUtils;

namespace {

// Appends the folders of an island's scenes that are not in the list.
void addOtherScenes(std::vector<std::string>& listed, const std::string& island) {
    // The closing slash keeps "ice" from matching a longer island name that begins the same way. A
    // scene in "game/scenes/ice/cave" is listed as "cave", and several scenes in one folder give a
    // single entry.
    const std::string package = "game/scenes/" + island + "/";
    for (const Class* scene : classesOfKind(Kind::Scene)) {
        const std::string folder = folderOf(*scene);
        if (!folder.starts_with(package)) continue;
        const std::string name = folder.substr(package.size());
        if (std::ranges::find(listed, name) == listed.end()) listed.push_back(name);
    }
}

} // namespace

void SetupIslandData::execute() {
    if (!change->newIsland) return complete();
    setupTexts();
    shellApi->islandEvents = make<IslandEvents>();
    shellApi->itemManager()->validCurrentItems.reset();
    const std::string path = islandFile(*shellApi, change->island, "island.xml");
    if (const Xml island = shellApi->getFile(path)) read(island);
    else trace(" :: WARNING : failed to retrieve island.xml at: {}", path);
    if (const Xml groups = shellApi->getFile(islandFile(*shellApi, change->island, "eventGroups.xml")))
        shellApi->gameEventManager()->createEventGroups(groups, change->island);
    complete();
}

void SetupIslandData::setupTexts() {
    const Xml texts = shellApi->getFile(languageFile(*shellApi, change->island), true);
    // Returning before the removal keeps the texts held so far if the new file is missing.
    if (!texts) return;
    shellApi->languageManager()->remove("island");
    shellApi->languageManager()->addXML(texts);
}

void SetupIslandData::read(const Xml& island) {
    if (const std::string events = getString(island.child("eventsClass")); !events.empty()) {
        const Ref<Object> own = create(events, Kind::IslandEvents);
        // If the class cannot be created, the plain IslandEvents from execute() stays in use, so
        // the lines below can rely on an object.
        if (own) {
            shellApi->islandEvents = dynamic_cast<IslandEvents*>(own.get());
            addOtherScenes(shellApi->islandEvents->scenes, change->island);
        } else warning(" :: ERROR :: class defining island events was not valid: {}", events);
    }
    // Must follow the eventsClass part, which may replace islandEvents and would lose an entrance
    // set earlier.
    if (const Xml entrance = island.child("firstScene"))
        shellApi->islandEvents->sceneEntrance = DoorParser::parseDoor(entrance);
    shellApi->islandName = useString(island.child("name"), "The Island");
    if (const Xml events = island.child("permanentEvents")) {
        // Starts an empty list, which drops the events of an earlier island. An element without
        // events thus gives an empty list, not an unset one.
        ProxyUtils::permanentEvents.emplace();
        for (const Xml& event : events.children("event")) ProxyUtils::permanentEvents->push_back(getString(event));
    }
    if (const Xml items = island.child("itemIdMap")) readItems(items);
}

void SetupIslandData::readItems(const Xml& itemIdMap) {
    // From here the list is set, even if the map holds no items; without an itemIdMap it stays
    // unset.
    auto& valid = shellApi->itemManager()->validCurrentItems.emplace();
    for (const Xml& element : itemIdMap.children("item")) {
        const std::string item = getString(element.find("id"));
        const double number = getNumber(element);
        // An item "rope" with number 12 is stored as "rope" to 12 and as 12 to "rope". If two
        // items share a number, the later one takes the reverse entry, while both are listed as
        // valid.
        ProxyUtils::itemToIdMap[change->island][item] = number;
        ProxyUtils::idToItemMap[change->island][toInt(number)] = item;
        valid.push_back(item);
    }
}

} // namespace game
