/*
 * Lets the player pick out the disguised trickster among the tourists. Walking up to a tourist
 * stores it in suspect_, and the detector, started by tapping the follower or using its card,
 * strikes that one and has Shirley judge the choice. carryDetector and unmask wait for stored
 * events while the scene goes on. Once the foiled event comes, unmask removes the decoy and brings
 * out the real trickster, which setUpTrickster has kept hidden.
 */
#include "game/scenes/space/appearanceInt/AppearanceInt.h"

#include "engine/components/Display.h"
#include "game/abilities/AddFollower.h"
#include "game/abilities/SpecialAbilityData.h"
#include "game/abilities/characterAbilities.h"
#include "game/effects/ConfettiBlast.h"
#include "game/scene/Lightning.h"
#include "game/scene/reminding.h"
#include "game/scene/sceneEffects.h"
#include "game/scene/tapping.h"
#include "game/util/CharUtils.h"

namespace game::space {

static constexpr char DECOY[] = "light_green_trickster_decoy";

void AppearanceInt::loaded() {
    SpaceScene::loaded();
    setUpTrickster(LIGHT_GREEN_TRICKSTER, {.left = 950, .right = 2850, .hides = true});
    reportOn(APPEARANCE);
    remind(*this, "gate3");

    // The card has done its work after the capture; until then the task keeps the detector beside
    // the player.
    if (stored(caught(LIGHT_GREEN_TRICKSTER))) take(DETECTOR);
    else task("gotItem_detector", caught(LIGHT_GREEN_TRICKSTER), &AppearanceInt::carryDetector);
    // Unmasked on an earlier visit: no decoy is left to find, so neither suspects nor unmask are
    // needed.
    if (stored(foiled(LIGHT_GREEN_TRICKSTER))) return remove(character(DECOY));

    for (const char* tourist :
         {DECOY, "tourist0", "tourist1", "tourist2", "tourist3", "tourist4", "tourist6", "tourist7"})
        character(tourist).onReached(this, &AppearanceInt::suspect, std::string(tourist));
    unmask();
}

void AppearanceInt::suspect(Entity&, Entity&, const std::string& tourist) { suspect_ = thing(tourist); }

// It floats beside the player, who can tap it or use its card.
Story AppearanceInt::carryDetector() {
    const auto detector = make<SpecialAbilityData>(&classOf<AddFollower>);
    detector->triggerable = false;
    detector->params.addParam("filePath", "scenes/space/appearanceInt/detector.swf");
    CharUtils::addSpecialAbility(player(), detector, true);
    explainDetector();
    await(event(caught(LIGHT_GREEN_TRICKSTER)));
    CharUtils::removeSpecialAbility(player(), *detector);
    take(DETECTOR);
}

Story AppearanceInt::explainDetector() {
    while (!thing("follower")) await(Done::nextFrame());
    // The loop above is needed because the follower may not exist yet when the ability has just
    // been added.
    const Thing detector = thing("follower");
    detector->get<Display>()->enableMouse();
    detector.onClick(this, &AppearanceInt::useDetector);
    setTappable(detector);
    await(cardsLanded());
    // The trickster may already be foiled once the cards have landed, and then the explanation has
    // no use.
    if (stored(foiled(LIGHT_GREEN_TRICKSTER))) co_return;
    const Character shirley = character("shirley");
    const auto held = lockControls() + lockCamera(shirley);
    const Done told = shirley.say("gotItem_detector");
    await(any(shirley.lineEnds(), told)); // He knows whom to look for, and can go while she says how.
}

Story AppearanceInt::useCard(std::string card) { return card == DETECTOR ? detect() : SpaceScene::useCard(card); }

Story AppearanceInt::detect() {
    await(inventoryClosed());
    const Character shirley = character("shirley");
    const bool isFound = stored(foiled(LIGHT_GREEN_TRICKSTER));
    // While nobody has been reached yet, Shirley gets the "use" question and nothing is struck.
    if (isFound || !suspect_) {
        askInView(shirley, isFound ? foiled(LIGHT_GREEN_TRICKSTER) : "use");
        co_return;
    }
    const bool right = suspect_.name() == DECOY;
    {
        const auto locked = lockControls();
        sound("effects/zap.mp3");
        await(strike(*this, thing("follower"), suspect_, {.width = 3, .strikes = 30, .interval = 0.02}));
    }
    askInView(shirley, right ? "right" : "wrong"); // Whoever is quick uses it again meanwhile.
}

Story AppearanceInt::unmask() {
    await(event(foiled(LIGHT_GREEN_TRICKSTER)));
    // The burst is given the decoy, so it comes before the removal.
    burst(this, thing(DECOY), preset<ConfettiBlast>());
    remove(thing(DECOY));
    showTricksterHud();
}

} // namespace game::space
