#pragma once
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <map>
#include <optional>

// Islands, scenes, events, items and genders by the names that the servers, the saved profile and the older browser
// game use. A scene bears one of three:
//     its class       "game.scenes.start.startScreen::StartScreen"
//     when stored     "game.scenes.start.startScreen.StartScreen"
//     on the server   "startScreen", its folder
namespace game::ProxyUtils {

constexpr std::string_view GENDER_MALE = "M", GENDER_FEMALE = "F";

inline std::optional<std::vector<std::string>> permanentEvents; // of the island; unset until one lists them
inline Map<Map<double>> itemToIdMap;                            // island, item: the server's number
inline Map<std::map<int, std::string>> idToItemMap;

// --- addresses
bool isTestServer(std::string_view url);
std::string getBrowserHostFromLoaderUrl(std::string_view url); // with its port; no web address raises an error
Value getQueryStringData(const ValueMap& startParameters, std::string_view key = "");

// --- events, items, genders
std::string convertEventToServerFormat(std::string_view event, std::string_view island);
// NaN and a trace for an item without a number. Those of "custom" and "store" are numbers themselves.
double convertItemToServerFormat(std::string_view item, std::string_view island = "", const Map<double>* ids = nullptr);
std::string_view convertGenderToServerFormat(std::string_view gender);
std::string_view convertGenderFromAS2ToServerFormat(double number);

// --- islands: "family", "Family_as3", and "Family" in the older game
std::string convertIslandToServerFormat(std::string_view island);
std::string convertIslandFromServerFormat(std::string_view name);
std::string convertIslandToAS2Format(std::string_view island);

// --- scenes, by class name or stored name
std::string convertSceneNameToStorageFormat(std::string_view name);
std::string convertSceneToServerFormat(std::string_view name);
std::string getIslandFromScene(std::string_view name);
std::string getSceneFilePath(std::string_view name); // "scenes/start/startScreen/"
std::vector<std::string> getIslandAndScene(std::string_view name);
std::string convertSceneToStorageFormat(const Object* scene);
std::string convertSceneToServerFormat(const Object* scene);
std::string getIslandFromScene(const Object* scene);

std::string getSceneClassName(std::string_view scene, std::string_view island);
Class* getSceneClass(std::string_view scene, std::string_view island); // an unknown one raises an error

} // namespace game::ProxyUtils
