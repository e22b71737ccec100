/*
 * Sets up what the island's scenes share when they load: weather, parrot, reminders, disguise and
 * cards. Stored events decide what a scene shows, so loaded() reads them first and then starts
 * stories that run on beside the scene, such as the storm. Food cards take one path:
 * setupFoodCard() checks whether the card is gained, offerFoodCard() waits for the player, and
 * giveFoodCard() stores the card and opens the jigsaw.
 */
#include "game/scenes/tropical/TropicalScene.h"

#include "engine/ShellApi.h"
#include "engine/systems/CameraSystem.h"
#include "engine/util/ColorUtil.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/ScreenEffects.h"
#include "engine/util/TweenUtils.h"
#include "game/components/skin/Skin.h"
#include "game/creators/LightCreator.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scenes/tropical/disguise.h"
#include "game/scenes/tropical/pippin.h"
#include "game/scenes/tropical/shared/popups/Jigsaw.h"
#include "game/scenes/tropical/storm.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"

namespace game::tropical {

using N = TropicalNames;

// Events that end in a number or an item's name are written out, as a constexpr table cannot hold
// text joined at run time: PASSED_CHALLENGE followed by 2 is "passed_challenge_2". A change to the
// constant does not reach these rows.
constexpr Host hosts[] = {{"scenes/tropical/myToys/", "king", N::RETURNED_SHIELDS},
                          {"scenes/tropical/myToys/", "princessEmily", N::CAPTURED_CRONIES},
                          {"scenes/tropical/myFamilyVaults/", "butler", N::CAPTURED_CRONIES},
                          {"scenes/tropical/myBodyExt/", "driver", N::EXPLORED_RUINES},
                          {"scenes/tropical/myBodyExt/", "tourist", N::IDENTIFIED_CRONIES},
                          {"scenes/tropical/myBodyInt/", "grandad", "passed_challenge_2"},
                          {"scenes/tropical/myBodyInt/", "grandad", "passed_challenge_4", {}, "well_done"}, // "Go on!"
                          {"scenes/tropical/myBodyInt/", "grandad", N::EXPLORED_RUINES},
                          {"scenes/tropical/prisonInt/", "governor", N::IDENTIFIED_CRONIES},
                          {"scenes/tropical/prisonInt/", "governor", N::CLEANED_ANIMALS},
                          {"scenes/tropical/animals/", "farmer", N::FOUND_FARMER},
                          {"scenes/tropical/animals/", "farmer", N::DELIVERED_PIZZAS, N::CLEANED_ANIMALS},
                          {"scenes/tropical/food/", "grandma", N::ORGANIZED_ACTORS},
                          // The last guest is still hungry.
                          {"scenes/tropical/foodPizza/", "customer4", N::DELIVERED_PIZZAS, "served_guest1"},
                          {"scenes/tropical/foodPizza/", "mrSizzle", N::ORGANIZED_ACTORS},
                          {"scenes/tropical/foodSupermarket/", "grannySmith", N::DELIVERED_PIZZAS},
                          {"scenes/tropical/clothesExt/", "usher", N::ORGANIZED_ACTORS},
                          {"scenes/tropical/clothes/", "viv", "gotItem_hat"},
                          {"scenes/tropical/clothes/", "adrian", N::ORGANIZED_ACTORS},
                          {"scenes/tropical/clothes/", "viv", "gotItem_black_coat"},
                          {"scenes/tropical/weatherExt/", "princessEmily", N::INSIDE_HIDEOUT},
                          {"scenes/tropical/weatherInt/", "chief", N::STOPPED_BOB_A_JOB}};

// All food lies on the table.
static Story admirePicture(TropicalScene& scene) {
    // Has no exit of its own: after the line is spoken, it waits for the next finished picture.
    while (true) {
        await(scene.event("finished_jigsaw"));
        await(scene.wait(0.5)); // Until the chest has closed, this time stands still.
        await(voiceFromAbove(scene, "picnic").sayCurrent());
    }
}

void TropicalScene::loaded() {
    if (hasClip("pippin")) createPippin(*this);
    // The outro already counts as sunny. A stormy scene then gets no rain, and its "rainCloud" and
    // "glow" are hidden below.
    const bool sunny = stored(STOPPED_BOB_A_JOB) || stored(PLAYING_OUTRO);
    if (sky_ == Sky::Stormy && !sunny) storm();
    for (const char* layer : {"rainCloud", "glow"})
        if (const Thing art = thing(layer); art && sunny) art.hide();
    // Checks the clothes worn on arrival; the signal below covers each later change of look. A
    // scene without a player gets no subscription.
    checkDisguise();
    if (const Ref<Skin> skin = player() ? player()->get<Skin>() : nullptr)
        skin->lookLoadComplete.add(this, &TropicalScene::checkDisguise);
    on("get_key", &TropicalScene::showKey);
    answerEachGift(*this);
    admirePicture(*this);
    remind(*this, hostOf(*this, hosts)); // Whoever has never been here hears the story itself.
    MoxRoredorScene::loaded();           // Stores the visit.
    for (const auto& child : hitContainer()->children())
        if (isActivity(child->name()) && child->name().ends_with(INTERACTION)) keepInSight(thing(child->name()));
}

// The leaves in front hide the lights. There the veil no longer covers them, so they are as dark by themselves.
static void moveOver(const Ref<Entity>& lights, const Ref<Entity>& leaves) {
    DisplayObject* const art = EntityUtils::getDisplayObject(leaves);
    // veilAlpha is a fraction and is scaled by 100 here: 0.5 would give 50.
    ColorUtil::tint(art, 0, 100 * veilAlpha);
    DisplayUtils::moveToOverUnder(art, EntityUtils::getDisplayObject(lights));
}

// It rains behind the word balloons, so that they are easy to read. Every now and then there are two flashes, of which
// the second is weaker. The lamps, windows and puddles of the layer "glow" shine through the veil.
Story TropicalScene::storm() {
    // An index in `layer`: the flash goes above the child at 0 and beneath those that were at 1 or
    // higher.
    constexpr int aboveTheVeil = 1;
    const Ref<Container> layer = make<Container>();
    // Taking the index of uiLayer pushes that layer up by one, so the storm lies directly beneath
    // it.
    groupContainer->addAt(layer, groupContainer->indexOf(uiLayer));
    // The visible area in the scene's own units, laid around 0 below. A viewport 960 wide at a
    // camera scale of 1.5 gives 640, from -320 to 320.
    const Point view = shellApi->viewport() * (1 / shellApi->camera->scale());
    addStorm(this, layer, {-view.x / 2, -view.y / 2, view.x, view.y});
    if (const Thing glow = thing("glow")) {
        // This comes before moveOver(), which places the leaves relative to wherever the lights
        // are by then.
        LightCreator::shineThrough(glow, layer.get());
        if (const Thing leaves = thing("frame")) moveOver(glow, leaves);
    }
    const Ref<Container> flash = ScreenEffects::createBox(view.x, view.y, 0xFFFFFF, view * -0.5);
    // The box covers the whole view even while its alpha is 0, so it must not take the pointer
    // from the scene.
    flash->setPointerEnabled(false);
    flash->setAlpha(0);
    layer->addAt(flash, aboveTheVeil);
    while (true) {
        // With a random number from 0 to 1, the pause lasts between 4 and 10 seconds.
        await(wait(4 + 6 * randomUnit()));
        for (const double strength : {0.7, 0.3}) {
            flash->setAlpha(strength);
            // Each flash needs a Done of its own, since one that is over would not hold up the
            // second fade. A flash fades for 0.25 seconds and is followed by 0.1 of rest, so the
            // pair takes 0.7.
            const Done faded;
            TweenUtils::globalTo(this, flash, 0.25, {{"alpha", 0}}, {.done = faded.finisher()});
            await(faded);
            await(wait(0.1));
        }
    }
}

void TropicalScene::checkDisguise() {
    // Without a player the stored event stays as it was.
    if (!player()) return;
    const LookData clothes = disguise();
    const auto wears = [this](const auto& part) { return SkinUtils::hasSkinValue(player(), part.key, part.value); };
    // Each part of the disguise must match; a single other part makes the scene forget the event.
    if (std::ranges::all_of(clothes.lookAspects(), wears)) store(DISGUSED);
    else forget(DISGUSED);
}

void TropicalScene::removePippin() {
    // The eye is a clip of its own and would stay behind if only the parrot were removed.
    for (const char* part : {"pippin", "pippinEye"}) remove(thing(part));
}

// --- cards

Done TropicalScene::showKey() { return showCard(RAINBOW_KEY); }

void TropicalScene::setupFoodCard(std::string_view clipName, const std::string& card) {
    const Thing picture = clip(clipName);
    // Three cases: a gained card removes its clip, a card still to be had is offered, and a scene
    // without the clip offers nothing. The offer is not awaited, so loading goes on.
    if (stored(card)) remove(picture);
    else if (picture) offerFoodCard(picture, card);
}

// Takes the card by value because the story outlives the call: setupFoodCard() may hold only a
// temporary string, and a reference to it would dangle after the first wait.
Story TropicalScene::offerFoodCard(Thing picture, std::string card) {
    await(picture.reached());
    // Goes before the card is given, so the picture is out of the scene while the card and jigsaw
    // are shown.
    remove(picture);
    await(giveFoodCard(card));
}

Story TropicalScene::giveFoodCard(std::string card) {
    give(JIGSAW_FRAME); // Only the first card brings one.
    const Done shown = showCard(card);
    // Stored while the card is still on show, so the gain does not depend on the player watching
    // to the end.
    store(card);
    await(shown);
    await(wait(0.5));
    await(open<Jigsaw>(card)->removed);
}

} // namespace game::tropical
