/*
 * Gives popups a shared way in and out, and makes figures through the group's CharacterGroup.
 */
#include "game/ui/costumizer/dressingRoom.h"

#include "engine/ShellApi.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/skin/Skin.h"
#include "game/ui/popup/Popup.h"
#include "game/util/EntityUtils.h"

namespace game::dressingRoom {

void dropIn(Popup& popup) {
    popup.transitionIn = {.startPos = {0, -popup.shellApi->viewportHeight}, .ease = Ease::BounceOut, .duration = 0.9};
    // The way out is derived from the way in, so the latter has to be set first.
    popup.transitionOut = popup.transitionIn->duplicateSwitch(Ease::SineIn);
    popup.transitionOut->duration = 0.3;
}

Ref<Entity> createFigure(Group& group, const std::string& id, const LookData& look, DummyOptions options) {
    Ref<CharacterGroup> characters = CharacterGroup::of(group);
    if (!characters) {
        characters = make<CharacterGroup>();
        characters->setupGroup(group);
    }
    // Replaces whatever group the caller put into the options, so the figure and its
    // CharacterGroup belong to the same one.
    options.group = &group;
    const Ref<Entity> figure = characters->createDummy(
        id, look, options, {&group, [](Entity& loaded) { EntityUtils::turnOffSleep(&loaded); }});
    figure->add<Skin>()->allowSpecialAbilities = false;
    figure->get<RigCharacter>()->costumizable = false;
    return figure;
}

} // namespace game::dressingRoom
