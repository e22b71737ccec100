/*
 * Describes to the console which operations and managers it can reach by name.
 * registerOperations() goes through a list of classes, and for each one not yet described picks
 * the addTo() overload that fills its ClassOf. Most entries bind a method directly; a few go
 * through small functions that take an object and a list of values, unpack them and make the call.
 * The managers are fields of the shell, so a path starts there and goes on to their own
 * operations.
 */
#include "devtools/operations.h"

#include "engine/ShellApi.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/SoundManager.h"
#include "game/managers/DLCManager.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/IIslandManager.h"
#include "game/managers/ItemManager.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/SceneManager.h"
#include "game/multiplayer/SmartFoxManager.h"
#include "game/scene/Scene.h"
#include "platform/data/classes.h"

namespace devtools {

namespace {
// Makes a getter of ShellApi readable as a field under the given name. The getter is a template
// argument, so the lambda needs no capture. The setter does nothing: assigning to such a field
// leaves the manager as it is.
template <auto manager> void shares(ClassOf<ShellApi>& c, std::string_view name) {
    c.field(
        name, [](const ShellApi& shell) { return Value((shell.*manager)()); }, [](ShellApi&, const Value&) {});
}

// Written by hand because the method takes its options as a struct, which a list of values can't
// fill by itself. It reads given[3] without a check, so it relies on the defaults in its
// registration to bring the list to four. The cast is unchecked too: register it for ShellApi
// alone.
Value loadScene(Object* shell, const Value::List& given) { // name, x, y, direction
    static_cast<ShellApi*>(shell)->loadScene(
        given[0].text(), {.x = given[1].number(), .y = given[2].number(), .direction = given[3].text()});
    return {};
}
// The second argument is passed on as a Value, so a field can take whatever kind was given. As
// above, the defaults must bring the list to four.
Value setUserField(Object* shell, const Value::List& arguments) { // field, value, island, toServer
    static_cast<ShellApi*>(shell)->setUserField(arguments[0].text(), arguments[1], arguments[2].text(),
                                                {.toServer = arguments[3].flag()});
    return {};
}
Value saveLook(Object* shell, const Value::List&) {
    static_cast<ShellApi*>(shell)->saveLook();
    return {};
}
Value loadPackage(Object* packages, const Value::List& given) {
    static_cast<DLCManager*>(packages)->loadContentById(given[0].text());
    return {};
}
Value outputLog(Object* shell, const Value::List&) {
    static_cast<ShellApi*>(shell)->outputLog();
    return {};
}
// Takes the whole list, however long, as the parts of the link, and hands the result back as the
// answer.
Value generateInternalLink(Object* shell, const Value::List& parts) {
    return static_cast<ShellApi*>(shell)->generateInternalLink(fromValue<std::vector<std::string>>(parts));
}
Value traceTexts(Object* texts, const Value::List&) {
    static_cast<LanguageManager*>(texts)->debugTrace();
    return {};
}

void addTo(ClassOf<ShellApi>& c) {
    // The numbers are the fewest and the most arguments, and the list fills in the last ones: with
    // 1 and 4, three defaults are needed. `loadScene Main` thus arrives as the name, two times
    // notGiven and "". notGiven keeps an omitted x or y apart from a real 0.
    c.operation({"loadScene", 1, 4, loadScene, {notGiven, notGiven, ""}});
    c.operation<&ShellApi::completeEvent>("completeEvent", {""});
    c.operation<&ShellApi::triggerEvent>("triggerEvent", {false, true, ""});
    c.operation<&ShellApi::removeEvent>("removeEvent", {"", true});
    c.operation<&ShellApi::getItem>("getItem", {"", false});
    c.operation<&ShellApi::showItem>("showItem", {""});
    c.operation<&ShellApi::removeItem>("removeItem", {""});
    // Field and value are required; the other two default to no island and to false for toServer.
    c.operation({"setUserField", 2, 4, setUserField, {"", false}});
    c.operation<&ShellApi::saveGame>("saveGame").operation<&ShellApi::resetData>("resetData", {""});
    c.operation<&ShellApi::resetIslandData>("resetIslandData").operation({"saveLook", 0, 0, saveLook});
    c.operation<&ShellApi::setPreferredLanguage>("setPreferredLanguage");
    c.operation<&ShellApi::setGeneralSettings>("setGeneralSettings", {notGiven, notGiven, notGiven, notGiven});
    c.operation<&ShellApi::setDefaultCursor>("setDefaultCursor");
    c.operation<&ShellApi::clearFileCache>("clearFileCache").operation({"outputLog", 0, 0, outputLog});
    // From 1 to 9 parts and no defaults, since the function takes the list as it comes and doesn't
    // index into it.
    c.operation({"generateInternalLink", 1, 9, generateInternalLink});

    shares<&ShellApi::fileManager>(c, "fileManager");
    shares<&ShellApi::sceneManager>(c, "sceneManager");
    shares<&ShellApi::profileManager>(c, "profileManager");
    shares<&ShellApi::gameEventManager>(c, "gameEventManager");
    shares<&ShellApi::itemManager>(c, "itemManager");
    shares<&ShellApi::languageManager>(c, "languageManager");
    shares<&ShellApi::dlcManager>(c, "dlcManager");
    shares<&ShellApi::smartFoxManager>(c, "smartFoxManager");
    // The getter here is a template, so its instance for SoundManager is named in full to get a
    // pointer to it.
    shares<&ShellApi::getManager<SoundManager>>(c, "soundManager");
}

void addTo(ClassOf<FileManager>& c) { c.operation<&FileManager::recordManifests>("recordManifests"); }
void addTo(ClassOf<SceneManager>& c) {
    c.operation<&SceneManager::reloadScene>("reloadScene").operation<&SceneManager::removeScene>("removeScene");
}
void addTo(ClassOf<ProfileManager>& c) {
    c.operation<&ProfileManager::save>("save").operation<&ProfileManager::clear>("clear", {""});
    c.operation<&ProfileManager::create>("create", {false});
    c.operation<&ProfileManager::setActiveLogin>("setActiveLogin");
    c.operation<&ProfileManager::updateLogin>("updateLogin");
}
void addTo(ClassOf<GameEventManager>& c) { c.operation<&GameEventManager::checkEventGroups>("checkEventGroups"); }
void addTo(ClassOf<ItemManager>& c) { c.operation<&ItemManager::giveActivityCards>("giveActivityCards"); }
void addTo(ClassOf<LanguageManager>& c) { c.operation({"debugTrace", 0, 0, traceTexts}); }
void addTo(ClassOf<DLCManager>& c) {
    c.operation({"loadContentById", 1, 1, loadPackage});
    c.operation<&DLCManager::cancelAllContentDownloads>("cancelAllContentDownloads");
}
void addTo(ClassOf<SoundManager>& c) {
    c.operation<&SoundManager::setMixerVolume>("setMixerVolume");
    // Defaults belong to the last parameters, in their order, so a change to the method's
    // signature has to be followed here.
    c.operation<&SoundManager::muteMixer>("muteMixer", {true, 0});
    c.operation<&SoundManager::playLibrarySound>("playLibrarySound", {1});
}
void addTo(ClassOf<SmartFoxManager>& c) {
    using M = SmartFoxManager;
    c.operation<&M::connect>("connect").operation<&M::disconnect>("disconnect").operation<&M::leaveRoom>("leaveRoom");
    c.operation<&M::getAnts>("getAnts", {1}).operation<&M::clearAnts>("clearAnts");
    c.operation<&M::viewPort>("viewPort", {true}).operation<&M::stats>("stats", {false});
}
void addTo(ClassOf<Scene>& c) {
    c.operation<&Scene::pause>("pause", {true, false}).operation<&Scene::unpause>("unpause", {true, false});
}

// The lambda takes a null pointer only to deduce C from its type; it is never dereferenced. A
// class that already has data is left alone. The description is a local that isn't stored here, so
// whatever outlives the call is kept by ClassOf itself. The addTo() overloads have to stand above
// this template, or the lookup doesn't find them.
template <class... T> void registerAll() {
    const auto one = []<class C>(ClassOf<C>*) {
        if (classOf<C>.data) return;
        ClassOf<C> description;
        addTo(description);
    };
    (one(static_cast<ClassOf<T>*>(nullptr)), ...);
}
} // namespace

void registerOperations() {
    // A new class needs its place in this list as well as an addTo(): without the overload it
    // doesn't compile, and without the place its operations are never registered.
    registerAll<ShellApi, FileManager, SceneManager, ProfileManager, GameEventManager, ItemManager, LanguageManager,
                DLCManager, SoundManager, SmartFoxManager, Scene>();
}

} // namespace devtools
