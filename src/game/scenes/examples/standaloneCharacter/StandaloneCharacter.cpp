/*
 * Builds the scene in one coroutine, in which each await makes sure that the next step finds what
 * it needs: first the files, then the character group made from "npcs.xml".
 */
#include "game/scenes/examples/standaloneCharacter/StandaloneCharacter.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "engine/util/DisplayPositionUtils.h"
#include "game/group/CharacterGroup.h"
#include "game/util/CharUtils.h"
#include "platform/display/Clip.h"

namespace game::examples {

Story StandaloneCharacter::build() {
    const std::vector<std::string> files{"npcs.xml", "background.swf"};
    await(loadFiles(files));
    // A missing background is skipped, and the character is set up all the same.
    if (const Ref<Clip> background = getAsset("background.swf").clip()) {
        groupContainer->add(background);
        DisplayPositionUtils::fillDimensions(background, shellApi->viewport());
    }
    const CharacterSetup setup{.npcXml = getData("npcs.xml")};
    await(make<CharacterGroup>()->setupScene(*this, groupContainer, setup));
    Scene::loaded();

    // The lookup has to follow the awaited setupScene(), which is given the character's data.
    const Character npc = character("npc");
    CharUtils::setScale(npc, 1);
    npc.put(shellApi->viewport() * 0.5);
}

} // namespace game::examples
