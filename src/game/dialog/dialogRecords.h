#pragma once
// The records that "dialog.xml" becomes: lines, random sets of lines, and conversations.

#include "game/gameNamespace.h"
#include "platform/base/Object.h"
#include "platform/data/Map.h"
#include "platform/data/numbers.h"

#include <optional>
#include <string>
#include <vector>

namespace game {

class TextStyleData;

// An action that a line sets off.
struct DialogTriggerEvent {
    static constexpr std::string_view GIVE_ITEM = "giveItem", TAKE_ITEM = "takeItem", EXCHANGE_ITEMS = "exchangeItems",
                                      COMPLETE_EVENT = "completeEvent", TRIGGER_EVENT = "triggerEvent",
                                      OPEN_POPUP = "openPopup", APPLY_PART = "applyPart", LOAD_SCENE = "loadScene";
    std::string event; // The kind of action.
    std::vector<std::string> args;
    bool triggerFirst = false; // It runs before the line, which may wait for it, instead of after the line.
};

// Something that an entity can say: a DialogData or a Conversation.
class DialogEntry : public Object {
public:
    std::string id;
    std::string event;            // The game event from which on this is what the entity says.
    std::string triggeredByEvent; // The game event at which the entity says this by itself.
    std::string entityId;         // The entity in whose element it stands.
};

// One line of dialog, or a set of lines of which one is said at random.
class DialogData : public DialogEntry {
public:
    static constexpr std::string_view STATEMENT = "statement", QUESTION = "question", ANSWER = "answer",
                                      RANDOM_SET = "randomSet";
    explicit DialogData(std::string_view dialog = {}, std::string_view type = {});
    ~DialogData() override;

    std::string dialog; // The text, which may hold markup.
    std::string type;
    std::string link;         // The id or the text of the line that follows.
    std::string linkEntityId; // Who says that line, if it is somebody else.
    std::optional<DialogTriggerEvent> triggerEvent;
    std::string audioUrl; // The recording, below "sound/speech/".
    std::string style;
    Ref<TextStyleData> textStyleData;
    double timeOverride = notGiven; // How many seconds the dialog window shows it.
    bool forceOnScreen = false;     // Its balloon may leave the scene's camera limits, but not the screen.
    bool showDialog = false;        // It was made from plain text while the game ran.
    bool waitingToStart = false;    // Its balloon waits for the end of its action.
    std::vector<Ref<DialogData>> dialogSet;
};

// A question and its answer, which may be null.
struct Exchange {
    Ref<DialogData> question, answer;
};

// Questions from which the player chooses one.
class Conversation : public DialogEntry {
public:
    std::vector<Exchange> questions; // The file's last exchange comes first.
    bool forceSpeaker = false;       // The owner of the conversation asks, instead of the player.
};

// The entries of one entity, by id or else by event. Entities that were assigned the same dialog share them.
class DialogEntries : public Object {
public:
    Map<Ref<DialogEntry>> entries;
};

// The entries of all entities, by entity id.
using DialogTable = Map<Ref<DialogEntries>>;

} // namespace game
