/*
 * Rewrites names by plain string work on letter case, the "_as3" suffix and the dotted parts of a
 * class name. The scene functions share one helper that picks a package by index, and the
 * overloads for scene objects fetch the qualified class name and then take the same path. Item
 * conversion differs, as it needs a table of ids from its caller. Failures are reported in
 * different ways: a malformed browser URL throws, an unconvertible item is logged and gives NaN,
 * and a scene name with too few packages gives empty parts.
 */
#include "game/data/ProxyUtils.h"

#include "engine/util/DataUtils.h"
#include "engine/util/StringUtil.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"
#include "platform/files/LocalStore.h"

#include <algorithm>

namespace game::ProxyUtils {

using StringUtil::capitalised;

namespace {
constexpr std::string_view serverSuffix = "_as3";

std::string uncapitalised(std::string_view name) {
    return name.empty() ? "" : StringUtil::lowerCase(name.substr(0, 1)).append(name.substr(1));
}
std::string_view withoutSuffix(std::string_view name) {
    // Cuts the last four characters without comparing them, so the caller must know that the
    // suffix is there. The min turns a shorter name into an empty one.
    return name.substr(0, name.size() - std::min(name.size(), serverSuffix.size()));
}

// Returns one package of "game.scenes.start.startScreen::StartScreen" by index, or "" past the last.
std::string package(std::string_view name, int number) {
    // A stored name has no "::" and stays whole, yet the indexes agree: 0 is "game", 1 "scenes", 2
    // the island and 3 the scene's folder.
    name = name.substr(0, name.find("::"));
    while (number-- > 0) {
        const size_t point = name.find('.');
        if (point == name.npos) return "";
        name.remove_prefix(point + 1);
    }
    return std::string(name.substr(0, name.find('.')));
}
} // namespace

Ref<LocalStore> getAS2LSO(std::string_view name) { return LocalStore::open(name); }
Ref<LocalStore> as2lso() { return getAS2LSO("Char"); }

bool isTestServer(std::string_view url) {
    // These parts count anywhere in the URL and are case-sensitive, unlike the scheme below.
    for (const char* part : {"ext2", "proof", "dev", "mobile", "island"})
        if (url.find(part) != url.npos) return true;
    return StringUtil::lowerCase(url).starts_with("app:/");
}

std::string getBrowserHostFromLoaderUrl(std::string_view url) {
    if (url.starts_with("app:/") || url.starts_with("file:/")) {
        trace("Error :: ProxyUtils : getBrowserHostLoaderUrl : not a browser url: {}", url);
        return "";
    }
    const size_t slashes = url.find("//");
    const std::string_view protocol = url.substr(0, slashes);
    if (protocol != "http:" && protocol != "https:")
        throw Error("Can't handle unknown URL protocol " + std::string(url));
    std::string_view rest = slashes == url.npos ? "" : url.substr(slashes);
    // From "//host:80/a" this leaves "host:80/a", and the cut at index 7 gives "host:80". The min
    // covers a rest without a host, where the search finds nothing. A host with no slash after it
    // throws.
    rest.remove_prefix(std::min(rest.find_first_not_of('/'), rest.size()));
    const size_t end = rest.find('/');
    if (end == rest.npos) throw Error("Can't find the hostname in " + std::string(rest));
    return std::string(rest.substr(0, end));
}

Value getQueryStringData(const ValueMap& startParameters, std::string_view key) {
    return key.empty() ? Value(startParameters) : startParameters[key];
}

std::string convertEventToServerFormat(std::string_view event, std::string_view island) {
    // "started" on "Family" becomes "family_as3_started", while "visited" would become
    // "family_visited".
    return StringUtil::lowerCase(island) + "_" + (event == "started" ? "as3_started" : std::string(event));
}

double convertItemToServerFormat(std::string_view item, std::string_view island, const Map<double>* ids) {
    // Three cases follow. An item of a named island has no number of its own and needs the table.
    // One of "custom" or "store" is parsed, and the table is ignored. Without an island the text
    // is parsed first and a table entry replaces the result; if the table lacks the item, the
    // parsed number stays.
    const bool fromIsland = DataUtils::validString(island),
               named = fromIsland && island != "custom" && island != "store";
    double number = named ? notGiven : toNumber(item);
    if (named && !ids)
        trace("Error :: ProxyUtils :: convertItemToServerFormat :: card {} is from island {} and requires mapping to a "
              "numeric id.",
              item, island);
    if (ids && (named || !fromIsland)) {
        if (const double* known = ids->find(item)) number = *known;
        else
            trace("Error :: ProxyUtils :: convertItemToServerFormat :: card {} from island {} was not able to find a "
                  "numeric id mapping.",
                  item, island);
    }
    if (std::isnan(number))
        trace("ProxyUtils :: Warning, item {} cannot be converted to a number and will not be saved to the server!",
              item);
    return number;
}

std::string_view convertGenderToServerFormat(std::string_view gender) {
    // Whatever is not "F" or "female" counts as male, "Female" and "0" included.
    return gender == GENDER_FEMALE || gender == "female" ? GENDER_FEMALE : GENDER_MALE;
}
std::string_view convertGenderFromAS2ToServerFormat(double number) { return number == 0 ? GENDER_FEMALE : GENDER_MALE; }

std::string convertIslandToServerFormat(std::string_view island) { return capitalised(island).append(serverSuffix); }
std::string convertIslandFromServerFormat(std::string_view name) { return uncapitalised(withoutSuffix(name)); }
std::string convertIslandToAS2Format(std::string_view island) {
    // Accepts both forms: "family" and "Family_as3" each give "Family".
    return capitalised(island.find(serverSuffix) == island.npos ? island : withoutSuffix(island));
}

std::string convertSceneNameToStorageFormat(std::string_view name) {
    std::string stored(name);
    const size_t colons = stored.find("::");
    // A name that is already in the stored form passes through unchanged.
    return colons == stored.npos ? stored : stored.replace(colons, 2, ".");
}
std::string convertSceneToServerFormat(std::string_view name) { return package(name, 3); }
std::string getIslandFromScene(std::string_view name) { return package(name, 2); }
std::string getSceneFilePath(std::string_view name) {
    return package(name, 1) + "/" + package(name, 2) + "/" + package(name, 3) + "/";
}
std::vector<std::string> getIslandAndScene(std::string_view name) { return {package(name, 2), package(name, 3)}; }

std::string convertSceneToStorageFormat(const Object* scene) {
    return convertSceneNameToStorageFormat(qualifiedName(scene->exactClass()));
}
std::string convertSceneToServerFormat(const Object* scene) {
    return convertSceneToServerFormat(qualifiedName(scene->exactClass()));
}
std::string getIslandFromScene(const Object* scene) { return getIslandFromScene(qualifiedName(scene->exactClass())); }

std::string getSceneClassName(std::string_view scene, std::string_view island) {
    // "StartScreen" on "start" gives "game.scenes.start.startScreen.StartScreen", the stored form.
    // The scene's first letter may have either case, but the island is inserted as given.
    return "game.scenes." + std::string(island) + "." + uncapitalised(scene) + "." + capitalised(scene);
}
Class* getSceneClass(std::string_view scene, std::string_view island) {
    return DataUtils::getClass(getSceneClassName(scene, island), Kind::Scene);
}

} // namespace game::ProxyUtils
