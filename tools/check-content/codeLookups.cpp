#include "check-content/codeLookups.h"

#include "check-content/SceneCode.h"
#include "check-content/artLookups.h"
#include "check-content/checks.h"

#include <fstream>
#include <iterator>
#include <regex>

namespace check {

namespace {

namespace fs = std::filesystem;

std::string read(const fs::path& path) {
    std::ifstream file(path);
    return std::string(std::istreambuf_iterator<char>(file), {});
}

// Finds a clip by the names of nested clips, as in "train.door1".
bool contains(const TimelineDefinition* art, const std::string& path) {
    for (size_t begin = 0; art && begin <= path.size();) {
        const size_t end = std::min(path.find('.', begin), path.size());
        const platform::Placement* child = childNamed(*art, path.substr(begin, end - begin));
        if (!child) return false;
        if (end == path.size()) return true;
        art = std::get_if<TimelineDefinition>(&child->character->content);
        begin = end + 1;
    }
    return false;
}

// The code of one scene, with its popups.
class SceneCodeCheck {
public:
    SceneCodeCheck(Content& content, const DataFile& scene, const fs::path& folder, Constants constants)
        : content_(content), scene_(scene), story_(content.storyFacts(scene.island())) {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".cpp" || entry.path().extension() == ".h")
                files_.emplace_back(entry.path(), read(entry.path()));
        for (const auto& [path, code] : files_) readConstants(code, constants);
        for (const auto& [path, code] : files_) {
            for (NamedCall& call : namedCalls(code, constants)) calls_.emplace_back(path, std::move(call));
            for (const auto& [event, line] : optionValues(code, "stores", constants)) story_.raised.insert(event);
            for (const char* option : {"until", "item"}) // The button of a wished item's card announces its id.
                for (const auto& [event, line] : optionValues(code, option, constants)) noteWait(event, path, line);
        }
    }

    void run() {
        for (const auto& [path, code] : files_) examineExits(code);
        for (const auto& [path, call] : calls_) examine(path, call);
    }

private:
    void examine(const fs::path& path, const NamedCall& call) {
        const auto& [word, name, second, member, speaker, line] = call;
        const auto is = [&](auto... words) { return ((word == words) || ...); };
        const auto fault = [&](const std::string& what) {
            content_.fault(fs::relative(path, content_.sources()), line, what);
        };
        if (is("on", "event", "stored", "opensAfter")) noteWait(name, path, line);
        if (is("store", "announce")) story_.raised.insert(name);
        if (is("give")) story_.given.insert(name);
        if (is("task")) {
            noteWait(name, path, line);
            noteWait(second, path, line);
        }
        if (is("has", "give", "take") && !content_.has("data/items/" + scene_.island() + "/" + name + ".xml"))
            fault(fmt::format("there is no card \"data/items/{}/{}.xml\"", scene_.island(), name));
        if (is("sound") && !content_.has("sound/" + name)) fault(fmt::format("there is no sound \"{}\"", name));
        if (is("door") && !hasId("doors.xml", name)) fault(fmt::format("doors.xml has no door \"{}\"", name));
        if (is("character") && !hasCharacter(path, name)) fault(fmt::format("npcs.xml has no character \"{}\"", name));
        if (member && is("say", "setCurrent", "lineText") && !hasLine(speaker, name))
            fault(
                fmt::format("dialog.xml has no line \"{}\"{}", name, speaker.empty() ? "" : " for \"" + speaker + '"'));
        if (member && is("wear", "keepWearing") && !second.empty() && !isPart(name, second))
            fault(fmt::format("no {} is called \"{}\"", name, second));
        if (!member && is("clip", "button", "field") && !hasArt(path, name))
            fault(fmt::format("the art has no \"{}\"", name));
    }

    // The star of a pattern may stand for anything.
    void noteWait(const std::string& event, const fs::path& path, int line) {
        if (!event.ends_with('*')) story_.awaited.push_back({event, fs::relative(path, content_.sources()), line});
    }

    void examineExits(const std::string& code) {
        static const std::regex exit(R"(\bgoTo<(\w+)>)");
        for (std::sregex_iterator found(code.begin(), code.end(), exit), end; found != end; ++found) {
            const std::string scene = (*found)[1];
            std::string folder = scene;
            folder[0] = static_cast<char>(std::tolower(folder[0]));
            story_.exits[scene_.folder()].insert("game.scenes." + scene_.island() + "." + folder + "." + scene);
        }
    }

    bool hasId(const std::string& file, const std::string& id) const {
        const DataFile* data = content_.data("data/" + scene_.folder() + file);
        return data && std::ranges::any_of(data->root().children(),
                                           [&](pugi::xml_node entry) { return entry.attribute("id").value() == id; });
    }

    // A popup in a folder of its own may have its own characters. The island's base scene may let a figure of the art
    // speak.
    bool hasCharacter(const fs::path& path, const std::string& id) const {
        const std::string ownFolder = path.parent_path().filename().string() + '/';
        return id == "player" || hasId("npcs.xml", id) || hasId(ownFolder + "npcs.xml", id) || isMade(id) ||
               contains(hitLayer({content_, scene_, scene_.root()}), id);
    }

    // Whether the code names something when it makes it: addSpeaker({"rita", …}), pushable(this, "heater", …).
    bool isMade(const std::string& id) const {
        static const std::set<std::string> lookups{"clip", "button", "field", "character", "thing", "door"};
        return std::ranges::any_of(calls_, [&](const auto& pathAndCall) {
            const NamedCall& call = pathAndCall.second;
            return (call.name == id || call.second == id) && !lookups.contains(call.word);
        });
    }

    bool isPart(const std::string& aspect, const std::string& id) const {
        if (aspect == "eyeState" || aspect.ends_with("Color") || id == "default" || id == "empty") return true;
        return content_.has("data/entity/character/parts/" + aspect + "/" + id + ".xml");
    }

    bool hasLine(const std::string& speaker, const std::string& id) const {
        for (const std::string& folder : {scene_.folder(), std::string("scenes/shared/")})
            if (const DataFile* dialog = content_.data("data/" + folder + "dialog.xml"))
                for (const pugi::xml_node npc : dialog->root())
                    if ((speaker.empty() || npc.attribute("id").value() == speaker) &&
                        npc.find_node([&](pugi::xml_node line) {
                            return line != npc &&
                                   (line.attribute("id").value() == id || line.attribute("event").value() == id);
                        }))
                        return true;
        return false;
    }

    // A popup names its art in its own file. What lies beside a scene without being one is not told apart, so it may
    // mean the art of either.
    bool hasArt(const fs::path& path, const std::string& name) const {
        const Place scene{content_, scene_, scene_.root()};
        if (contains(hitLayer(scene), name)) return true;
        bool known = hitLayer(scene) != nullptr;
        static const std::regex asset(R"re("((?:scenes|ui|popups)/[\w/]+)")re");
        for (const auto& [other, code] : files_) {
            if (other.stem() != path.stem()) continue;
            for (std::sregex_iterator found(code.begin(), code.end(), asset), end; found != end; ++found) {
                const TimelineDefinition* art = content_.clip("assets/" + std::string((*found)[1]) + ".swf");
                if (contains(art, name) || contains(art, "content." + name)) return true;
                known |= art != nullptr;
            }
        }
        return !known || isMade(name);
    }

    Content& content_;
    const DataFile& scene_;
    StoryFacts& story_;
    std::vector<std::pair<fs::path, std::string>> files_;
    std::vector<std::pair<fs::path, NamedCall>> calls_;
};

} // namespace

void examineCode(Content& content, const fs::path& sources) {
    for (const std::string& path : content.files()) {
        if (!path.starts_with("data/scenes/") || !path.ends_with("/scene.xml")) continue;
        const DataFile* scene = content.data(path);
        if (!scene) continue;
        const fs::path folder = sources / "game" / scene->folder();
        if (!fs::exists(folder)) continue;
        Constants constants;
        for (const fs::directory_entry& entry : fs::directory_iterator(folder.parent_path().parent_path()))
            if (entry.path().extension() == ".h") readConstants(read(entry.path()), constants);
        SceneCodeCheck(content, *scene, folder, std::move(constants)).run();
    }
}

} // namespace check
