/*
 * Gathers from an island's scene files and item cards which events are awaited, which are raised,
 * which items are given and where the doors lead, then reports what does not fit together. All of
 * it collects in one StoryFacts, which starts with what the Content already holds for the island.
 * The files must all be read before anything is judged, since a later file may raise what an
 * earlier one waits for.
 */
#include "check-content/islandStory.h"

#include "engine/util/DataUtils.h"
#include "game/dialog/DialogParser.h"

#include <algorithm>
#include <fmt/core.h>

namespace check {

namespace {

using Action = game::DialogTriggerEvent;

// Returns the folder of a scene class: "game.scenes.family.mall.Mall" has "scenes/family/mall/".
std::string folderOfScene(std::string name) {
    // Erasing from behind the last dot keeps that dot, which then becomes the closing slash. A
    // name without a dot ends up empty, since npos + 1 is 0.
    name.erase(name.rfind('.') + 1);
    std::ranges::replace(name, '.', '/');
    return name.starts_with("game/") ? name.substr(5) : name;
}

// Returns the value of a card action's parameter, or that of its first one.
std::string parameter(pugi::xml_node action, const char* id) {
    // A missing list or parameter needs no test: pugixml's null nodes pass through these calls and
    // yield "".
    const pugi::xml_node parameters = action.child("parameters");
    const pugi::xml_node named = parameters.find_child_by_attribute("id", id);
    return (named ? named : parameters.first_child()).text().get();
}

// Serves a single run(): a second one would add the same waits to facts_ again and report them
// twice.
class StoryCheck {
public:
    StoryCheck(Content& content, const std::string& island)
        : content_(content), island_(island), facts_(content.storyFacts(island)) {}

    void run() {
        const DataFile* island = content_.data("data/scenes/" + island_ + "/island.xml");
        // Without this file there is neither an item list nor a first scene to start from, so
        // nothing else is checked.
        if (!island) return content_.fault("data/scenes/" + island_ + "/island.xml", 0, "there is no such island");
        for (const std::string& path : content_.files())
            if (const DataFile* file = content_.data(path)) read(*file);
        for (const StoryFacts::Wait& wait : facts_.awaited)
            if (!isRaised(wait.event))
                content_.fault(
                    wait.path, wait.line,
                    fmt::format("{} \"{}\"",
                                isItem(wait.event) ? "no card has a button that announces" : "nothing raises",
                                wait.event));
        examineItems(*island);
        examineScenes(*island);
    }

private:
    // An event group must return early: its "event" attribute names what the group raises, while
    // in the other scene files that attribute is a wait.
    void read(const DataFile& file) {
        if (file.path.starts_with("data/items/" + island_ + "/")) readCard(file);
        if (!file.path.starts_with("data/scenes/" + island_ + "/")) return;
        if (file.path.ends_with("/eventGroups.xml")) return readGroups(file);
        // The XPath selects attributes, so parent() is needed to get the element whose line a
        // fault will name.
        for (const pugi::xpath_node& event : file.root().select_nodes(".//@event | .//@triggeredByEvent"))
            noteWait(file, event.parent(), event.attribute().value());
        for (const pugi::xpath_node& line : file.root().select_nodes(".//*[@triggerEvent]")) readLine(line.node());
        if (file.path.ends_with("/items.xml"))
            for (const pugi::xml_node item : file.root()) facts_.given.insert(item.child_value("id"));
        // The key must have the same form as the result of folderOfScene(), such as
        // "scenes/family/mall/", or reach() finds no exits.
        if (file.path.ends_with("/doors.xml"))
            for (const pugi::xpath_node& scene : file.root().select_nodes("./*/scene"))
                facts_.exits[file.folder()].insert(scene.node().text().get());
    }

    void noteWait(const DataFile& file, pugi::xml_node element, const std::string& event) {
        facts_.awaited.push_back({event, file.path, file.lineOf(element)});
    }

    // A group raises its own event once the events nested in it have come, so those count as
    // waits.
    void readGroups(const DataFile& file) {
        for (const pugi::xml_node group : file.root()) facts_.raised.insert(group.attribute("event").value());
        for (const pugi::xpath_node& leaf : file.root().select_nodes(".//event/@type"))
            noteWait(file, leaf.parent(), leaf.attribute().value());
    }

    // Of the arguments [a, b], an event line raises a, a giving line gives both, and an exchange
    // gives only b, the last.
    void readLine(pugi::xml_node line) {
        const std::string kind = line.attribute("triggerEvent").value();
        const std::vector<std::string> args = engine::DataUtils::getArray(line.attribute("triggerEventArgs").value());
        if (args.empty()) return;
        if (kind == Action::TRIGGER_EVENT || kind == Action::COMPLETE_EVENT) facts_.raised.insert(args.front());
        else if (kind == Action::GIVE_ITEM) facts_.given.insert(args.begin(), args.end());
        else if (kind == Action::EXCHANGE_ITEMS) facts_.given.insert(args.back());
    }

    void readCard(const DataFile& file) {
        for (const pugi::xpath_node& found : file.root().select_nodes(".//action")) {
            const std::string type = found.node().attribute("type").value();
            if (type == "triggerEvent") facts_.raised.insert(parameter(found.node(), "event"));
            else if (type == "getItem") facts_.given.insert(parameter(found.node(), "item"));
        }
    }

    // An item also counts as obtainable if something raises its event directly: "getItem_key"
    // stands for "key".
    bool canBeGot(const std::string& item) const {
        return facts_.given.contains(item) || facts_.raised.contains("getItem_" + item);
    }

    bool hasLesson(const std::string& name) const {
        return std::ranges::any_of(content_.files(), [&](const std::string& path) {
            return path.starts_with("data/activity/") && path.ends_with("/" + name + ".xml");
        });
    }

    // Beside those of the island, there are the events that the game raises for items, lessons, stars and acts.
    bool isRaised(const std::string& event) const {
        if (event.empty() || event == "default" || facts_.raised.contains(event)) return true;
        // The subject is what follows the first underscore: "passed_" plus "counting" needs a
        // lesson file "counting.xml" in any folder below data/activity/.
        const std::string subject = event.substr(event.find('_') + 1);
        for (const char* change : {"getItem_", "gotItem_", "hasItem_"})
            if (event.starts_with(change)) return canBeGot(subject);
        if (event.starts_with("passed_")) return hasLesson(subject);
        // Having got a star follows from getting it, so "got_x_star_1" is raised if "get_x_star_1"
        // is. The new name no longer starts with "got_", so this recurses only once.
        if (event.starts_with("got_") && subject.find("_star_") != subject.npos) return isRaised("get_" + subject);
        return event.starts_with("visited_" + island_ + "_");
    }

    bool isItem(const std::string& name) const { return content_.has("data/items/" + island_ + "/" + name + ".xml"); }

    void examineItems(const DataFile& island) {
        for (const pugi::xml_node item : island.root().child("itemIdMap"))
            if (const std::string id = item.attribute("id").value(); !canBeGot(id))
                content_.fault(island.path, island.lineOf(item), fmt::format("nothing gives \"{}\"", id));
    }

    // Both sides of the comparison are folders: those that reach() collected, and that of each
    // scene.xml on the island.
    void examineScenes(const DataFile& island) {
        std::set<std::string> reached;
        reach(island.root().child("firstScene").child_value("scene"), reached);
        for (const std::string& path : content_.files())
            if (path.starts_with("data/scenes/" + island_ + "/") && path.ends_with("/scene.xml") &&
                !reached.contains(DataFile{.path = path}.folder()))
                content_.fault(path, 1, "no way leads here from the island's first scene");
    }

    // Stops at a folder that is already in the set, or two scenes with doors to each other would
    // recurse forever. The loop refers into exits while deeper calls may add entries to it, so
    // exits needs a container whose references survive insertion.
    void reach(const std::string& scene, std::set<std::string>& reached) {
        const std::string folder = folderOfScene(scene);
        if (!reached.insert(folder).second) return;
        for (const std::string& next : facts_.exits[folder]) reach(next, reached);
    }

    Content& content_;
    std::string island_;
    StoryFacts facts_;
};

} // namespace

void examineStory(Content& content, const std::string& island) { StoryCheck(content, island).run(); }

} // namespace check
