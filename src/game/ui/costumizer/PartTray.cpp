#include "game/ui/costumizer/PartTray.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/group/DisplayGroup.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/ui/Button.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/ui/costumizer/dressingRoom.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"

namespace game {

// Builds one hidden button for each kind of part, then reuses these buttons for every model.
// fill() asks its caller which parts are on offer, stores them in the slots, and lays out and
// shows the buttons in use, each with a mannequin wearing just that part. markWornBy() compares
// the stored parts with a character, so it has to be called again after each fill() and after each
// change to what that character wears. A slot's index is also its index in COSTUME_PARTS, and that
// is how a click finds its kind.
PartTray::PartTray(DisplayGroup& group, Container* row) : group_(group), row_(row) {
    for (size_t index = 0; index < slots_.size(); ++index) {
        const Ref<Clip> file = group.getAsset(PART_BTN_ASSET);
        const Ref<Clip> art = file ? file->child<Clip>("content") : nullptr;
        // Only the height matters here, as fill() sets x later. Art 80 high gives y = 10 + 40 =
        // 50.
        const Point position{0, PART_BTN_BUFFER + (art ? art->height() / 2 : 0)};
        const Thing button =
            ButtonCreator::createButtonEntity(art, &group, {this, &PartTray::slotClicked, index},
                                              {.container = row, .position = position, .isStatic = false});
        button->add<Id>(std::string(COSTUME_PARTS[index].id) + "Slot");
        EntityUtils::turnOffSleep(button); // It is filled while the tray is off screen.
        button.hide();
        slots_[index].button = button;
    }
}

void PartTray::fill(const std::function<Value(std::string_view)>& offered) {
    double left = 0;
    for (size_t index = 0; index < slots_.size(); ++index) {
        Slot& slot = slots_[index];
        slot.part = offered(COSTUME_PARTS[index].id);
        slot.button.show(!slot.part.none());
        // An unused slot doesn't advance the position, so the row has no gaps. Its mannequin, if
        // it has one, is kept for a later model.
        if (slot.part.none()) continue;
        slot.button.put({left + (SLOT_WIDTH + PART_BTN_BUFFER) / 2, notGiven});
        // The first button lands at x = (108 + 10) / 2 = 59 and the second at 167. With ten in use
        // this ends at 1080, so the row counts as 1090 wide and a viewport of 872 scales it to
        // 0.8. The scale never exceeds 1.
        left += SLOT_WIDTH;
        showPart(index);
    }
    // Nine or ten buttons are wider than a narrow screen.
    row_->setScale(std::min(1.0, group_.shellApi->viewportWidth / (left + PART_BTN_BUFFER)));
}

void PartTray::showPart(size_t index) {
    Slot& slot = slots_[index];
    LookData look;
    look.setValue(COSTUME_PARTS[index].id, slot.part);
    // Only a mannequin that has finished loading is given the new look. One still loading is
    // removed and built afresh with the current part.
    if (slot.mannequin && !slot.mannequin->get<RigCharacter>()->isLoading()) {
        SkinUtils::applyLook(slot.mannequin, look);
        return;
    }
    if (slot.mannequin) group_.removeEntity(slot.mannequin);
    const Ref<Container> holder = EntityUtils::getDisplayObject(slot.button)->child<Container>("npc_container.empty");
    if (!holder) return;
    slot.mannequin = dressingRoom::createFigure(group_, "partDummy" + std::to_string(index), look,
                                                {.position = COSTUME_PARTS[index].mannequin,
                                                 .variant = CharacterVariant::MANNEQUIN,
                                                 .type = CharacterType::PORTRAIT,
                                                 .scale = MANNEQUIN_SCALE,
                                                 .container = holder});
}

void PartTray::markWornBy(const Ref<Entity>& character) {
    for (size_t index = 0; index < slots_.size(); ++index) {
        const Slot& slot = slots_[index];
        // An empty slot is always deselected, so no mark is left over from an earlier model.
        slot.button->get<Button>()->setSelected(!slot.part.none() &&
                                                SkinUtils::hasSkinValue(character, COSTUME_PARTS[index].id, slot.part));
    }
}

} // namespace game
