/*
 * Builds a newspaper page that stays closed until its photo is ready. The name goes into the
 * articles at once; the photo needs characters that load over several frames, so takePhoto waits
 * for them, lets them pose, freezes them and opens the popup as its last step.
 */
#include "game/scenes/tropical/shared/popups/TropicalIslandNews.h"

#include "engine/ShellApi.h"
#include "engine/util/ColorUtil.h"
#include "game/components/skin/Eyes.h"
#include "game/data/profile/ProfileData.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/staging.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/display/TextField.h"

#include <cctype>

namespace game::tropical {

TropicalIslandNews::TropicalIslandNews()
    : OneShotPopup("scenes/tropical/shared/popups/tropicalIslandNews/tropicalIslandNews", false) {
    files = {"npcs.xml"};
    autoOpen = false; // The paper waits for its photo.
}

void TropicalIslandNews::build() {
    letterbox(content, Rectangle{0, 0, 640, 480}, false); // A paper needs no black bars.
    for (const char* article : {"text1", "text2"}) writeName(article);
    takePhoto();
}

void TropicalIslandNews::writeName(std::string_view article) {
    // The apostrophe is the curly one and must match the text in the art exactly, else the words
    // stay as they are. The first occurrence in an article is replaced.
    constexpr std::string_view placeholder = "[player’s name]";
    const ProfileData& profile = *shellApi->currentProfile();
    // Without a first name the login stands in, and its spelling is kept; an avatar's name gets a
    // capital.
    std::string name = profile.avatarFirstName.empty() ? profile.login : profile.avatarName();
    // The cast matters: toupper is undefined for a negative char, which a byte of an accented
    // letter can be.
    if (!profile.avatarFirstName.empty())
        name[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(name[0])));
    const Ref<TextField> text = field(article);
    std::string words = text->text();
    if (const size_t at = words.find(placeholder); at != words.npos) words.replace(at, placeholder.size(), name);
    text->setText(words);
}

Story TropicalIslandNews::takePhoto() {
    constexpr double playerScale = 0.3, poseTime = 0.2;
    const Ref<Container> photo = content->child<Container>("pic"), van = photo->child<Container>("cronies");
    const auto people = make<CharacterGroup>();
    await(people->setupGroup(*this, photo, {.npcXml = getData("npcs.xml")}));
    const Ref<Entity> player = people->createNpcPlayer(CharacterType::PORTRAIT, Point{63, 364});
    // The portrait is scaled after it has loaded, not while its parts are still missing.
    await(Character(player).loaded());
    CharUtils::setScale(player, playerScale);

    van->setMask(photo->child<Container>("cronyMask"));
    photo->add(van);
    std::vector<Ref<Entity>> faces{player};
    for (const char* crony : {"disguiso", "lucy", "kat", "dave"}) {
        const Character face = character(crony);
        // A crony who is not there is left out, and the photo is taken without him.
        if (!face) continue;
        putOnLayer(face, van);
        faces.push_back(face);
    }
    await(wait(poseTime));
    // The eyes are set before the freeze, so that the look straight ahead is what stays.
    for (const Ref<Entity>& face : faces) {
        SkinUtils::setEyeStates(face, EyeState::CASUAL_STILL, "front");
        CharUtils::freeze(face);
    }
    photo->setFilters({ColorUtil::grayScaleMatrixFilter(0.33)});
    // With autoOpen off, this call shows the paper; a story that stopped earlier would leave it
    // closed.
    open();
}

} // namespace game::tropical
