/*
 * Builds the stone puzzle from the symbols the player holds, and judges the stones together when
 * the slots are full. A stone is right if its art is a child of the slot with the same symbol. If
 * all six are right, they are attached to the door, which slides away with them; otherwise the
 * wrong ones drop and the popup closes. `complete` carries the result to the scene that opened it.
 */
#include "game/scenes/family/parkCave/DoorPopup.h"

#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/Utils.h"
#include "game/dragdrop/Drop.h"
#include "game/scene/staging.h"
#include "game/scenes/family/FamilyEvents.h"
#include "game/util/MotionUtils.h"
#include "platform/data/ascii.h"

namespace game::family {

namespace {

// Each has the clips "drag" and "drop" with this ending, and is an item in lower case.
const std::string ITEMS[] = {"Fish", "Leaf", "Eye", "Flower", "Hand", "Frog"};

} // namespace

DoorPopup::DoorPopup() : DragAndDropPopup("scenes/family/shared/popups/door/door") { darkenAlpha = 1; }

void DoorPopup::build() {
    if (const Ref<Clip> wall = screen->child<Clip>("wall")) {
        wall->setPosition(content->position());
        wall->setScale(content->scaleX());
    }
    for (const std::string& symbol : ITEMS) {
        if (has(toLower(symbol))) continue;
        remove(thing("drag" + symbol));
        lacksSymbols = true;
    }
    // The slots must take a wrong stone too, since the verdict comes later, in
    // allDropsSatisfied().
    for (const Ref<Entity>& slot : dragDropGroup->dropList) slot->get<Drop>()->rejectInvalidIds = false;
    maskWith(clip("door"), clip("mask"));
}

void DoorPopup::placedEntity(Entity& piece, Entity& target, bool correct) {
    if (correct) sound("effects/stone_set.mp3");
    DragAndDropPopup::placedEntity(piece, target, correct);
}

void DoorPopup::allDropsSatisfied() {
    complete = true;
    for (const std::string& symbol : ITEMS) {
        const Thing stone = thing("drag" + symbol);
        // A placed stone is parented to its slot: dragFish in dropFish stays, dragFish in dropLeaf
        // falls.
        if (stone.art()->parent() == thing("drop" + symbol).art()) {
            moveInto(stone, thing("door").art());
        } else {
            complete = false;
            letFall(stone);
        }
    }
    if (complete) {
        openDoor();
        return;
    }
    sound("effects/buzzer_02.mp3");
    wait(1).then(this, &DoorPopup::close);
}

// The stone keeps its place on the screen.
void DoorPopup::moveInto(const Thing& stone, Container* container) {
    Display& display = *stone->get<Display>();
    // Measured before the container changes, because afterwards the conversion would start from
    // the new parent.
    const Point position = DisplayUtils::localToLocal(display.displayObject, container);
    display.setContainer(container);
    display.displayObject->setPosition(position);
    stone.put(position);
}

void DoorPopup::letFall(const Thing& stone) {
    moveInto(stone, content);
    Motion& motion = *stone->add<Motion>();
    // Y grows downwards, so the stone hops up before gravity pulls it down.
    motion.velocity = {Utils::randNumInRange(-100, 100), -500};
    motion.acceleration = {0, MotionUtils::GRAVITY};
}

Story DoorPopup::openDoor() {
    store(FamilyNames::CAVE_DOOR_OPEN); // Before the stones go, so that leaving now loses nothing.
    for (const std::string& symbol : ITEMS) take(toLower(symbol));
    sound("effects/stone_door.mp3");
    const Thing door = thing("door");
    // The stones now belong to the door and ride with it. A door 600 high ends at y -300.
    await(door.move(2.5, {.y = -door.height() / 2, .ease = Ease::QuadIn}));
    close();
}

} // namespace game::family
