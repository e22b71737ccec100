// Taking parts from the model and off the player dummy. What the dummy takes is temporary; its permanent values are
// the avatar's own parts.
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/rig/Rig.h"
#include "game/components/skin/MetaPart.h"
#include "game/components/skin/SkinPart.h"
#include "game/components/ui/Button.h"
#include "game/data/character/PartMetaData.h"
#include "game/ui/costumizer/Costumizer.h"
#include "game/ui/costumizer/PartTray.h"
#include "game/ui/costumizer/UIDrawer.h"
#include "game/ui/costumizer/dressingRoom.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {
namespace {

// The avatar's own parts of these kinds can't be taken off.
constexpr std::array BASIC_PARTS = {SkinUtils::HAIR, SkinUtils::SHIRT, SkinUtils::PANTS, SkinUtils::MOUTH};

// Each link may be missing: the figure, its rig, the part, or the part's skin. All of these give
// null, so callers need only one test.
Ref<Entity> costumePart(const Ref<Entity>& figure, std::string_view kind) {
    const Ref<Rig> rig = figure ? figure->get<Rig>() : nullptr;
    const Ref<Entity> part = rig ? rig->getPart(kind) : nullptr;
    return part && part->has<SkinPart>() ? part : nullptr;
}

// A part can hold a value and still be bare, since EMPTY is itself a valid string. Both tests are
// needed to tell a real part from an empty one.
bool namesPart(const Value& value) {
    return DataUtils::isValidStringOrNumber(value) && value != Value(SkinPart::EMPTY);
}

// The whole filter list is replaced, so switching the glow off also drops any other filter set on
// this container.
void highlightPart(Entity& part, bool on) {
    const Filter glow{.kind = Filter::Glow, .color = 0xE6FFFFFF, .blurX = 12, .blurY = 12, .strength = 8};
    part.get<Display>()->container->setFilters(on ? Filters{glow} : Filters{});
}

} // namespace

Story Costumizer::createPlayerDummy() {
    playerDummy_ = Character(dressingRoom::createFigure(
        *this, "playerDummy", playerLook_,
        {.direction = "left", .scale = CHAR_SCALE, .dynamicParts = true, .container = art("panel_R.character")}));
    // The parts are looked up on the finished figure. makePartSelectable() silently skips a part
    // it can't find, so running the loop before the wait could leave parts that never react.
    await(playerDummy_.loaded());
    for (const auto& kind : PartTray::COSTUME_PARTS)
        makePartSelectable(playerDummy_, kind.id, true, &Costumizer::onPlayerPartClicked);
    tray_->markWornBy(playerDummy_);
}

// Runs again for each new model. The tray is filled before it is marked, because the marks compare
// the dummy with the parts that fill() stores in the slots.
void Costumizer::modelLoaded() {
    for (const auto& kind : PartTray::COSTUME_PARTS)
        makePartSelectable(model_, kind.id, !offeredPart(kind.id).none(), &Costumizer::onNpcPartClicked);
    tray_->fill([this](std::string_view kind) { return offeredPart(kind); });
    tray_->markWornBy(playerDummy_);
}

// Returns the model's part of that kind, or none if it may not be taken.
Value Costumizer::offeredPart(std::string_view kind) const {
    const Ref<Entity> part = costumePart(model_, kind);
    if (!part || !namesPart(part->get<SkinPart>()->value())) return {};
    // A held item can be taken only from a look the player owns, even if its data says it is
    // costumizable.
    if (!options_.ownedLook && kind == SkinUtils::ITEM) return {};
    const Ref<PartMetaData> data = part->get<MetaPart>()->currentData;
    if (!data) {
        trace("Error : Costumizer : metaPart for part {} does not have current data.", kind);
        return {};
    }
    // An empty gender fits everyone. Otherwise it must equal the gender in the player's look, and
    // this holds for owned looks too.
    if (!data->gender.empty() && data->gender != playerLook_.getValue(SkinUtils::GENDER).text()) return {};
    return options_.ownedLook || data->costumizable ? part->get<SkinPart>()->value() : Value();
}

// The pointer is heard on a wrapper, which stays when the part's art is replaced.
void Costumizer::makePartSelectable(const Ref<Entity>& figure, std::string_view kind, bool selectable,
                                    void (Costumizer::*onClick)(Entity&, std::string_view)) {
    const Ref<Entity> part = costumePart(figure, kind);
    if (!part) return;
    Display& display = *part->get<Display>();
    // The Interaction doubles as the sign that the part is already set up. A later call for the
    // same part only updates the two switches at the end, so its handlers are never added twice
    // and one tap stays one click.
    if (!part->has<Interaction>()) {
        display.wrapDisplayObject()->setName(kind);
        display.container->setPointerChildren(false);
        const Ref<Interaction> pointer =
            InteractionCreator::addToEntity(part, InteractionCreator::pointerKinds, display.container);
        pointer->click.add(this, onClick, kind);
        if (!PlatformUtils::onTouchDevice()) {
            pointer->over.add(this, [](Entity& hovered) { highlightPart(hovered, true); });
            pointer->out.add(this, [](Entity& hovered) { highlightPart(hovered, false); });
        }
    }
    display.container->setPointerEnabled(selectable);
    part->get<Interaction>()->lock = !selectable;
}

// A part that isn't offered yields none, which addPart() ignores, but the signal goes out either
// way.
void Costumizer::onNpcPartClicked(Entity& part, std::string_view kind) {
    addPart(std::string(kind), offeredPart(kind));
    onNPCPartSelected.dispatchInTurns(part);
}

void Costumizer::onPlayerPartClicked(Entity&, std::string_view kind) { removePart(kind); }

void Costumizer::onPartBtnClicked(Entity& slot, std::string_view kind) {
    // The selected state is the one markWornBy() set, so a button takes off what the dummy wears
    // and puts on what it doesn't.
    if (slot.get<Button>()->isSelected()) removePart(kind);
    else addPart(std::string(kind), offeredPart(kind));
    onPartTraySelected.dispatchInTurns(slot);
}

// The kind is a string of its own, not a view, because this story goes on after its caller has
// returned and must not depend on the caller's text.
Story Costumizer::addPart(std::string kind, Value value) {
    if (value.none()) co_return;
    // Setting the value as temporary leaves the avatar's own part in place as the permanent one,
    // which removePart() needs to go back to.
    const Done shown = SkinUtils::setSkinPart(playerDummy_, kind, value, {.permanent = false});
    tray_->markWornBy(playerDummy_);
    await(shown);
    CharUtils::setAnim(playerDummy_, Anim::Pop);
}

// Takes off in two stages. If the avatar's own hair is A and the dummy wears B, the first tap puts
// A back through addPart(). A second tap finds the permanent value worn and, hair being a basic
// part, does nothing. A pack in the same position would be removed, leaving the dummy without one.
void Costumizer::removePart(std::string_view kind) {
    const Ref<SkinPart> part = SkinUtils::getSkinPart(playerDummy_, kind);
    if (!part) return;
    if (namesPart(part->permanent()) && !part->isPermanent()) {
        addPart(std::string(kind), part->permanent());
    } else if (std::ranges::find(BASIC_PARTS, kind) == BASIC_PARTS.end()) {
        part->remove(true);
        tray_->markWornBy(playerDummy_);
        CharUtils::setAnim(playerDummy_, Anim::Pop);
    }
}

// --- The tray

void Costumizer::togglePartTray() {
    // The drawer ignores requests during a slide, so a tap then is dropped here before it can
    // touch the visibility or the button.
    if (partsDrawer_->isMoving()) return;
    partsDrawer_->setVisible(true);
    partsDrawer_->toggle();
    // toggle() changes the state at once, so the button is selected as soon as the drawer starts
    // to arrive and deselected as soon as it starts to leave.
    trayButton_->get<Button>()->setSelected(partsDrawer_->state() == UIDrawer::ARRIVING_STATE);
}

// Made invisible first, so that the slide out isn't seen. togglePartTray() turns visibility on
// again before the next slide.
void Costumizer::hidePartsTray() {
    partsDrawer_->setVisible(false);
    partsDrawer_->show(false);
    trayButton_->get<Button>()->setSelected(false);
}

} // namespace game
