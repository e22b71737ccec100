/*
 * Opens a popup on the event "showPopup", displays the count that it reports, and logs whether its
 * entity can be found.
 */
#include "game/scenes/examples/basicPopup/BasicPopup.h"

#include "game/scenes/examples/basicPopup/ExamplePopup.h"
#include "platform/base/trace.h"

namespace game::examples {

void BasicPopup::loaded() {
    ExampleScene::loaded();
    on("showPopup", &BasicPopup::showPopup);
}

void BasicPopup::showPopup() {
    const auto popup = open<ExamplePopup>();
    popup->ballReachedTarget.add(this, &BasicPopup::showCount);
    popup->ready.addOnce(this, &BasicPopup::lookForEntity);
    // The same handler runs at both ends of the popup's life; its isRegistered() test comes before
    // the lookup for this second call.
    popup->removed.addOnce(this, &BasicPopup::lookForEntity);
}

void BasicPopup::lookForEntity(Group& popup) {
    if (popup.isRegistered() && popup.getEntityById("popupEntity")) trace("Popup entity found : popupEntity");
    else trace("Popup entity null.");
}

} // namespace game::examples
