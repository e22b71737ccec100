/*
 * Connects the cases of an exhibition floor with the detector, the reminders and the journeys.
 * setupExhibition goes through the people of the floor, and the stored SAVED events decide whether
 * a case opens its quiz or its display. A journey starts from the detector's light or, if the
 * detector has no screen, when the display closes. Both ways lead to travel, where journey_ keeps
 * a second journey from starting while one is under way.
 */
#include "game/scenes/future/shared/ExhibitionFloor.h"

#include "engine/ShellApi.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scenes/future/shared/THD.h"
#include "game/scenes/future/shared/popups/ExhibitionDisplay.h"

#include <algorithm>

namespace game::future {

// The robot beside somebody's case.
static std::string guideOf(std::string_view id) {
    // The order numbers the robots: MORRIS at index 0 has "guide1", PLAYER "guide8". An id that is
    // not listed would give "guide9".
    constexpr std::string_view cases[] = {FutureNames::MORRIS,  FutureNames::LISA,  FutureNames::TREVOR,
                                          FutureNames::DEE,     FutureNames::ROB,   FutureNames::ZARAVA,
                                          FutureNames::NATALIE, FutureNames::PLAYER};
    return "guide" + std::to_string(std::ranges::find(cases, id) - std::begin(cases) + 1);
}

void ExhibitionFloor::loaded() {
    FutureScene::loaded();
    thd->lightPressed.add(this, &ExhibitionFloor::travel);
}

void ExhibitionFloor::setupExhibition(const std::vector<std::string>& people) {
    if (has(TIMEHOLE_DETECTOR)) thd->showTHD();
    for (const std::string& id : people) setUpCase(id);
    remindOfCases(people);
}

// Whoever comes back hears who is in a case. Once all are empty, he hears of a quiz that he has not passed.
void ExhibitionFloor::remindOfCases(const std::vector<std::string>& people) {
    const bool empty = stored(std::string(SAVED) + PLAYER);
    // The order of people decides: if the first two are saved, the third is found. PLAYER is found
    // here only when everybody listed before him is saved.
    const auto next = std::ranges::find_if(
        people, [&](const std::string& id) { return !stored(empty ? "passed_" + id + "_quizgame" : SAVED + id); });
    const bool isLastCase = !empty && next != people.end() && *next == PLAYER;
    if (isLastCase) remind(*this, "serena"); // She also says where the detector will shine.
    else if (next != people.end()) remind(*this, guideOf(*next));
    else if (!thing("ida")) remind(*this, guideOf(PLAYER));
    else if (!empty) remind(*this, "ida");
}

void ExhibitionFloor::setUpCase(const std::string& id) {
    setUpLight(id);
    const bool saved = stored(SAVED + id);
    const Thing machine = clip(id + "Machine");
    const Ref<Container> art = machine.art();
    if (machine && saved && id != PLAYER) art->child<Container>("npc")->setVisible(false);
    if (machine && PlatformUtils::onTouchDevice()) convertContainer(art);
    clip(id + "PlayBtn").show(saved);
    // Until he is saved, the player's own case has a light but cannot be opened, so its glass gets
    // no handler.
    if (!saved && id == PLAYER) return;

    const Thing glass = clip(id + "DisplayClick");
    glass.onReached(this, &ExhibitionFloor::showCase, id);
    if (glass) glass->get<SceneInteraction>()->validCharStates = {"stand", "walk"}; // Nobody reads in mid-jump.
}

// The detector shows whoever is in the case before which the player stands.
void ExhibitionFloor::setUpLight(const std::string& id) {
    const Thing zone = asZone(thing(id + "Zone"));
    zone.onTouched(thd.get(), &THD::showChar, id, true);
    onLeft(zone, {thd.get(), &THD::showChar, id, false});
    if (zone && zone.art()->bounds(hitContainer()).contains(Place(player())))
        thd->showChar(id); // Who arrives there enters nothing.
}

void ExhibitionFloor::showCase(const std::string& id) {
    if (stored(SAVED + id)) {
        playActivity(id + "_quizgame");
        return;
    }
    const Thing glass = thing(id + "DisplayClick");
    const Rectangle area = glass.art()->bounds(overlayContainer);
    const auto display = open<ExhibitionDisplay>(id, Point{area.left(), area.top()}, thd);
    // With a screen, the journey starts from lightPressed, so closing the display must not start
    // one as well.
    if (thd->screen) return;
    const Done closed; // Without its art, the detector has no light that leads there.
    closed.finishOn(display->removed);
    closed.then(this, &ExhibitionFloor::travel, id);
}

Story ExhibitionFloor::sendToSerena() {
    // Shows the way only while PLAYER_OPEN is stored and the player does not have the TIME_LOCK.
    if (!stored(PLAYER_OPEN) || has(TIME_LOCK)) co_return;
    await(showWay("ida"));
}

// --- Travelling in time

void ExhibitionFloor::travel(const std::string& id) {
    if (journey_.isOver()) journey_ = travelTo(id);
}

Story ExhibitionFloor::travelTo(std::string id) {
    // at throws for an unknown id, so whoever gets a case here needs an entry as well.
    static const std::map<std::string, std::string> places{
        {MORRIS, "camp.Camp"},         {LISA, "wildExt.WildExt"},
        {TREVOR, "atlantis.Atlantis"}, {DEE, "foodExt.FoodExt"},
        {ROB, "trips.Trips"},          {ZARAVA, "artsExt.ArtsExt"},
        {NATALIE, "space.Space"},      {PLAYER, "environment.Environment"}};
    const SceneTarget place("game.scenes.future." + places.at(id));
    // Checked before the controls are locked and the player vanishes, so a place that cannot be
    // resolved changes nothing in the scene.
    if (!place) co_return;
    const auto locked = lockControls();
    await(whiteTransition(player(), false, SPACE_WARP));
    await(goTo(place));
    // The transition has taken the player out of sight; if the story goes on after goTo, he has to
    // be shown again.
    player().show();
}

} // namespace game::future
