/*
 * Lays out clips against the screen in several ways and keeps a ball flying between random points.
 * Each flight is announced through ballReachedTarget, which is how the scene behind can count
 * along without the popup knowing it.
 */
#include "game/scenes/examples/basicPopup/ExamplePopup.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/util/DisplayPositions.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game::examples {

ExamplePopup::ExamplePopup()
    : Popup({.art = "scenes/examples/basicPopup/examplePopup", .darken = 0.4, .slide = true, .closeButton = true}) {
    id = "examplePopup";
}

void ExamplePopup::build() {
    centerWithinDimensions(screen->child<Clip>("center"));
    pin("pinLeft", DisplayPositions::LEFT_CENTER, "pin left center");
    pin("pinRight", DisplayPositions::RIGHT_CENTER, "pin right center");
    pin("pinTop", DisplayPositions::TOP_LEFT, "pin top left");
    pin("pinBottom", DisplayPositions::BOTTOM_RIGHT, "pin bottom right offset", {20, 20});
    stretchToDimensions(screen->child<Clip>("stretch"));
    fitToDimensions(screen->child<Clip>("fit"));
    fillDimensions(screen->child<Clip>("fill"));

    EntityUtils::createSpatialEntity(this, screen->child<Clip>("ball"))->add<Id>("popupEntity");
    // Has to follow the creation of "popupEntity", which the flight looks up by its id.
    flyBall();
}

void ExamplePopup::pin(const std::string& name, std::string_view edge, std::string_view caption, Point margins) {
    // The art must hold a text field named "label" inside each pinned clip, such as
    // "pinLeft.label".
    field(name + ".label")->setText(caption);
    pinToEdge(screen->child<Clip>(name), edge, margins);
}

// The loop has no end of its own. The signal goes out as a flight begins, so listeners get 1 at
// the first start and 2 once that flight is done. Targets are fractions of the viewport: 0.25 of a
// width of 960 gives x = 240.
Story ExamplePopup::flyBall() {
    for (int flight = 1;; ++flight) {
        const Move to{.x = randomUnit() * shellApi->viewportWidth,
                      .y = randomUnit() * shellApi->viewportHeight,
                      .ease = Ease::SineInOut};
        ballReachedTarget.dispatch(flight);
        await(thing("popupEntity").move(2, to));
    }
}

} // namespace game::examples
