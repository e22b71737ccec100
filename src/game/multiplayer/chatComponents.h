#pragma once
// The components of the chat view's entities.

#include "game/multiplayer/ChatData.h"
#include "vessa/Component.h"

#include <string>
#include <utility>
#include <vector>

namespace game {

class SFScenePlayer;

// On the balloon that shows what the other player said last.
class MsgBalloon : public Component {
public:
    Weak<SFScenePlayer> sfPlayer; // The other player; null once they have left.
    Signal<MsgBalloon&> updated;

    const std::string& msg() const { return msg_; }
    void setMsg(std::string text) {
        msg_ = std::move(text);
        updated.dispatch(*this);
    }

private:
    std::string msg_;
};

// On the balloon that holds the options.
class MenuBalloon : public Component {
public:
    Signal<MenuBalloon&> updated;

    const std::vector<ChatSubject>& chatData() const { return subjects_; }
    void setChatData(std::vector<ChatSubject> subjects) {
        subjects_ = std::move(subjects);
        updated.dispatch(*this);
    }

private:
    std::vector<ChatSubject> subjects_;
};

// On each option of the menu.
class MenuOption : public Component {
public:
    static constexpr int REPLY_INDEX = -1; // The option_index of the option that leads to the replies.

    MenuOption(std::string text, int subjectIndex, int optionIndex, int optionType = ChatData::CHAT_OPTION_TYPE_SUBJECT)
        : string(std::move(text)), subject_index(subjectIndex), option_index(optionIndex), option_type(optionType) {}

    std::string string; // The subject's label, or the text of the message or reply.
    int subject_index;
    int option_index; // The subject's position, or the id of the message or reply.
    int option_type;
    std::string buttonHandler, buttonParam; // See ChatButton.
};

} // namespace game
