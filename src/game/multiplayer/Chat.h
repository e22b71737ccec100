#pragma once
// The view in which the player chats with another one by choosing a text: first a subject and then one of its
// messages, or a reply to what the other said last. The choice goes to the room, and comes back as a word balloon.
//
//     const auto chat = addChildGroup(make<Chat>(*this));
//     chat->openChat(otherPlayer);

#include "game/multiplayer/ChatData.h"
#include "game/ui/UIView.h"
#include "platform/files/Content.h"

#include <optional>
#include <string>
#include <vector>

namespace platform {
class KeyedObject;
}

namespace game {

class MenuOption;
class SFSceneGroup;

class Chat : public UIView {
public:
    static constexpr char GROUP_ID[] = "chat";
    static constexpr double CHAT_OPTION_SPACING = 5; // Above each option, and below the last.
    static constexpr double CHAT_OPTION_WIDTH = 366, CHAT_TEXT_WIDTH = 310;
    static constexpr double CHAT_TEXT_Y_BUFFER = 34; // An option or a message is this much taller than its text.
    static constexpr double CHAT_BUBBLE_SHADOW_HEIGHT = 6.5;
    static constexpr char TRACK_CHAT_OPENED[] = "ChatClickedTarvo", TRACK_CHAT_SUBJECT[] = "ChatSubject",
                          TRACK_CHAT_TEXT[] = "ChatText";

    explicit Chat(SFSceneGroup& sceneGroup);
    ~Chat() override;

    // Opens the view on a character that has an SFScenePlayer, and tells the room that the player is busy. While the
    // art is loading, the opening waits for it; without art the view never opens.
    void openChat(const Ref<Entity>& target);
    void closeChat();
    [[nodiscard]] bool isOpen() const { return isOpen_; }
    Signal<bool> chatOpen; // Dispatched with true on opening, and with false on closing.

    // Never null, and independent of the art. It is empty until its files have loaded.
    const Ref<ChatData>& chatData() const { return chatData_; }

    void added() override;
    void loaded() override;
    void destroy() override;

private:
    // A level above these is the message level of the subject at index level - 1.
    static constexpr int REPLY_LEVEL = -1, SUBJECT_LEVEL = 0;

    struct Answerable { // A message of the other player to which the menu offers replies.
        int subjectIndex, id;
    };
    struct Placement { // Of the balloons, by their top centres.
        Point message, menu;
        double scale = 1;
    };

    // --- Chat.cpp: building, opening and closing
    void createButtons();
    void showLastMessage();
    void createPortraits();
    Ref<Entity> createPortrait(const std::string& name, const Ref<Entity>& balloon, const LookData& look,
                               std::string_view direction);
    void removePortraits();
    Story talk(Ref<Entity> portrait, double seconds);
    void showHud(bool show);
    void sendStatus(std::string_view actionType);
    void send(std::string_view actionType, int targetId, KeyedObject action);

    // --- ChatMenu.cpp
    void refreshMenu();
    void goToLevel(int level);
    void buildMenu();
    void addSubjectOptions(const std::vector<ChatSubject>& subjects);
    void addRecordOption(const ChatRecord& record, int subjectIndex, int optionType);
    void addOption(const Ref<MenuOption>& option, const std::optional<ChatButton>& button = {});
    void clearMenu();
    void onOptionTapped(Entity& option);
    void sendChoice(const MenuOption& option);
    void callScene(const MenuOption& option);

    // --- ChatLayout.cpp
    Ref<Entity> createBalloon(std::string_view name);
    static Ref<TextField> createText(Container& parent);
    static void setBalloonHeight(const Ref<Entity>& balloon, double height);
    void drawMessage();
    bool hasMessage() const;
    Placement centredPlacement() const;
    void centreBalloons();
    void bringInBalloons();

    Weak<SFSceneGroup> sceneGroup_;
    Ref<ChatData> chatData_;
    Content optionArt_;
    Ref<Entity> msgBalloon_, menuBalloon_, tint_, closeButton_, backButton_;
    Ref<TextField> msgText_;
    Ref<Container> dividers_;
    std::vector<Ref<Entity>> options_;
    double msgHeight_ = 0, menuHeight_ = 0;

    // The target may leave or say something else while the view is open, so the view keeps what it needs.
    Weak<Entity> target_;
    int targetId_ = 0;
    std::optional<Answerable> answerable_;
    Ref<Entity> playerPortrait_, targetPortrait_;

    bool isOpen_ = false;
    int level_ = SUBJECT_LEVEL;
    std::string lastSubject_; // The label of the subject that was chosen last.
};

} // namespace game
