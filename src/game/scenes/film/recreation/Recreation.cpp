/*
 * Two tasks follow one another, and stored events carry them across visits. First the pages
 * scatter when the player comes near the assistant, and sorting them in the popup stores the end
 * of that task. Then the errand with Zarava ends with the event that opens door2. The swimmer runs
 * beside all this and touches no stored state.
 */
#include "game/scenes/film/recreation/Recreation.h"

#include "game/scene/afterwards.h"
#include "game/scene/mechanics.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/film/recreation/CalendarJigsaw.h"

namespace game::film {

namespace {

constexpr char PAGES_SCATTERED[] = "pages_scattered", SORTED_PAGES[] = "finished_calendar_jigsaw",
               FIND_ZARAVA[] = "find_zarava", ZARAVA_FINISHED[] = "zarava_finished";

// The length of this list also sets how many pages fly off, and sortPages takes exactly these
// items back.
constexpr const char* pages[] = {FilmNames::DIARY_PAGE_MONDAY,    FilmNames::DIARY_PAGE_TUESDAY,
                                 FilmNames::DIARY_PAGE_WEDNESDAY, FilmNames::DIARY_PAGE_THURSDAY,
                                 FilmNames::DIARY_PAGE_FRIDAY,    FilmNames::DIARY_PAGE_SATURDAY,
                                 FilmNames::DIARY_PAGE_SUNDAY,    FilmNames::DIARY_PAGE_MONTHS};

} // namespace

void Recreation::loaded() {
    FilmScene::loaded();
    clip("busStop").stop("bus");
    speakFromAfar(character("lifeguard")); // He sits on a high chair.
    character("cook").toBack();            // The player passes before his counter.
    setUpArcade("L4S4_litterbugs_Ainteraction");
    swimLaps();

    if (!stored(PAGES_SCATTERED)) scatterPages();
    // The clip is a template that scatterPages copies before its first wait, so it must not be
    // removed any earlier.
    remove(clip("pageRef"));
    task("all_pages", SORTED_PAGES, &Recreation::sendToAnn);
    on("combine_pages", &Recreation::sortPages);

    // She has gone once the diary is sorted and the search for Zarava has begun; with just one of
    // the two she stays.
    if (stored(SORTED_PAGES) && stored(FIND_ZARAVA)) remove(character("assistant"));
    character("zarava").setPresent(false);
    task(FIND_ZARAVA, ZARAVA_FINISHED, &Recreation::sendZarava);
    door("door2").opensAfter(ZARAVA_FINISHED, this, &Recreation::askForWay);
}

// --- the diary

Story Recreation::scatterPages() {
    constexpr double distance = 200;
    const Character ann = character("assistant");
    const std::vector<Thing> flying = copies(clip("pageRef"), std::ssize(pages));
    await(player().passes({.rightOf = ann.x() - distance}));
    const auto locked = lockControls();
    sound("effects/gust.mp3");
    await(scatter(flying, ann, {.above = 600}));
    // Stored after the flight, so a player who leaves in the middle sees the pages scatter again.
    store(PAGES_SCATTERED); // The pages now lie about.
}

Story Recreation::sendToAnn() {
    await(wait(1)); // The scene may still be fading in.
    await(cardsLanded());
    await(callOut(character("tilda")));
    // The story ends with the event that sortPages stores, not with the conversation.
    await(event(SORTED_PAGES));
}

Story Recreation::sortPages() {
    store("began_calendar_jigsaw");
    const auto diary = open<CalendarJigsaw>();
    await(diary->removed);
    // If the popup is closed too early, the pages stay with the player and the jigsaw can be
    // opened again.
    if (!diary->complete) co_return;
    store(SORTED_PAGES);
    for (const char* page : pages) take(page);
    character("assistant").sayCurrent(); // It is Thursday.
}

// --- Zarava

Story Recreation::sendZarava() {
    constexpr double wayOut = 5520;
    const Character zarava = character("zarava");
    zarava.setPresent(true);
    award(*this, DIARY_PAGE);
    await(event("zarava_leave"));
    // The way opens before she walks off, so leaving during her walk loses nothing.
    store(ZARAVA_FINISHED);
    const auto locked = lockControls();
    walkOff(zarava, {wayOut, 1179});
    // walkOff is not awaited. This wait keeps the controls locked for the first 1.5 seconds of it.
    await(wait(1.5));
}

// Tilda knows what comes before skating.
void Recreation::askForWay() { callOut(character("tilda")); }

// --- the swimmer

void Recreation::swimLaps() {
    const Character swimmer = character("swimmer");
    patrol(swimmer, {{2738, 1200}, {3838, 1200}}, 300);
    // The hazard follows the swimmer along his lane, while the touch zone on the swimmer himself
    // shows the picture.
    attachHazard(thing("swimmerHit"), swimmer);
    asZone(swimmer).onTouched(this, &Recreation::bumpIntoSwimmer);
}

void Recreation::bumpIntoSwimmer() { showSoundImage("pow.swf", player(), thing("foreground").art()); }

} // namespace game::film
