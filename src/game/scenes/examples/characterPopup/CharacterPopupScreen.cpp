/*
 * Builds a dimmed, centred popup with a character group of its own. loaded prepares the popup
 * first, as the group is set up on its screen, and groupReady is called once the group has loaded.
 */
#include "game/scenes/examples/characterPopup/CharacterPopupScreen.h"

#include "engine/ShellApi.h"
#include "game/group/CharacterGroup.h"
#include "platform/display/Clip.h"

namespace game::examples {

CharacterPopupScreen::CharacterPopupScreen()
    : Popup({.art = "scenes/examples/characterPopup/popup/characterPopupScreen",
             .darken = 0.4,
             .layout = CENTER,
             .slide = true,
             .closeButton = true}) {
    id = "characterPopupScreen";
    files = {"npcs.xml"};
}

void CharacterPopupScreen::loaded() {
    preparePopup();
    const auto characters = make<CharacterGroup>();
    characters->setupGroup(*this, screen, {.npcXml = getData("npcs.xml")});
    // Half the viewport puts the copy in the middle: 960 by 640 gives 480, 320.
    characters->createNpcPlayer(CharacterType::NPC, shellApi->viewport() * 0.5);
    characters->whenLoaded().then(this, &CharacterPopupScreen::groupReady);
}

} // namespace game::examples
