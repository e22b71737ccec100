/*
 * Shows one resident of the tower, picked by number, behind a window. The constructor asks for the
 * look file and keeps the popup shut. build() then fits the art to the viewport, moves the
 * building to the right floor and starts moveIn(), which makes the character and opens the popup
 * once it has loaded. After that the resident repeats one activity without end, and a runner is
 * also moved by a second story.
 */
#include "game/scenes/space/tallTower/ApartmentActivities.h"

#include "engine/ShellApi.h"
#include "game/data/character/LookParser.h"
#include "game/group/CharacterGroup.h"

namespace game::space {

namespace {

constexpr char LOOKS[] = "apartmentPopup/npcs.xml";
constexpr Point artSize{853, 480};

struct Apartment {
    Point resident;
    double building; // How far the tower is moved, so that the window can be seen.
    Anim activity;
};
// The place in this list is the activity number, and moveIn() takes the look record at the same
// place in the file, so both must keep the same order.
constexpr Apartment apartments[] = {{{320, 347}, 48, Anim::Run},
                                    {{340, 630}, -310, Anim::Cleaning},
                                    {{388, 1061}, -661, Anim::Drink2},
                                    {{492, 1396}, -1020, Anim::Ride},
                                    {{371, 1772}, -1380, Anim::DanceMoves01}};

} // namespace

ApartmentActivities::ApartmentActivities(int activity)
    : Popup({.art = "scenes/space/tallTower/apartment", .darken = 1, .closeButton = true}), activity_(activity) {
    assert(activity >= 0 && activity < std::ssize(apartments));
    files = {LOOKS};
    autoOpen = false; // Nobody looks into an empty room.
}

void ApartmentActivities::build() {
    content->setPosition({});
    content->setScaleX(shellApi->viewportWidth / artSize.x);
    content->setScaleY(shellApi->viewportHeight / artSize.y);
    content->child<Container>("building")->setPosition({0, apartments[activity_].building});
    moveIn();
}

Story ApartmentActivities::moveIn() {
    const Apartment& apartment = apartments[activity_];
    Xml record = *getData(LOOKS).children().begin();
    for (int i = 0; i < activity_; ++i) record = record.next();
    const auto people = make<CharacterGroup>();
    await(people->setupGroup(*this, content->child<Container>("building")));
    const Character resident{people->createDummy("char" + std::to_string(activity_),
                                                 LookParser::parseChar(record.child("skin")),
                                                 {.position = apartment.resident, .direction = "left", .scale = 0.5})};
    await(resident.loaded());
    resident.stayAwake();
    open();
    // Not awaited, because it does not end and the loop below would not be reached.
    if (apartment.activity == Anim::Run) runToAndFro(resident);
    while (true) await(resident.animate(apartment.activity));
}

Story ApartmentActivities::runToAndFro(Character runner) {
    constexpr double left = 100, right = 540, speed = 400;
    while (true) {
        runner.face(Facing::Left);
        // Dividing by the speed keeps the pace even: the first run, from x 320, takes 220 / 400 =
        // 0.55 seconds, and the later ones 440 / 400 = 1.1.
        await(runner.move((runner.x() - left) / speed, {.x = left}));
        runner.face(Facing::Right);
        await(runner.move((right - left) / speed, {.x = right}));
    }
}

} // namespace game::space
