/*
 * Fills in the lines of the list, checks off the kinds already stored as enough, and then plays
 * the verdict on the latest piece. With a default Checklist there is no verdict, and the list
 * stays until it is closed.
 */
#include "game/scenes/family/schoolStationary/popups/StationaryPopup.h"

#include "game/scenes/family/schoolStationary/stationery.h"
#include "platform/display/TextField.h"

namespace game::family {

StationaryPopup::StationaryPopup(Checklist checklist)
    : Popup({.art = "scenes/family/schoolStationary/popups/stationaryPopup",
             .darken = 0.4,
             .layout = FIT,
             .closeButton = true}),
      checklist_(std::move(checklist)) {}

void StationaryPopup::build() {
    for (const auto& [name, needed, line] : allStationery) {
        if (needed == 0) continue;
        const std::string kind = name;
        field("lines." + kind)->setText(line);
        const Thing mark = clip("checkmarks." + kind);
        mark.stop("checkmark");
        // takePiece stores the new kind before it opens the list, so without this exception its
        // mark would show at once instead of appearing in showVerdict.
        mark.show(kind != checklist_.right && stored(enoughOf(kind)));
        if (kind == checklist_.right) showVerdict(mark, "effects/points_ping_02d.mp3");
    }
    clip("cross").hide();
    if (checklist_.wrong) showVerdict(clip("cross"), "effects/buzzer_02.mp3");
}

Story StationaryPopup::showVerdict(Thing mark, std::string soundPath) {
    await(wait(1));
    mark.show();
    mark.play("animate");
    sound(soundPath);
    await(wait(3));
    close();
}

} // namespace game::family
