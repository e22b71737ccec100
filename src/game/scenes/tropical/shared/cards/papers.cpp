// The papers that bear the player's name.

#include "engine/ShellApi.h"
#include "game/data/profile/ProfileData.h"
#include "game/scenes/tropical/shared/cards/Letter.h"
#include "game/scenes/tropical/shared/cards/PrisonCertificate.h"
#include "platform/display/TextField.h"

namespace game::tropical {

// The name is read from the profile at each build and used twice: below the greeting, and as the
// first line of the address on the stamp.
void Letter::build(CardItem&) {
    const std::string name = shellApi->currentProfile()->avatarName();
    field("content.txtLetter")->setText("Dear\n" + name + "\nYou can't stop me!\nGo home!\n\nBob-a-Job");
    field("content.txtStamp")->setText(name + "\nThe Farm\nTropical Island");
}

void PrisonCertificate::build(CardItem&) {
    // PASS is fixed text: no result is looked up here.
    field("content")->setText("EYE AND EAR TEST\n" + shellApi->currentProfile()->avatarName() + ": PASS");
}

} // namespace game::tropical
