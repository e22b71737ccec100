#pragma once
// Reads "dialog.xml":
//
//     <dialogs>
//       <character id="baker">
//         <statement link="bread">text1</statement>
//         <statement id="bread" triggerEvent="giveItem" triggerEventArgs="bread">text2</statement>
//         <conversation event="shop_open">
//           <exchange><question>text3</question><answer>text4</answer></exchange>
//         </conversation>
//       </character>
//     </dialogs>

#include "game/dialog/dialogRecords.h"
#include "platform/data/Xml.h"

namespace engine {
class ShellApi;
}

namespace game {

class DialogParser {
public:
    // Texts, styles and recordings are resolved for the current scene, language and player.
    explicit DialogParser(const ShellApi& shellApi);

    DialogTable parse(const Xml& dialogs) const;

    // Returns the language key that the text of a line stands for, or "" if it is plain text. "text3" in the scene
    // folder "street" is "island.street.text3", and "shared.text3" is "island.shared.text3".
    static std::string languageKey(std::string_view text, std::string_view sceneFolder);

private:
    Ref<DialogData> parseLine(const Xml& element, std::string_view type, const std::string& defaultId = {}) const;
    Ref<Conversation> parseConversation(const Xml& element, const std::string& entityId) const;
    Ref<DialogData> parseRandomSet(const Xml& element) const;
    std::string speechPath(const std::string& audioUrl) const;

    const ShellApi& shellApi_;
    std::string sceneFolder_;
};

} // namespace game
