// The items that lie in a scene, the cards, and the islands' local maps.

#include "check-content/ClipPattern.h"
#include "check-content/checks.h"
#include "game/cards/CardContentView.h"
#include "game/cards/cardActions.h"
#include "game/cards/cardConditions.h"
#include "platform/data/classes.h"

#include <fmt/format.h>

namespace check {

namespace {

// --- Items in a scene

void sceneItem(const Place& place, const std::string& item) {
    // The item is checked against the island's items in every case, while the XML file under
    // data/items is demanded only if awaitsItsClass is false for the scene.
    islandItem(place, place.file.island(), item);
    if (!awaitsItsClass(place)) file(place, fmt::format("data/items/{}/{}.xml", place.file.island(), item));
}

// The folder belongs to the island, not to the scene, so two scenes of one island that name the
// same asset point to the same file.
void sceneItemArt(const Place& place, const std::string& name) {
    file(place, fmt::format("assets/scenes/{}/items/{}", place.file.island(), name));
}

// The two event names are accepted both as attributes and as child elements. An item has to give
// id, asset, x and y; the rest may be left out.
const Format sceneItems{"data/scenes/*/*/items.xml",
                        {{"*",
                          nothing,
                          {{"@event"},
                           {"event"},
                           {"@triggeredByEvent"},
                           {"triggeredByEvent"},
                           must("id", sceneItem),
                           must("asset", sceneItemArt),
                           must("x", number),
                           must("y", number),
                           {"collection"},
                           {"label", nothing, label()}}}}};

// --- Cards

std::string cardSetOf(const DataFile& card) { return std::filesystem::path(card.path).parent_path().filename(); }

// Returns the parameter with that id, or else the first one.
std::string cardParameter(pugi::xml_node owner, const char* id) {
    // A missing list, an empty list and a parameter without text all end as an empty string,
    // because null nodes of pugixml answer with empty text. Callers can therefore use the result
    // without testing the node. Because of the fallback, asking for "event" in a list whose only
    // entry has another id returns that entry's text.
    const pugi::xml_node list = owner.child("parameters"), named = list.find_child_by_attribute("id", id);
    return (named ? named : list.first_child()).text().get();
}

// A name declared as unwritten passes without a lookup. Any other name has to be known under
// exactly the kind that the caller asks for, so the same name can pass as a popup and fail as a
// scene.
void cardClass(const Place& place, const std::string& name, platform::Kind kind) {
    if (!place.content.isUnwritten(name) && !platform::classNamed(name, kind))
        place.fault(fmt::format("\"{}\" is no class of the right kind, nor declared \"unwritten\"", name));
}

void cardContentClass(const Place& place, const std::string& name) {
    // The views are registered before the lookup, which can only find classes that are known by
    // then. This runs again for each value checked, so the registration has to bear being
    // repeated.
    game::registerCardContentViews();
    cardClass(place, name, platform::Kind::CardContent);
}

// The type decides which parameter is examined and how. An unknown type is reported and ends the
// check, since nothing is known about its parameters. Known types that match no branch pass
// without a look at their parameters.
void cardActionType(const Place& place, const std::string& type) {
    if (!game::isCardActionType(type)) return place.fault(fmt::format("\"{}\" is not an action of a card", type));
    const auto parameter = [&](const char* id) { return cardParameter(place.element, id); };
    const auto needs = [&](const char* xpath, std::string_view what) {
        // The search starts at the card's root and not at the action, because abilities and looks
        // stand beside the buttons, in "specialAbilities" and "looks".
        if (!place.file.root().select_node(xpath)) place.fault(fmt::format("\"{}\" needs {}", type, what));
    };
    // The branches are tried in order and the first match wins, so a new type with one of these
    // endings gets that ending's check. For example, "playSound" with the urlId "door.mp3" asks
    // for sound/door.mp3. An item is looked up in the set that the card's own folder names.
    if (type.ends_with("Event") && parameter("event").empty()) place.fault(fmt::format("\"{}\" names no event", type));
    else if (type.ends_with("Item")) islandItem(place, cardSetOf(place.file), parameter("item"));
    else if (type.ends_with("Popup")) cardClass(place, parameter("className"), platform::Kind::Popup);
    else if (type == "loadScene") cardClass(place, parameter("className"), platform::Kind::Scene);
    else if (type == "addGroup") cardClass(place, parameter("className"), platform::Kind::Group);
    else if (type == "playSound") file(place, "sound/" + parameter("urlId"));
    else if (type == "printPoster") file(place, "assets/" + parameter("path"));
    else if (type.ends_with("Power")) needs("specialAbilities/specialAbility", "an ability");
    else if (type == "costumize" || type.find("Look") != type.npos) needs("looks/look", "a look");
}

void cardConditionType(const Place& place, const std::string& type) {
    if (!game::isCardConditionType(type)) place.fault(fmt::format("\"{}\" is not a condition of a card", type));
}

void cardConditionId(const Place& place, const std::string& id) {
    // A condition without an id goes by its type, so a reference to "hasItem" finds an entry that
    // has only type="hasItem". A card without "conditionals" gives the loop nothing to visit, and
    // the reference is reported.
    for (const pugi::xml_node& condition : place.file.root().child("conditionals"))
        if (id == condition.attribute("id").as_string(condition.attribute("type").value())) return;
    place.fault(fmt::format("the card has no condition \"{}\"", id));
}

void cardTextStyle(const Place& place, const std::string& id) {
    // The element checked is "styleId", so its family is read from the sibling "styleFamily"
    // through the parent. Without one, the family is "card".
    const DataFile* styles = place.content.data("style/styles.xml");
    const std::string family = place.element.parent().child("styleFamily").text().as_string("card");
    // A style's id attribute may list several ids, separated by a comma and a blank. The added
    // separators make only whole ids match: "body, title" becomes ", body, title,", which contains
    // ", title," but not ", tit,".
    const std::string query =
        fmt::format("styles[@id='{}']/style[contains(concat(', ', @id, ','), ', {},')]", family, id);
    // If the style sheet cannot be had, no text is blamed for it; otherwise each styleId of each
    // card would raise a fault.
    if (styles && !styles->root().select_node(query.c_str()))
        place.fault(fmt::format("there is no text style \"{}\"", id));
}

// The back and the content have default files.
void cardArt(const Place& root) {
    // For data/items/tower/key.xml the set is "tower" and the id is "key".
    const std::string set = cardSetOf(root.file), id = std::filesystem::path(root.file.path).stem();
    for (const pugi::xml_node& layer : root.element.child("assets")) {
        // Each layer gets a place of its own, so that a fault points at the layer and not at the
        // card's root.
        const Place place{root.content, root.file, layer};
        const std::string_view role = layer.attribute("id").value();
        // A path that the layer gives itself is left to the "assetPath" rule in cardRules; only
        // layers without one need a default. The back is shared by the whole set, while the
        // content is named after the card. No other role has a default.
        if (layer.child("assetPath")) continue;
        if (role == "cardBack") file(place, fmt::format("assets/items/{}/background.swf", set));
        else if (role == "cardContent") file(place, fmt::format("assets/items/{}/{}.swf", set, id));
        else place.fault("\"assetPath\" is missing");
    }
}

// The pieces that recur are built once as local rules and copied into the tree, so a change to one
// of them, such as the reference to a condition, reaches texts, buttons, actions, assets and the
// value alike.
std::vector<Rule> cardRules() {
    const Rule reference{"conditional", nothing, {must("@id", cardConditionId), {"@isTrue", flag}, {"@decide"}}};
    const Rule parameters{"parameters", nothing, anything()}, effect{"effect", nothing, anything()};
    const Rule x{"x", number}, y{"y", number};
    const Rule action{"action",
                      nothing,
                      {must("@type", cardActionType), {"@blockClose", flag}, {"@tracking"}, parameters, reference}};
    const Rule button{"btn",
                      nothing,
                      {{"@id"},
                       {"@disabled", flag},
                       {"disabled", flag},
                       must("label"),
                       {"index", number},
                       y,
                       effect,
                       reference,
                       {"actions", nothing, {action}}}};
    // This shares the element name "btn" with the rule above, but it stands under "radiobuttons"
    // and needs a "val" instead of a label.
    const Rule radioButton{
        "btn", nothing, {{"@id"}, must("val"), {"color", number}, {"alpha", number}, {"asset", sharedFile}, x, y}};
    const Rule text{"text",
                    nothing,
                    {{"@id"},
                     must("value"),
                     {"styleFamily"},
                     {"styleId", cardTextStyle},
                     {"width", number},
                     {"height", number},
                     x,
                     y,
                     effect,
                     reference}};
    return {
        must("@id"),
        {"name"},
        {"type"},
        {"subType"},
        {"campaignID"},
        {"dontBitmap", flag},
        {"assets", nothing, {{"asset", nothing, {{"@id"}, {"assetPath", sharedFile}, effect, reference}}}},
        {"textfields", nothing, {text}},
        {"buttons", nothing, {button}},
        {"radiobuttons", nothing, {x, y, radioButton}},
        {"contentClass", cardContentClass, {{"className", cardContentClass}, parameters, x, y}},
        {"specialAbilities", nothing, anything()},
        {"looks", nothing, anything()},
        {"conditionals", nothing, {{"conditional", nothing, {{"@id"}, must("@type", cardConditionType), parameters}}}},
        {"value", nothing, {reference}}};
}

const Format cards{"data/items/**.xml", cardRules(), cardArt};

// --- Local maps

void mapSign(const Place& place, const std::string& act) {
    // One map file serves the whole island, and each listed scene is a sign in it.
    const std::string path = "assets/scenes/" + place.file.island() + "/map.swf";
    const TimelineDefinition* art = place.content.clip(path);
    // Without a clip there is nothing to match, so the check turns to the file itself and stops
    // there.
    if (!art) return file(place, path);
    // For the id "Tower" the pattern reads "{bg, content{Tower[up, disabled]}}". Each mismatch
    // becomes a fault of its own.
    for (const std::string& mismatch : ClipPattern::match(*art, "{bg, content{" + act + "[up, disabled]}}"))
        place.fault(path + ": " + mismatch);
}

const Format localMaps{
    "data/scenes/*/map.xml",
    {must("scenes", nothing,
          {{"*", nothing, {must("id", mapSign), must("classPath", scene), {"x", number}, {"y", number}}}})}};

} // namespace

} // namespace check
