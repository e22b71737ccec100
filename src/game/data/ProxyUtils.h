#pragma once
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <map>
#include <optional>

namespace platform {
class LocalStore;
}

// Converts the names of islands, scenes, events, items and genders between the formats of the servers, the saved
// profile and the legacy browser game. A scene has three names:
//     its class       "game.scenes.start.startScreen::StartScreen"
//     when stored     "game.scenes.start.startScreen.StartScreen"
//     on the server   "startScreen", its folder
namespace game::ProxyUtils {

constexpr std::string_view GENDER_MALE = "M", GENDER_FEMALE = "F";

// The current island's permanent events. Unset until an island lists them.
inline std::optional<std::vector<std::string>> permanentEvents;
inline Map<Map<double>> itemToIdMap; // The server's item ids, by island and item.
inline Map<std::map<int, std::string>> idToItemMap;

// --- URLs
bool isTestServer(std::string_view url);
// Returns host and port. Throws if the URL is not HTTP or HTTPS.
std::string getBrowserHostFromLoaderUrl(std::string_view url);
Value getQueryStringData(const ValueMap& startParameters, std::string_view key = "");

// --- The local stores that a web page shares with the legacy game
Ref<LocalStore> getAS2LSO(std::string_view name);
Ref<LocalStore> as2lso(); // The store of its character.

// --- Events, items and genders
std::string convertEventToServerFormat(std::string_view event, std::string_view island);
// Returns the item's numeric id, or logs and returns NaN. Items of "custom" and "store" are numeric already.
double convertItemToServerFormat(std::string_view item, std::string_view island = "", const Map<double>* ids = nullptr);
std::string_view convertGenderToServerFormat(std::string_view gender);
std::string_view convertGenderFromAS2ToServerFormat(double number);

// --- Islands: "family" here, "Family_as3" on the server, "Family" in the legacy game
std::string convertIslandToServerFormat(std::string_view island);
std::string convertIslandFromServerFormat(std::string_view name);
std::string convertIslandToAS2Format(std::string_view island);

// --- Scenes, given by class name or stored name
std::string convertSceneNameToStorageFormat(std::string_view name);
std::string convertSceneToServerFormat(std::string_view name);
std::string getIslandFromScene(std::string_view name);
std::string getSceneFilePath(std::string_view name); // "scenes/start/startScreen/"
std::vector<std::string> getIslandAndScene(std::string_view name);
std::string convertSceneToStorageFormat(const Object* scene);
std::string convertSceneToServerFormat(const Object* scene);
std::string getIslandFromScene(const Object* scene);

std::string getSceneClassName(std::string_view scene, std::string_view island);
// Throws if the scene is unknown.
Class* getSceneClass(std::string_view scene, std::string_view island);

} // namespace game::ProxyUtils
