#pragma once
// The texts from which players choose when they chat. Only numbers travel between players, so every client of a room
// must load the same two files: the scene's "chat.xml" and the general one.
//
//     <chat>
//       <subject id="Hello">
//         <msg id="1">How are you?</msg>
//         <msg id="2" button="Wave" handler="wave" param="left">Hello there!</msg>
//         <reply replyId="1">I'm fine, thank you.</reply>
//       </subject>
//     </chat>

#include "game/gameNamespace.h"
#include "platform/base/Signal.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform {
class Xml;
}
namespace engine {
class DisplayGroup;
}

namespace game {

// Makes an option do something in the scene as well.
struct ChatButton {
    std::string label;   // The menu shows it in place of the text.
    std::string handler; // An operation that the scene's class lists. It receives the other player and `param`.
    std::string param;
};

// A message or a reply. An empty `msg` stands for one that does not exist.
struct ChatRecord {
    std::string msg;
    int id = 0;
    int replyId = 0; // For a reply: the id of the message of the same subject that it answers.
    std::optional<ChatButton> button;
};

struct ChatSubject {
    std::string subject; // Its identity, and its label in the menu.
    std::vector<ChatRecord> msgs, replies;
};

class ChatData : public Object {
public:
    static constexpr int CHAT_OPTION_TYPE_SUBJECT = 0, CHAT_OPTION_TYPE_MSG = 1, CHAT_OPTION_TYPE_REPLY = 2;

    // Returns the path of a data or asset file from the content root, unless the name is such a path already.
    static std::string getFullUrl(const DisplayGroup& scene, std::string_view fileName, std::string_view prefix = "");

    // Reads the scene's file at `url`, then the general one. A missing file has no subjects.
    void loadData(DisplayGroup& scene, const std::string& url);
    Signal<> loaded; // Dispatched after each of the two files.

    // Returns the subjects, after shuffling the messages of each.
    const std::vector<ChatSubject>& data();
    // Returns a message, or for any other type a reply. Numbers that name none give an empty record.
    [[nodiscard]] ChatRecord getObject(int subjectIndex, int id, int optionType) const;

    void destroy();

private:
    void sceneFileLoaded(const Xml& file);
    void loadFile(const std::string& url, void (ChatData::*onLoaded)(const Xml&), bool optional);
    void parse(const Xml& file);

    Weak<DisplayGroup> scene_;
    std::vector<ChatSubject> subjects_;
};

} // namespace game
