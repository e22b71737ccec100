/*
 * Sets up the park from what is stored, and leaves the rest to stories that wait for events.
 * Mending the sign starts the trickster's attacks, looking at the picture leads to the keeper's
 * question, and foiling the trickster brings the colors back. While loading, the creatures are
 * sorted into lists of birds, bodies and lids, and colorizeCreatures() works on these lists alone.
 * Attacks pause while the keeper is asking.
 */
#include "game/scenes/space/nature/Nature.h"

#include "game/components/motion/WaveMotion.h"
#include "game/scene/asking.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/space/nature/ParkSign.h"
#include "game/systems/motion/WaveMotionSystem.h"
#include "game/ui/popup/LookAroundPopup.h"
#include "platform/base/random.h"

#include <numbers>

namespace game::space {

void Nature::loaded() {
    SpaceScene::loaded();
    setUpTrickster(YELLOW_TRICKSTER, {.right = 2800});
    reportOn(NATURE);
    setUpCreatures();
    for (const char* id : {"picnicker", "picnickersSon"}) speakFromAfar(character(id));

    const Thing sign = clip("sign");
    keepInSight(sign);
    // Without the mark there are no attacks yet. mendSign() starts them as soon as the sign is
    // whole.
    if (stored(FIXED_PARK_SIGN)) {
        sign.stop("fixed");
        randomTricksterAttacks();
    } else {
        on("open_park_sign_popup", &Nature::mendSign);
        sign.leadsTo(character("tourist"));
        keepOut({.line = {.rightOf = 550},
                 .backTo = {500, 394},
                 .guard = "tourist",
                 .face = Facing::Left,
                 .until = FIXED_PARK_SIGN});
    }
    on("look_at_nature", &Nature::showPicture);
    // On a visit after the trickster was foiled there is no event left to wait for, and
    // setUpCreatures() has already given the animals their colors.
    if (!stored(foiled(YELLOW_TRICKSTER))) colorizeWorld();
    if (firstVisit) tricksterMockPlayer("muahaha");
    remind(*this, stored(FIXED_PARK_SIGN) ? "gate2" : "tourist");
}

Story Nature::mendSign() {
    const auto sign = open<ParkSign>();
    // Whether the sign is complete is read after the popup has gone. The reference keeps the
    // popup's object alive until then.
    await(sign->removed);
    const Character tourist = character("tourist");
    // Nothing is stored and the event stays connected, so the player can open the sign again.
    if (!sign->complete) {
        tourist.say("try again");
        co_return;
    }
    store(FIXED_PARK_SIGN);
    clip("sign").stop("fixed");
    // A sign that is mended must not open the popup once more.
    setTappable(clip("sign"), false);
    tourist.say("thanks");
    randomTricksterAttacks();
}

Story Nature::showPicture() {
    await(
        open<LookAroundPopup>(Panorama{.art = "scenes/space/nature/nature_picture", .size = {2480, 480}, .drift = 120})
            ->removed);
    askAboutPicture();
}

// Is a story of its own, because a wrong answer shows the picture again.
Story Nature::askAboutPicture() {
    constexpr double distance = 130;
    const Character keeper = character("keeper");
    setAttacking(false); // A trickster that bumps into the player would close the question.
    {
        // The lock ends with this block, before the keeper speaks, as the player has to be free to
        // answer.
        const auto locked = lockControls();
        await(player().walkTo({keeper.x() - distance, 394}, {.face = Facing::Right}));
    }
    await(keeper.sayCurrent());
    // Is reached when the keeper's talk is over, so the question is not disturbed in between.
    setAttacking(true);
}

Story Nature::colorizeWorld() {
    await(event(foiled(YELLOW_TRICKSTER)));
    for (const char* grey : {"backdrop", "background", "foreground"}) remove(thing(grey));
    colorizeCreatures();
    sound("effects/change_colors_01.mp3");
    showTricksterHud();
}

// --- Animals

void Nature::setUpCreatures() {
    // The clips are counted from 1 until one is missing, as in "greyBird1", "greyBird2". The
    // numbers must have no gap, or the animals after it would stay without their setup.
    for (const std::string color : {"grey", "pink"})
        for (const std::string type : {"Bird", "Fly", "Slug", "Worm"})
            for (int number = 1; hasClip(color + type + std::to_string(number)); ++number) {
                const std::string name = color + type + std::to_string(number);
                if (type == "Bird") setUpBird(name);
                else setUpInsect(name);
            }
    // Comes last, because the lists have to be filled before their filters can be taken away.
    if (stored(foiled(YELLOW_TRICKSTER))) colorizeCreatures();
}

// It flies in loops that never repeat.
void Nature::setUpBird(const std::string& name) {
    constexpr double turn = 2 * std::numbers::pi;
    const Thing bird = clip(name);
    bird->add<SpatialAddition>();
    // Each bird swings 25 to 50 up and down and 50 to 100 to the sides. The random starting angles
    // keep the birds from flying in step.
    bird->add<WaveMotion>()->data = {
        {.property = "y",
         .magnitude = 25 + 25 * randomUnit(),
         .rate = 2,
         .useTime = true,
         .radians = turn * randomUnit()},
        {.property = "x", .magnitude = 50 + 50 * randomUnit(), .useTime = true, .radians = turn * randomUnit()}};
    addSystem<WaveMotionSystem>();
    bird.play();
    keepInSight(bird); // The professor asks about one.
    birds_.push_back(bird);
}

// Its wings and eyes move, so only the body keeps the filter that takes its colors away.
void Nature::setUpInsect(const std::string& name) {
    const Thing insect = clip(name);
    const Ref<Container> art = insect.art(), body = art->child<Container>("body");
    // The body takes over the filters before the next line clears them on the whole, or they would
    // be lost.
    body->setFilters(art->filters());
    art->setFilters({});
    bodies_.push_back(body);
    for (const std::string number : {"1", "2", "3"}) {
        // An insect may have fewer than three wings or eyes, so each one is looked up first.
        if (art->child<Container>("wing" + number)) nestedClip(insect, "wing" + number).play();
        if (!name.starts_with("grey") || !art->child<Container>("eye" + number)) continue;
        lids_.push_back(nestedClip(insect, "eye" + number + ".lid"));
        // The lids are outside the filtered body, so they show their grey by a frame of their own.
        // colorizeCreatures() sets them back to frame 0.
        lids_.back().stop("grey");
    }
}

void Nature::colorizeCreatures() {
    for (const Thing& bird : birds_) bird.art()->setFilters({});
    for (const Ref<Container>& body : bodies_) body->setFilters({});
    for (const Thing& lid : lids_) lid.stop(0);
}

} // namespace game::space
