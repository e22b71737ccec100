/*
 * Plays the arrest of the inside man once FOUND_INSIDE_MAN comes, and otherwise sets the lab up as
 * the stored events demand. The badge then leads to Al's praise. The way on is separate: the guard
 * keeps the player back until the skidoo event.
 */
#include "game/scenes/ice/scienceLab/ScienceLab.h"

#include "game/scene/afterwards.h"

namespace game::ice {

void ScienceLab::loaded() {
    constexpr char SKIDOO[] = "skidoo_2";
    IceScene::loaded();
    if (stored("visited_ice_act7")) // The boys went to the caves, too.
        for (const char* boy : {"finn", "dylan"}) remove(character(boy));
    clip("skiStop").stop(stored(SKIDOO) ? "on" : "off");
    on(SKIDOO, &ScienceLab::openWay);
    keepOut(
        {.line = {.rightOf = 2700}, .backTo = {2640, 1850}, .guard = "south", .face = Facing::Left, .until = SKIDOO});
    if (stored(DETECTIVE_SKILLS)) return;
    if (stored(FOUND_INSIDE_MAN)) {
        for (const char* gone : {"char1", "char3"}) remove(character(gone));
        // Whoever left after the arrest without the badge is reminded of it here.
        if (!stored("gotItem_police_badge")) sayInView(character("may"), FOUND_INSIDE_MAN); // She has it.
    }
    on(FOUND_INSIDE_MAN, &ScienceLab::arrest);
    task("gotItem_police_badge", DETECTIVE_SKILLS, &ScienceLab::praise);
}

Story ScienceLab::arrest() {
    const Character officer = character("char1"), insideMan = character("char3");
    // Both are removed after the arrest, so the event has no effect if it comes again.
    if (!officer || !insideMan) co_return;
    {
        const auto locked = lockControls();
        await(silence(*this));
        const auto walkUpTo = [&](const Character& walker, double distance) {
            // Both walk by way of the same point and stop to his left: with him at 2000, the
            // player at 1800 and the officer at 1900.
            return walker.walkPath({{1580, 1805}, {insideMan.x() - distance, insideMan.y()}});
        };
        walkUpTo(player(), 200);
        await(walkUpTo(officer, 100));
        await(insideMan.say("no"));
        officer.animate(Anim::Handcuff);
        await(wait(2));
        await(fadeOut());
        // They vanish while the screen is dark.
        remove(officer);
        remove(insideMan);
        await(fadeIn(2));
    }
    celebrate();
}

} // namespace game::ice
