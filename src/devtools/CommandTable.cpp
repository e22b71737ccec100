/*
 * Turns a list of words into work on the running game. run() finds a member function for the first
 * word in a static table, and that function reads its arguments from the words behind it. Some
 * commands do fixed work on the managers, the scene or the profile, while others hand their words
 * to call(), which finds an operation by name. A command that can't go on either throws Error,
 * which run() turns into an answer, or returns a failed answer itself. What a command changes is
 * kept in the shell's objects or in global settings, not in the table.
 */
#include "devtools/CommandTable.h"

#include "devtools/ConsoleCommand.h"
#include "devtools/helpScreen.h"
#include "devtools/operations.h"
#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/components/TargetSpatial.h"
#include "engine/managers/GroupManager.h"
#include "engine/systems/PerformanceMonitorSystem.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PerformanceUtils.h"
#include "game/data/ProxyUtils.h"
#include "game/data/ads/IAdManager.h"
#include "game/data/island/IslandEvents.h"
#include "game/data/item/CardSet.h"
#include "game/group/CameraGroup.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ItemManager.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/SceneManager.h"
#include "game/multiplayer/SFAntGroup.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/SFScenePlayerSystem.h"
#include "game/multiplayer/SmartFoxManager.h"
#include "game/scene/template/GameScene.h"
#include "game/systems/motion/NavigationSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/base/Error.h"
#include "platform/display/TextField.h"

#include <fmt/core.h>
#include <map>

namespace devtools {

using Words = CommandTable::Words;

namespace {
// A missing word reads as empty, so that commands with optional arguments needn't check the count.
std::string wordAt(const Words& words, size_t index) { return index < words.size() ? words[index] : ""; }

// Where it reads as a flag or a number it is one, but not if its text would change: "007" stays an item's name.
Value argument(const std::string& word) {
    const Value value = DataUtils::castToType(word);
    return value.text() == word ? value : Value(word);
}

// Finds the operation by the object's exact class and hands it the words from firstArgument on.
// The callers differ in that index: shellNamed() passes 1, because word 0 is the operation itself,
// shell() and scene() pass 2, and shellGet() passes 3. An unknown name throws, and run() answers
// with the message.
Value call(Object& object, const std::string& name, const Words& words, size_t firstArgument) {
    const Operation* operation = operationNamed(object.exactClass(), name);
    if (!operation) throw Error(fmt::format("{} knows no \"{}\"", shortName(object.exactClass()), name));
    Value::List arguments;
    for (size_t i = firstArgument; i < words.size(); ++i) arguments.push_back(argument(words[i]));
    return (*operation)(&object, std::move(arguments));
}

// The result refers into the given words and lives no longer than they do. Only a missing name
// throws; an empty one is returned as it is.
const std::string& nameIn(const Words& words) {
    if (words.size() < 2) throw Error(words[0] + " needs a name");
    return words[1];
}

// The text looks like that of a caught Error, but "known" stays true. The console therefore stores
// such a line in its history and tells its listeners, which it doesn't do after a throw.
Answer failure(const std::string& what) { return {.text = "ERROR : " + what, .failed = true}; }
} // namespace

CommandTable::CommandTable(ShellApi* shellApi) : shellApi_(shellApi) { registerOperations(); }

// Returns null for a word that isn't in the table. The match is exact, so upper and lower case
// differ.
CommandTable::Command CommandTable::named(std::string_view word) {
    using namespace ConsoleCommand;
    using Table = CommandTable;
    // Built on the first call and kept from then on. Commands may share a method: five lead to
    // shellNamed(), which reads the operation's name from word 0, so their words must also be
    // names of shell operations.
    static const std::map<std::string_view, Command> table{
        {HELP, &Table::help},
        {HIDE, &Table::accept},
        {FPS, &Table::accept},
        {SHOW_MOBILE_ADS, &Table::accept},
        {UNRECOGNIZED_COMMAND, &Table::unrecognized},
        {CLEAR_HISTORY, &Table::clearHistory},
        {SHELL, &Table::shell},
        {COMPLETE_EVENT, &Table::shellNamed},
        {TRIGGER_EVENT, &Table::shellNamed},
        {REMOVE_EVENT, &Table::shellNamed},
        {GET_ITEM, &Table::shellNamed},
        {REMOVE_ITEM, &Table::shellNamed},
        {SHELL_GET, &Table::shellGet},
        {SCENE, &Table::scene},
        {LOAD_SCENE, &Table::loadScene},
        {LOAD_POPUP, &Table::loadPopup},
        {SAVE_SCENE, &Table::saveScene},
        {SHARE_SCENE, &Table::shareScene},
        {ANT_FARM, &Table::antFarm},
        {SHOW_ALL_SCENES, &Table::showAllScenes},
        {SHOW_EVENTS, &Table::showEvents},
        {SHOW_ALL_EVENTS, &Table::showAllEvents},
        {CLEAR_EVENTS, &Table::clearEvents},
        {SHOW_ITEMS, &Table::showItems},
        {SHOW_ALL_ITEMS, &Table::showAllItems},
        {CLEAR_ITEMS, &Table::clearItems},
        {CLEAR_PROFILE, &Table::clearProfile},
        {SHOW_PROFILE_LOOKS, &Table::showProfileLooks},
        {SET_PART, &Table::setPart},
        {SET_LANGUAGE, &Table::setLanguage},
        {SET_GUEST, &Table::setGuest},
        {SET_QUALITY_LEVEL, &Table::setQualityLevel},
        {SHOW_PATH, &Table::showPath},
        {SHOW_ENTITY_COUNT, &Table::showEntityCount},
        {FREE_CAMERA, &Table::freeCamera},
        {NO_CLIP, &Table::noClip},
    };
    const auto found = table.find(word);
    return found == table.end() ? nullptr : found->second;
}

// Needs at least one word, since the first is read without a check.
Answer CommandTable::run(const Words& words) {
    const Command command = named(words[0]);
    if (!command) return {.text = "Unrecognized command : '" + words[0] + "'", .known = false, .failed = true};
    try {
        // Only Error becomes an answer here; other exceptions go on to the caller. What a command
        // did before it threw isn't undone.
        return (this->*command)(words);
    } catch (const Error& reason) {
        return {.text = std::string("ERROR : ") + reason.what(), .known = false, .failed = true};
    }
}

Answer CommandTable::help(const Words&) { return {std::string(helpScreen)}; }
// The empty answer counts as known, and that makes the console dispatch triggerCommand with the
// words, through which the listeners learn of them.
Answer CommandTable::accept(const Words&) { return {}; }
Answer CommandTable::unrecognized(const Words&) { return {.known = false}; }
Answer CommandTable::clearHistory(const Words&) {
    shellApi_->longTermMemoryManager()->clearDevCommandHistory();
    return {};
}

// --- whatever can be called by name

Answer CommandTable::shell(const Words& words) {
    call(*shellApi_, nameIn(words), words, 2);
    return {};
}
Answer CommandTable::shellNamed(const Words& words) {
    // Getting an item tells whether it was added, and completing an event whether it is new.
    const bool inVain = call(*shellApi_, words[0], words, 1) == Value(false);
    // A result equal to false isn't a failure: the answer only carries the remark, and the console
    // still keeps the line in its history.
    return {inVain ? "Nothing has changed." : ""};
}
Answer CommandTable::shellGet(const Words& words) {
    // Lets the usage text show what is missing. With the getter "itemManager" alone it reads
    // "getter: itemManager & command: null".
    const auto orNull = [&](size_t index) { return index < words.size() ? words[index] : "null"; };
    if (words.size() < 3)
        return {.text = fmt::format("Invalid console usage : processShellGetCommand requires getter: {} & command: {} "
                                    "to be specifiied.",
                                    orNull(1), orNull(2)),
                .failed = true};
    // The getter is looked up among the fields of the shell's class. A name without a field and a
    // field without an object both leave "held" without one, so both end in the same Error.
    const Field* property = fieldNamed(shellApi_->exactClass(), words[1]);
    const Value held = property ? property->value(shellApi_) : Value();
    if (!held.object()) throw Error("The shell has no " + words[1]);
    // Words 1 and 2 are used up by the getter and the operation.
    call(*held.object(), words[2], words, 3);
    return {};
}
Answer CommandTable::scene(const Words& words) {
    call(*currentScene(), nameIn(words), words, 2);
    return {};
}

// --- scenes and popups

const Ref<Scene>& CommandTable::currentScene() const {
    const Ref<Scene>& scene = shellApi_->sceneManager()->currentScene();
    if (!scene) throw Error("There is no scene");
    return scene;
}

const Ref<Entity>& CommandTable::player() const {
    if (!shellApi_->player) throw Error("The player has no avatar");
    return shellApi_->player;
}

Answer CommandTable::loadScene(const Words& words) {
    std::string path = nameIn(words);
    // A name without a dot is short and gets completed for an island: the one in word 2, or else
    // the current one. With {"loadScene", "StandaloneMotion", "examples"} the island is
    // "examples". A name with a dot is used as it stands, and word 2 is then ignored.
    if (path.find('.') == path.npos)
        path = ProxyUtils::getSceneClassName(path, words.size() > 2 ? words[2] : shellApi_->island);
    const SceneTarget target(path);
    if (!target) return failure(path + " is not a valid scene.");
    // Replaces the default, which is already complete, by one that is still open, so that the
    // caller can wait for the scene. It is tied to sceneLoaded before loading begins; otherwise a
    // signal sent during loadScene() would be missed.
    const Answer answer{.over = Done()};
    answer.over.finishOn(shellApi_->sceneManager()->sceneLoaded);
    shellApi_->loadScene(target);
    return answer;
}

Answer CommandTable::loadPopup(const Words& words) {
    std::string path = nameIn(words);
    // A short name is taken to lie beside the current scene: what precedes the first "::" of the
    // scene's name is put before it. In a scene called "a.b::Main", the name "Shop" becomes
    // "a.b.Shop".
    if (path.find('.') == path.npos) {
        const std::string scene = qualifiedName(currentScene()->exactClass());
        path = scene.substr(0, scene.find("::")) + '.' + path;
    }
    // Such a popup needs its ad data when it is created, which the plain create() below doesn't
    // pass.
    if (path.find("game.scenes.custom.Ad") != path.npos) return loadAd(path);
    const Ref<Object> made = create(path, Kind::Popup);
    // The cast gives null for an object of another type as well as for no object, so one check
    // covers both.
    const Ref<DisplayGroup> popup = dynamic_cast<DisplayGroup*>(made.get());
    if (!popup) return failure(path + " is not a valid Popup.");
    // Set before the popup joins the scene, so that it has a place to draw in from the start.
    popup->container = currentScene()->overlayContainer;
    currentScene()->addChildGroup(popup);
    return {};
}

Answer CommandTable::loadAd(const std::string& path) {
    const Ref<IAdManager> ads = shellApi_->getManager<IAdManager>();
    // Only looks the class up. The object is made further down, once there is data to give it.
    const Class* popup = classNamed(path, Kind::Popup);
    if (!ads || !popup) return failure(path + " doesn't have a corresponding main street quest");
    if (const Ref<AdData> data = ads->getAdData(ads->mainStreetType(), false)) {
        const Ref<Object> made = create(*popup, {currentScene()->overlayContainer, data});
        currentScene()->addChildGroup(Ref<Group>(dynamic_cast<Group*>(made.get())));
    }
    return {};
}

// Checks everything before it registers the manager, so a refused command leaves the shell as it
// was. An existing manager is used again.
Ref<GameScene> CommandTable::prepareMultiplayer() {
    const Ref<GameScene> scene = dynamic_cast<GameScene*>(currentScene().get());
    if (!scene || !scene->isReady() || !shellApi_->player) throw Error("Only a scene with an avatar can be shared.");
    if (!shellApi_->smartFoxManager()) shellApi_->addManager(make<SmartFoxManager>());
    return scene;
}

Answer CommandTable::antFarm(const Words&) {
    // The group joins the scene before the connection is begun.
    SFAntGroup::addTo(*prepareMultiplayer());
    shellApi_->smartFoxManager()->connect();
    return {};
}

Answer CommandTable::shareScene(const Words& words) {
    const Ref<GameScene> scene = prepareMultiplayer();
    // Saying it again starts afresh, as after a lost connection.
    if (const Ref<Group> earlier = scene->getGroupById(SFSceneGroup::GROUP_ID)) scene->removeGroup(earlier);
    // Assigned each time, so sharing again without "silent" switches it off. As "silent" and
    // "debug" are both read from word 1, only one of them can be chosen.
    SFScenePlayerSystem::TEST_TIMEOUT = wordAt(words, 1) == "silent";
    scene->addChildGroup(make<SFSceneGroup>(wordAt(words, 1) == "debug"));
    return {};
}

Answer CommandTable::saveScene(const Words&) {
    // Read first, so that without an avatar this throws before the profile is changed.
    const Point place = this->player()->get<Spatial>()->position();
    const Ref<ProfileData> player = shellApi_->currentProfile();
    // StartGame::loadFirstScene() takes up the scene and the position from these fields. The
    // stored direction keeps its earlier value.
    player->island = shellApi_->island;
    player->scene = qualifiedName(currentScene()->exactClass());
    player->lastX = place.x;
    player->lastY = place.y;
    shellApi_->saveGame();
    return {};
}

Answer CommandTable::showAllScenes(const Words&) {
    const Ref<IslandEvents> island = shellApi_->islandEvents;
    // No island events and an empty list of scenes give the same message.
    return list("All Scenes", island ? island->scenes : Words(), "No scenes in IslandEvents.");
}

// --- events and items

Answer CommandTable::showEvents(const Words& words) {
    return list("Completed Events", shellApi_->getEvents(wordAt(words, 1)), "No Completed Events.");
}
Answer CommandTable::showAllEvents(const Words&) {
    return list("All Events", ProxyUtils::permanentEvents.value_or(Words()), "No permanent Events in island.xml.");
}
Answer CommandTable::clearEvents(const Words& words) {
    const Ref<GameEventManager> events = shellApi_->gameEventManager();
    if (words.size() > 1) events->reset(words[1]);
    else events->reset();
    // Saved at once, so that the reset isn't confined to the running game.
    shellApi_->saveGame();
    return {};
}

Answer CommandTable::showItems(const Words& words) {
    return list("Current Items", shellApi_->getCardSet(wordAt(words, 1)).cardIds, "No Items.");
}
Answer CommandTable::showAllItems(const Words&) {
    Words items;
    // The outer map is keyed by island and the inner one by item. Only the item names are listed,
    // and an island without an entry gives the message for an empty list.
    if (const Map<double>* numbers = ProxyUtils::itemToIdMap.find(shellApi_->island))
        for (const auto& [item, number] : *numbers) items.push_back(item);
    return list("All Items", items, "No Items in island.xml.");
}
Answer CommandTable::clearItems(const Words& words) {
    const Ref<ItemManager> items = shellApi_->itemManager();
    if (words.size() > 1) items->reset(words[1]);
    else items->reset();
    shellApi_->saveGame();
    return {};
}

// Lines end between two entries, before the text gets wider than the view.
Answer CommandTable::list(std::string_view heading, const Words& entries, std::string_view none) const {
    if (entries.empty()) return {std::string(none)};
    // Serves only as a measure and is never added to a container.
    const Ref<TextField> measure = make<TextField>();
    std::string text = fmt::format("{} : \n", heading), line;
    for (const std::string& entry : entries) {
        // Compares addresses rather than texts, so an entry that merely equals the last one still
        // gets its comma. The loop must therefore go by reference.
        const std::string more = &entry == &entries.back() ? entry : entry + ", ";
        measure->setText(line + more);
        // The width is tried with the new entry included. If that is too wide, the line so far is
        // moved to the text and the entry opens the next one: when "a, b, " fits but "a, b, c"
        // doesn't, the result is "a, b, ", a break, and "c". An entry is never split, however wide
        // it is.
        if (measure->textWidth() > shellApi_->viewportWidth) text += std::exchange(line, "") + '\n';
        line += more;
    }
    // The last line hasn't been moved to the text yet when the loop ends.
    return {text + line};
}

// --- the player

Answer CommandTable::clearProfile(const Words& words) {
    shellApi_->profileManager()->clear(wordAt(words, 1));
    return {};
}

Answer CommandTable::showProfileLooks(const Words&) {
    std::string text;
    // Goes through all profiles that the manager holds, not just the current one.
    for (const auto& [login, player] : shellApi_->profileManager()->profiles())
        text += fmt::format("Login: {}\nAvatar Name: {}\nPlayer Look: {}\n\n", login, player->avatarName(),
                            player->look->toString());
    return {text};
}

Answer CommandTable::setPart(const Words& words) {
    // Surplus words are refused as well, so an id with a blank in it isn't silently cut short.
    if (words.size() != 3) throw Error("setPart needs a type and an id");
    SkinUtils::setSkinPart(player(), wordAt(words, 1), wordAt(words, 2));
    return {};
}

Answer CommandTable::setLanguage(const Words& words) {
    shellApi_->setPreferredLanguage(nameIn(words));
    shellApi_->saveGame();
    return {};
}

Answer CommandTable::setGuest(const Words&) {
    // Must be a reference: a copy would be flipped and the profile left unchanged. Unlike
    // setLanguage(), this doesn't save.
    bool& guest = shellApi_->currentProfile()->isGuest;
    guest = !guest;
    return {};
}

// --- the picture

Answer CommandTable::setQualityLevel(const Words& words) {
    // Changes the value for the running program only; nothing is saved here.
    PerformanceUtils::qualityLevel = toInt(toNumber(wordAt(words, 1)));
    return {};
}

Answer CommandTable::showPath(const Words&) {
    // Each call flips the setting. In a scene without this system the command does nothing.
    if (const Ref<NavigationSystem> walkers = currentScene()->getSystem<NavigationSystem>())
        walkers->setDebug(!walkers->debug());
    return {};
}

// Also without a scene or while one hangs: then the answer is needed most.
Answer CommandTable::showEntityCount(const Words&) {
    // Goes through the group manager, because currentScene() would throw when there is no scene.
    const Ref<PerformanceMonitorSystem> monitor =
        shellApi_->groupManager()->systemManager()->getSystem<PerformanceMonitorSystem>();
    if (monitor) monitor->showEntityCount = !monitor->showEntityCount;
    // True only if the display has just been switched off. Switching it on gives a report, and so
    // does a missing monitor, which can't show anything itself.
    const bool off = monitor && !monitor->showEntityCount;
    return {off ? "" : PerformanceMonitorSystem::report(*shellApi_)};
}

// --- the free camera: the view follows the pointer. It lasts as long as its target is in the scene

Answer CommandTable::freeCamera(const Words& words) {
    // Here the avatar stays where it is, while noClip() makes it follow the pointer too.
    toggleFreeCamera(words, false);
    return {};
}
Answer CommandTable::noClip(const Words& words) {
    toggleFreeCamera(words, true);
    return {};
}

// Works as a switch. Whether an entity with this id is in the scene is the only record that the
// free camera is on, and both commands share it: the first call creates the entity, the next one
// removes it.
void CommandTable::toggleFreeCamera(const Words& words, bool movePlayer) {
    constexpr char id[] = "noClipTarget";
    const Ref<Scene> scene = currentScene();
    const Ref<Entity> player = this->player(), input = shellApi_->inputEntity;
    const Ref<Spatial> ofPlayer = player->get<Spatial>();
    const Ref<Entity> camera = scene->getEntityById(CameraGroup::CAMERA_ID);
    // Checked before anything is changed. The hit container is needed because the target is
    // created in it.
    if (!camera || !scene->hitContainer()) throw Error("The scene has no camera");
    // A reference to the camera's own field, so assigning to it turns the camera to something
    // else.
    Ref<Spatial>& seen = camera->get<TargetSpatial>()->target;

    if (const Ref<Entity> target = scene->getEntityById(id)) {
        // The camera returns to the avatar before the target goes, so it isn't left with the place
        // of a removed entity.
        seen = ofPlayer;
        if (movePlayer) EntityUtils::stopFollowTarget(player);
        scene->removeEntity(target);
        return;
    }
    // Word 1 can replace the default rate of 0.1. The camera's target and the avatar get the same
    // rate.
    const double rate = DataUtils::useNumber(wordAt(words, 1), 0.1);
    const EntityUtils::Following pointer{.rate = rate, .applyCameraOffset = true};
    const Ref<Entity> target = EntityUtils::createSpatialEntity(scene, make<Container>(), &*scene->hitContainer());
    // Without the id the next call wouldn't find the target, and would add a second one instead of
    // ending the mode.
    target->add<Id>(id);
    EntityUtils::followTarget(target, input, pointer);
    if (movePlayer) EntityUtils::followTarget(player, input, pointer);
    // Comes last, when the target is complete and already follows the pointer.
    seen = target->get<Spatial>();
}

} // namespace devtools
