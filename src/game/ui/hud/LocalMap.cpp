/*
 * Shows the island's map over the scene without pausing it, and turns the act clips in its art
 * into buttons. init settles the asset folder and both transitions before the base class's init
 * runs, and build then looks up each act in map.xml. The door found there travels with the
 * button's callback, so a click needs no second search.
 */
#include "game/ui/hud/LocalMap.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/components/ui/Button.h"
#include "game/data/scene/DoorData.h"

namespace game {

LocalMap::LocalMap(Container* container) : Popup(container) {
    id = "localMap";
    screenAsset = "map";
    files = {"map.xml"};
    pauseParent = false;
}

void LocalMap::init(Container* parent) {
    groupPrefix = "scenes/" + shellApi->island + "/";
    transitionIn = {.startPos = {0, -shellApi->viewportHeight}, .ease = Ease::BounceOut, .duration = 0.75};
    transitionOut = transitionIn->duplicateSwitch(Ease::Linear);
    transitionOut->duration = 0.45;
    Popup::init(parent);
}

void LocalMap::build() {
    stretchToDimensions(screen->getChildByName("bg"));
    loadCloseButton();
    if (!content) return;
    letterbox(content, {}, false);
    for (const Ref<DisplayObject>& child : content->children()) {
        auto* art = dynamic_cast<Clip*>(child.get());
        if (!art || art->name().find("act") == std::string::npos) continue;
        const Ref<DoorData> door = doorTo(art->name());
        const Ref<Entity> button = ButtonCreator::createButtonEntity(art, this, {this, &LocalMap::onActClicked, door});
        // The null test must come first, because an act without an entry in the file has no event
        // to ask about.
        button->get<Button>()->setDisabled(!door || !shellApi->checkEvent(door->event));
    }
}

Ref<DoorData> LocalMap::doorTo(std::string_view act) const {
    using namespace DataUtils;
    for (const Xml& element : getData("map.xml").child("scenes").children()) {
        if (getString(element.child("id")) != act) continue;
        const auto door = make<DoorData>();
        // On the island "family", the clip "act1" depends on the event "visited_family_act1".
        door->event = "visited_" + shellApi->island + "_" + std::string(act);
        door->destinationScene = getString(element.child("classPath"));
        door->destinationSceneX = getNumber(element.child("x"));
        door->destinationSceneY = getNumber(element.child("y"));
        return door;
    }
    return nullptr;
}

void LocalMap::onActClicked(Entity& button, const Ref<DoorData>& door) {
    // This test also guards the dereference, since build disables a button whose door is null.
    if (!button.get<Button>()->isDisabled()) shellApi->loadScene(*door);
}

} // namespace game
