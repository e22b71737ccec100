#pragma once
// A popup in which one character speaks its lines in a text field instead of in word balloons. It takes no input.
//
//     const auto window = open<CharacterDialogWindow>("scenes/space/shared/radio/window");
//     await(window->ready);
//     window->adjustChar("captain", {.position = Point{80, 120}});
//     window->assignTextField(window->screen->child<TextField>("text"));
//     await(window->playMessage("warning", {.closeOnComplete = true}));

#include "game/dialog/dialogRecords.h"
#include "game/ui/popup/Popup.h"

namespace game {

class CharacterDialogGroup;
class TimedEvent;

struct SpeakerPlacement {
    Ref<Container> container = {}; // Defaults to the window's art.
    std::optional<Point> position = {};
    double scale = notGiven;
    bool sleep = true; // The speaker sleeps until a line plays.
};

struct MessageOptions {
    bool open = true; // Opens the window first, if it is closed.
    bool closeOnComplete = false, removeOnComplete = false;
};

class CharacterDialogWindow : public Popup {
public:
    explicit CharacterDialogWindow(std::string art = "");
    ~CharacterDialogWindow() override;

    // Whether the window loads the "npcs.xml" and the "dialog.xml" of its folder. Without the latter it uses the
    // scene's lines. Set these before the window is added.
    bool useLocalNpcs = true, useLocalDialog = true;

    void adjustChar(std::string_view id, const SpeakerPlacement& placement = {}); // Chooses the speaker.
    void assignTextField(TextField* field, Container* into = nullptr, std::optional<Point> position = {});

    // Shows a line and those linked to it, in place of a message that is playing. A chain of lines always ends by
    // closing the window. Completes when the message has ended or was replaced; at once without a text field or
    // speaker.
    Done playMessage(const std::string& dialogId, const MessageOptions& options = {});
    Signal<> messageComplete; // Not dispatched if the message ends by removing an open window.

    Ref<Entity> charEntity;
    Ref<TextField> textField;
    std::string currentDialogEvent; // The id of the line that is showing.

    void load() override;
    void loaded() override; // The window is ready once its characters have loaded.
    void destroy() override;

protected:
    virtual void showDialog(const DialogData& line);
    virtual void messageClose();

private:
    void setupDialog(Container* holder);
    Story speak(std::string dialogId, MessageOptions options, Done done);
    Ref<DialogData> findLine(const std::string& id) const;
    void setTalking(bool talking);

    Ref<CharacterDialogGroup> dialogGroup_;
    std::optional<Done> message_;
    int messageNumber_ = 0; // Tells a message that it was replaced.
};

} // namespace game
