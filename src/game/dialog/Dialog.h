#pragma once
// Lets an entity speak. It only records requests; the CharacterDialogSystem shows them at its next update.
//
//     dialog->sayById("thanks");
//     dialog->complete.addOnce(this, &Bakery::leave);
//
// A scene uses Character::say, which it can wait for.

#include "game/dialog/Speech.h"
#include "game/dialog/dialogRecords.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

namespace engine {
class Spatial;
}
namespace platform {
class Container;
}

namespace game {

class Dialog : public Component {
public:
    // The range of the player's setting, which is a factor on the time for which a balloon stays.
    static constexpr double MIN_DIALOG_SPEED = 0.5, DEFAULT_DIALOG_SPEED = 1, MAX_DIALOG_SPEED = 3;

    Dialog();
    ~Dialog() override;

    Ref<DialogEntries> allDialog;
    // Returns the entry with that id or event, or null.
    Ref<DialogEntry> getDialog(std::string_view key) const;
    // Replaces the first occurrence of the keyword in each statement.
    void replaceKeyword(std::string_view keyword, std::string_view replacement);

    // What the entity says when the player comes to talk. Null silences it.
    Ref<DialogEntry> current;
    void setCurrentById(std::string_view id) { current = getDialog(id); }
    // Makes the entry of a game event current, and says it if the event triggers it. See ShellApi::setupEventTrigger.
    void eventTriggered(const std::string& event, bool makeCurrent = true, bool init = false,
                        const std::string& removedEvent = "");

    // --- Requests. A second one before the next update replaces the first, and null cancels it.
    void say(const Ref<DialogEntry>& entry, const Ref<Speech>& speech = nullptr) { manualSay_ = {entry, speech}; }
    // Says the entry with that id if there is one, and the text itself otherwise.
    void say(std::string_view idOrText, const Ref<Speech>& speech = nullptr);
    void sayById(std::string_view id) { say(getDialog(id)); }
    Ref<Speech> sayCurrent(); // Returns what lasts as long as the line and all that follows from it.

    // Dispatched when a line of this entity appears, and when it has ended.
    Signal<DialogData&> start, complete;

    bool speaking = false;       // A line or the questions of this entity are showing.
    bool initiated = false;      // The player is walking up to talk, so the entity does not wander off.
    bool faceSpeaker = true;     // It turns to the player when it speaks.
    bool allowOverwrite = false; // A new line replaces the one that is showing, instead of being dropped.

    // --- Its balloons.
    std::optional<Point> dialogPositionPercents; // Their offset in widths and heights of the Edge; y counts upwards.
    Ref<Spatial> balloonTarget;                  // What they follow, if not the entity.
    Ref<Container> container;                    // Where they go, if not into the dialog group's container.
    std::string balloonPath = "ui/elements/wordBalloon.swf";

    // --- For the dialog systems.
    struct Request {
        Ref<DialogEntry> entry;
        Ref<Speech> speech;
    };
    // Returns and clears the next request; sayCurrent() goes first.
    std::optional<Request> takeRequest();
    bool hasRequest() const { return sayCurrent_ || manualSay_.entry; }
    // Count the lines under way, so that the end of one balloon does not clear `speaking` for another.
    void lineBegan();
    void lineEnded();
    void approachEnded() { initiated = false; }
    Weak<Dialog> asker;         // Who is putting a question to this entity, which does not wander off meanwhile.
    Ref<DialogData> replyingTo; // What this entity has said before, while the asker chooses from several questions.
    bool isAsked() const { return asker && asker->speaking; }
    void questionsClosed() { speaking = linesUnderWay_ > 0; }

    void destroy() override;

private:
    Request manualSay_;
    Ref<Speech> sayCurrent_;
    std::string removedEvent_; // The event whose removal last moved `current`.
    int linesUnderWay_ = 0;
};

} // namespace game
