/*
 * Turns the dialog XML into a table of entries, keyed first by entity id and then by entry id or
 * event. `parse` picks a reader by element name, and conversations and random sets build their
 * parts with the same line reader as plain statements, so texts, styles and recordings are
 * resolved alike in each. Language and gender are read while parsing, so a table keeps the choices
 * that held then.
 */
#include "game/dialog/DialogParser.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/text/TextStyleData.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/TextManager.h"
#include "platform/base/trace.h"
#include "platform/data/ascii.h"

namespace game {

using DataUtils::getString, DataUtils::useString;

namespace {

// Without an event of its own, an entry takes the one that triggers it, and failing that
// "default". If only triggeredByEvent is given, as "shop_open", both fields become "shop_open".
void readEvents(const Xml& element, DialogEntry& entry) {
    entry.triggeredByEvent = getString(element.find("triggeredByEvent"));
    entry.event = useString(element.find("event"), entry.triggeredByEvent.empty() ? "default" : entry.triggeredByEvent);
}

} // namespace

DialogParser::DialogParser(const ShellApi& shellApi) : shellApi_(shellApi), sceneFolder_(shellApi.sceneName) {
    // Language keys use the folder in this form, so the scene "Street" gives "street". An empty
    // name has no first letter to change.
    if (!sceneFolder_.empty()) sceneFolder_[0] = toLowerChar(sceneFolder_[0]);
}

DialogTable DialogParser::parse(const Xml& dialogs) const {
    DialogTable table;
    for (const Xml& speaker : dialogs.children()) {
        const std::string entityId = speaker.attribute("id");
        // This is a reference into the table, so a second element with the same id adds to the
        // entries of the first instead of starting anew.
        Ref<DialogEntries>& own = table[entityId];
        if (!own) own = make<DialogEntries>(); // The scene's lines and those of all scenes may stand apart.
        for (const Xml& element : speaker.children()) {
            Ref<DialogEntry> entry;
            if (element.name() == DialogData::STATEMENT) entry = parseLine(element, DialogData::STATEMENT);
            else if (element.name() == "conversation") entry = parseConversation(element, entityId);
            else if (element.name() == DialogData::RANDOM_SET) entry = parseRandomSet(element);
            else continue;
            entry->entityId = entityId;
            // An entry without an id is filed under its event. Of two entries with the same key
            // the later one replaces the earlier.
            own->entries[entry->id.empty() ? entry->event : entry->id] = entry;
        }
    }
    return table;
}

// Only a "text" with a digit right behind it counts, so the search goes on past words like
// "texture", and a string that ends in "text" is plain. The length is compared first, so that the
// digit test can't read past the end.
std::string DialogParser::languageKey(std::string_view text, std::string_view sceneFolder) {
    constexpr std::string_view marker = "text";
    for (size_t at = text.find(marker); at != text.npos; at = text.find(marker, at + 1)) {
        if (at + marker.size() == text.size() || !isDigit(text[at + marker.size()])) continue;
        const bool namesScene = text.find('.') != text.npos;
        return namesScene ? fmt::format("island.{}", text) : fmt::format("island.{}.{}", sceneFolder, text);
    }
    return "";
}

// The default id serves lines that have none of their own, such as the parts of a conversation.
// Statements pass none and may stay without an id.
Ref<DialogData> DialogParser::parseLine(const Xml& element, std::string_view type, const std::string& defaultId) const {
    const auto line = make<DialogData>(element.text(), type);
    if (const std::string key = languageKey(line->dialog, sceneFolder_); !key.empty())
        line->dialog = shellApi_.languageManager()->get(key, key);

    line->id = useString(element.find("id"), defaultId);
    readEvents(element, *line);
    line->link = getString(element.find("link"));
    line->linkEntityId = getString(element.find("linkEntityId"));
    line->timeOverride = DataUtils::getNumber(element.find("timeOverride"));
    line->forceOnScreen = DataUtils::getBoolean(element.find("forceOnScreen"));
    line->audioUrl = speechPath(getString(element.find("audioUrl")));
    line->style = getString(element.find("style"));
    if (const Ref<TextManager> styles = shellApi_.textManager())
        line->textStyleData = styles->getStyleData(TextManager::DIALOG, line->style.empty() ? "default" : line->style);

    // The action stays unset unless an event is named, and the balloon system tests for that
    // before it runs one.
    if (const std::string kind = getString(element.find("triggerEvent")); !kind.empty())
        line->triggerEvent = {.event = kind,
                              .args = DataUtils::getArray(element.find("triggerEventArgs")),
                              .triggerFirst = DataUtils::getBoolean(element.find("triggerFirst"))};
    return line;
}

Ref<Conversation> DialogParser::parseConversation(const Xml& element, const std::string& entityId) const {
    const auto conversation = make<Conversation>();
    conversation->id = getString(element.find("id"));
    conversation->forceSpeaker = DataUtils::getBoolean(element.find("forceSpeaker"));
    readEvents(element, *conversation);

    // Gives the parts of a conversation distinct ids even if it has none: the first question is
    // then "nullquestion0", and the next exchange counts 1.
    const std::string idPrefix = conversation->id.empty() ? "null" : conversation->id;
    int number = 0;
    for (const Xml& pair : element.children()) {
        Exchange exchange;
        for (const Xml& child : pair.children()) {
            const std::string_view type = child.name();
            if (type != DialogData::QUESTION && type != DialogData::ANSWER) {
                trace("DialogParser :: Error, unknown exchange type.");
                continue;
            }
            Ref<DialogData>& line = type == DialogData::QUESTION ? exchange.question : exchange.answer;
            line = parseLine(child, type, fmt::format("{}{}{}", idPrefix, type, number));
            // `parse` marks only the conversation itself with its speaker, so each question and
            // answer is marked here.
            line->entityId = entityId;
        }
        // Counts exchanges without a question too, so the numbers in the ids follow the order of
        // the elements.
        ++number;
        // Each exchange goes to the front, so the list ends up in the reverse order of the file.
        if (exchange.question) conversation->questions.insert(conversation->questions.begin(), exchange);
        else warning("an exchange of \"{}\" has no question", entityId);
    }
    return conversation;
}

Ref<DialogData> DialogParser::parseRandomSet(const Xml& element) const {
    const auto holder = make<DialogData>();
    holder->id = getString(element.find("id"));
    // A set with an id takes it as its event too, and its event element is then not read.
    holder->event = holder->id.empty() ? useString(element.find("event"), "default") : holder->id;
    for (const Xml& child : element.children()) holder->dialogSet.push_back(parseLine(child, DialogData::RANDOM_SET));
    return holder;
}

// The player's lines are recorded twice, as "playerMA…" for boys and "playerFA…" for girls. Data may name either.
std::string DialogParser::speechPath(const std::string& audioUrl) const {
    if (audioUrl.empty()) return "";
    std::string path = shellApi_.preferredLanguage() + "/" + audioUrl;
    // The test for "player" and the voice ignores case, but the replacement does not. For a girl
    // "en/playerMA7" becomes "en/playerFA7", while "en/playerma7" stays as it is.
    const auto swapVoice = [&](const std::string& from, const char* to) {
        if (toLower(path).find("player" + toLower(from)) == path.npos) return;
        if (const size_t at = path.find(from); at != path.npos) path.replace(at, from.size(), to);
    };
    const std::string& gender = shellApi_.currentProfile()->gender;
    if (gender == "female") swapVoice("MA", "FA");
    else if (gender == "male") swapVoice("FA", "MA");
    return path;
}

} // namespace game
