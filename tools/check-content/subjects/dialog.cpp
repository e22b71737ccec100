// The lines that characters say.

#include "check-content/checks.h"
#include "check-content/recordings.h"
#include "engine/util/DataUtils.h"
#include "engine/util/StringUtil.h"
#include "game/data/MoxRoredorConstants.h"
#include "game/dialog/DialogParser.h"
#include "game/dialog/dialogActions.h"
#include "game/ui/hud/ReportCard.h"
#include "platform/data/ascii.h"

namespace check {
namespace {

using Action = game::DialogTriggerEvent;

// Checks the lines of dialog files, where the elements below the root are speakers and their
// children are statements, random sets and conversations. dialogRules ties each attribute and text
// to its check, which gets the place of the element and the value to judge. Checks that depend on
// the scene, such as speakerId and isShared, fetch npcs.xml or scene.xml from the dialog's own
// folder through siblingFile, and must allow for null. What no single line shows, two entries
// under one key, is left to distinctKeys.
const DataFile* siblingFile(const Place& place, const std::string& name) {
    return place.content.data("data/" + place.file.folder() + name);
}

// A speaker that code creates, such as that of a popup, is marked `bodiless`.
void speakerId(const Place& place, const std::string& id) {
    const DataFile* npcs = siblingFile(place, "npcs.xml");
    if (id == "player" || place.element.attribute("bodiless").as_bool()) return;
    // A missing npcs.xml counts like one without the character: beside such a dialog, each speaker
    // but the player has to be bodiless.
    if (!npcs || !npcs->root().find_child_by_attribute("id", id.c_str()))
        place.fault(fmt::format("npcs.xml has no \"{}\"; a speaker that code creates needs bodiless=\"true\"", id));
}

// Climbs from a line to the element just below the root. From a question the way goes over its
// exchange and the conversation to the speaker. The place must lie below the root, as the loop has
// no other end.
pugi::xml_node speakerOf(const Place& place) {
    pugi::xml_node speaker = place.element;
    while (speaker.parent() != place.file.root()) speaker = speaker.parent();
    return speaker;
}

// Looks at the speaker's direct children only, so a question inside a conversation is not found by
// its own id. For a null speaker the answer is false, which isShared relies on.
bool hasLine(const pugi::xml_node& speaker, const std::string& id) {
    return speaker.find_child_by_attribute("id", id.c_str()) || speaker.find_child_by_attribute("event", id.c_str());
}

// Returns whether a file that the scene shares with others has the line.
bool isShared(const Place& place, const std::string& speaker, const std::string& id) {
    const DataFile* scene = siblingFile(place, "scene.xml");
    if (!scene) return false;
    for (const std::string& path : engine::DataUtils::getArray(scene->root().child("absoluteFilePaths").text().get())) {
        const DataFile* shared = place.content.data("data/" + path);
        // A listed file that the content lacks is passed over, and so is one without this speaker,
        // since the search then yields a null node.
        if (shared && hasLine(shared->root().find_child_by_attribute("id", speaker.c_str()), id)) return true;
    }
    return false;
}

// The game would say an unknown id as plain text. A link that has a blank in it may be meant that way.
void linkedLine(const Place& place, const std::string& id) {
    const pugi::xml_attribute other = place.element.attribute("linkEntityId");
    // With a linkEntityId the line is sought among that speaker's lines, otherwise among those of
    // the speaker whose line has the link. Only the first way can give null, so the fault below
    // can name the attribute's value.
    const pugi::xml_node speaker =
        other ? place.file.root().find_child_by_attribute("id", other.value()) : speakerOf(place);
    if (!speaker) return place.fault(fmt::format("\"{}\" has no lines here", other.value()));
    const std::string speakerId = speaker.attribute("id").value();
    // The shared files come last, as they are needed only if the speaker has no such line in this
    // file.
    if (id.find(' ') == id.npos && !hasLine(speaker, id) && !isShared(place, speakerId, id))
        place.fault(fmt::format("\"{}\" has no line \"{}\"", speakerId, id));
}

void awardedStar(const Place& place, const std::string& event) {
    const bool star = event.starts_with(game::MoxRoredorConstants::GET_SILVER_STAR) ||
                      event.starts_with(game::MoxRoredorConstants::GET_GOLD_STAR);
    // The number is what follows the last underscore: a star's event that ends in "_3" gives 3,
    // and one that ends in "_x" gives 0, which is reported. Other events get 1 merely to pass the
    // range test.
    const int number = star ? std::atoi(event.substr(event.rfind('_') + 1).c_str()) : 1;
    if (number < 1 || number > game::ReportCard::STAR_COUNT)
        place.fault(fmt::format("the report card has no place for \"{}\"", event));
}

// Judges an action together with its arguments. An unknown kind or too few arguments end the check
// early, because the branches below index `args` without asking again.
void lineAction(const Place& place, const std::string& kind) {
    if (!game::isDialogActionKind(kind)) return place.fault(fmt::format("\"{}\" is not an action of a line", kind));
    const std::vector<std::string> args =
        engine::DataUtils::getArray(place.element.attribute("triggerEventArgs").value());
    // Only these two kinds need a pair. The test for APPLY_PART below reads args[1] and depends on
    // this.
    const size_t needed = kind == Action::EXCHANGE_ITEMS || kind == Action::APPLY_PART ? 2 : 1;
    if (args.size() < needed) return place.fault(fmt::format("\"{}\" lacks an argument", kind));

    // For a part, "hair" and "Curly" must lead to data/entity/character/parts/hair/curly.xml. A
    // part whose name ends in "Color", or the value "empty", names no file, and then falls through
    // the other branches without a match.
    if (kind == Action::TAKE_ITEM) islandItem(place, place.file.island(), args[0]);
    else if (kind == Action::APPLY_PART && !args[0].ends_with("Color") && args[1] != "empty")
        file(place,
             fmt::format("data/entity/character/parts/{}/{}.xml", args[0], engine::StringUtil::lowerCase(args[1])));
    else if (kind == Action::GIVE_ITEM || kind == Action::EXCHANGE_ITEMS)
        for (const std::string& item : args) islandItem(place, place.file.island(), item);
    else if (kind == Action::TRIGGER_EVENT) awardedStar(place, args[0]);
}

// Finds only arguments that stand without an action. Their number and meaning are judged in
// lineAction, which knows the kind.
void lineArguments(const Place& place, const std::string&) {
    if (!place.element.attribute("triggerEvent")) place.fault("\"triggerEventArgs\" needs a \"triggerEvent\"");
}

// Returns the line's language key, or "" if its text is plain.
std::string keyOf(const Place& place) {
    // The name of the folder that holds the file: "mall" for data/scenes/family/mall/dialog.xml.
    const std::string folder = std::filesystem::path(place.file.path).parent_path().filename();
    return game::DialogParser::languageKey(place.element.text().get(), folder);
}

// A plain text has no key and passes. A key must have a text that the file's island can use.
void lineText(const Place& place, const std::string&) {
    if (const std::string key = keyOf(place); !key.empty() && !place.content.hasText(key, place.file.island()))
        place.fault(fmt::format("there is no text \"{}\"", key));
}

void lineRecording(const Place& place, const std::string& url) {
    const auto isRecorded = [&](const char* language) { return place.content.has(speechPath(language, url)); };
    // One of the two languages is enough to get past this test. The hint names the folder just
    // above the recording: for "scenes/mall/hello.mp3" that is "mall".
    if (!isRecorded("en") && !isRecorded("br"))
        return place.fault(
            fmt::format("\"{}\" is not recorded: run tools/speech/speak {}, or leave out the audioUrl for now", url,
                        std::filesystem::path(url).parent_path().filename().string()));
    const std::string text(platform::trimmed(place.element.text().get()));
    // Each language is checked for itself, so one line can get two faults. The text goes along
    // only if it is plain; a line with a language key passes "" instead.
    for (const char* language : {"en", "br"})
        if (const std::string fault = recordingFault(place.content, language, url, keyOf(place).empty() ? text : "");
            !fault.empty())
            place.fault(fault);
}

void voice(const Place& place, const std::string& name) {
    if (!isVoice(place.content, name)) place.fault(fmt::format("no voice is called \"{}\"", name));
}

// The attributes `voice` and `respelling` are for tools/speech/speak.
std::vector<Rule> lineRules() {
    return {{"@id"},
            {"@event"},
            {"@triggeredByEvent"},
            {"@link", linkedLine},
            {"@linkEntityId"},
            {"@style"},
            {"@voice", voice},
            {"@respelling"},
            {"@audioUrl", lineRecording},
            {"@timeOverride", number},
            {"@forceOnScreen", flag},
            {"@triggerEventArgs", lineArguments},
            {"@triggerEvent", lineAction},
            {"@triggerFirst", flag}};
}

std::vector<Rule> dialogRules(Check speaker) {
    // An exchange may have any name, but needs both a question and an answer, and these follow the
    // same rules as a statement.
    const Rule exchange{"*", nothing, {must("question", lineText, lineRules()), must("answer", lineText, lineRules())}};
    return {
        {"*",
         nothing,
         {must("@id", speaker),
          {"@voice", voice},
          {"@bodiless", flag},
          {"statement", lineText, lineRules()},
          {"randomSet", nothing, {{"@id"}, {"@event"}, {"*", lineText, lineRules()}}},
          {"conversation", nothing, {{"@id"}, {"@event"}, {"@triggeredByEvent"}, {"@forceSpeaker", flag}, exchange}}}}};
}

// An entry's key is its id, or else its event: beside an id, the game ignores the event. A second entry under one key
// silently replaces the first.
void distinctKeys(const Place& root) {
    for (const pugi::xml_node speaker : root.element.children()) {
        // The set is new for each speaker, so two speakers may both have an entry "hello".
        std::set<std::string> keys;
        for (const pugi::xml_node entry : speaker.children()) {
            // An entry with neither event nor triggeredByEvent falls under "default", so two such
            // entries of one speaker collide unless they have ids.
            const char* event =
                entry.attribute("event").as_string(entry.attribute("triggeredByEvent").as_string("default"));
            const std::string key = entry.attribute("id").as_string(event);
            const Place place{root.content, root.file, entry};
            if (!keys.insert(key).second) place.fault(fmt::format("a second entry \"{}\" replaces the first", key));
            // This is tested apart from the duplicates, so one entry can get both faults.
            if (entry.attribute("id") && (entry.attribute("event") || entry.attribute("triggeredByEvent")))
                place.fault(fmt::format(
                    "\"{}\" has an id, so its event never chooses it: drop the id, and link to the event's name", key));
        }
    }
}

const Format sceneDialog{"data/scenes/*/*/dialog.xml", dialogRules(speakerId), distinctKeys};
// The speakers of the shared file are not looked up in an npcs.xml, hence `nothing` in place of
// speakerId.
const Format sharedDialog{"data/scenes/shared/dialog.xml", dialogRules(nothing), distinctKeys};
const Format windowDialog{"data/scenes/*/*/*/dialog.xml", dialogRules(speakerId), distinctKeys};

} // namespace
} // namespace check
