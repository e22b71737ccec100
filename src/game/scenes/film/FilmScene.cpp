/*
 * Runs what the film island's scenes have in common, mostly by tying events to stories that wait
 * their turn. Loading fetches the shared cast first, then the place, and `loaded` registers the
 * listeners. A find or a finished act is stored at once, while cards and speech wait until nobody
 * talks. Since the player can act during such a wait, several stories check their condition again
 * afterwards. Stored events carry the progress from scene to scene, and the dog is created anew
 * from them.
 */
#include "game/scenes/film/FilmScene.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/stars.h"
#include "game/scene/tapping.h"
#include "game/util/SkinUtils.h"
#include "platform/display/Container.h"

#include <algorithm>

namespace game::film {

namespace {

using N = FilmNames;
constexpr char BEGAN_DINOSAUR[] = "began_finding_dino";

// Who knows best what is next: whoever needs the player here, knows of something lost that lies here, or sends him on
// to the next set. Elsewhere the island's memory tells.
constexpr Host hosts[] = {{"scenes/film/outside/", "security", "", N::PASSED_GUARD},
                          {"scenes/film/trailers/", "pa", N::TRAILERS_FINISHED, "boxes_begun"},
                          {"scenes/film/trailers/", "tilda", N::BEGAN_BUTTONS, "got_silver_star_1"},
                          {"scenes/film/trailers/", "tilda", "", N::SFX_FINISHED},
                          {"scenes/film/trailerVidodovo/", "vidodovo", "snowy_button_found", N::BEGAN_BUTTONS},
                          {"scenes/film/wildLife/", "tilda", "animals_begun"},
                          {"scenes/film/wildLife/", "player", "", "animal_follows", "come"},
                          {"scenes/film/wildLife/", "man", "", "carrying_food"},
                          {"scenes/film/wildLife/", "keeper", N::WILDLIFE_FINISHED},
                          {"scenes/film/wildLife/", "tilda", N::BEGAN_BUTTONS},
                          {"scenes/film/wildLife/", "stagehand", "sunny_button_found", N::BEGAN_BUTTONS},
                          {"scenes/film/wildLife/", "tilda", "", N::SFX_FINISHED},
                          {"scenes/film/sfx/", "sfxman", N::FOUND_WORDS},
                          {"scenes/film/sfx/", "tester", "rainy_button_found", N::BEGAN_BUTTONS},
                          {"scenes/film/sfx/", "gus", "", N::SFX_FINISHED},
                          {"scenes/film/sfxInt/", "tilda", N::BEGAN_BUTTONS},
                          {"scenes/film/sfxInt/", "tilda", "", N::SFX_FINISHED},
                          {"scenes/film/recreation/", "tilda", BEGAN_DINOSAUR, "zarava_finished"},
                          {"scenes/film/recreation/", "tilda", "", N::COMPLETED_TREX},
                          {"scenes/film/skatepark/", "zarava", N::SKATEPARK_FINISHED, "", "try"},
                          {"scenes/film/skatepark/", "filmer", "gotItem_trex_leg", BEGAN_DINOSAUR},
                          {"scenes/film/costume/", "gus", "", "bus_2"},
                          {"scenes/film/costume/", "director", "costume_dino_moved"},
                          {"scenes/film/costume/", "tilda", BEGAN_DINOSAUR},
                          {"scenes/film/costume/", "tilda", "", N::COMPLETED_TREX},
                          {"scenes/film/costumeInt/", "extraB", "costumes_begun"},
                          {"scenes/film/costumeInt/", "designer", "got_silver_star_5"},
                          {"scenes/film/dinoPark/", "tilda", "gotItem_trex_tail"},
                          {"scenes/film/dinoPark/", "director", "all_trex_parts", "", "continue_search"},
                          {"scenes/film/dinoPark/", "player", N::COMPLETED_TREX, "", N::MECHANICAL_TREX},
                          {"scenes/film/dinoPark/", "tilda"},
                          {"scenes/film/wildWest/", "ranger", "", N::BEACH_OPEN}};

} // namespace

// The cast file must be there before the scene, because `createDogFollower` reads it with
// `getData` without loading it itself.
void FilmScene::load() { loadFiles({CAST_URL}, Url::Absolute).then(this, &FilmScene::loadPlace); }

void FilmScene::loaded() {
    film = dynamic_cast<FilmEvents*>(events().get());
    // Must be read before the base's `loaded` stores the visit, or no visit would count as the
    // first. A scene without an act has no welcome.
    const bool isFirstVisit = !sceneData->actId.empty() && !stored("visited_film_" + sceneData->actId);
    const bool isStoryOver = stored("returned_bracelet");
    remind(*this, isStoryOver ? Host() : hostOf(*this, hosts)); // Whoever has never been here hears the story itself.
    MoxRoredorScene::loaded();                                  // Stores the visit.
    if (isFirstVisit) welcome();
    // For the tail, "gotItem_trex_tail" leads to `showProgress` with the part "trex_tail", which
    // is stored under that bare name for `foundAllFor`. Buttons and animals pass an empty part, as
    // their own events are enough.
    for (const std::string part : TREX_PARTS)
        on("gotItem_" + part, &FilmScene::showProgress, part, std::string(MECHANICAL_TREX));
    for (const std::string button : BUTTONS)
        on(button + "_found", &FilmScene::showProgress, std::string(), std::string(MISSING_BUTTONS));
    for (const std::string animal : ANIMALS)
        on(animal + "_delivered", &FilmScene::showProgress, std::string(), std::string(MISSING_ANIMALS));
    for (const auto& [announced, present] :
         {std::pair{"hat_and_apron", HAT_APRON}, {"jacket", SAFARI_JACKET}, {"got_goggles", SKI_GOGGLES}})
        on(announced, &FilmScene::receive, std::string(present));
    // Both handlers are virtual, so a scene that overrides `useDelivery` or `useBone` gets the
    // call without registering anything itself.
    for (const char* item : DELIVERIES) on(item, &FilmScene::useDelivery);
    on(BONE, &FilmScene::useBone);
    // The dog belongs to one scene only, so each new scene calls him again once the bone has been
    // given away.
    if (shellApi->checkItemUsedUp(BONE)) createDogFollower();
    callWinner(); // He may have won the charm in a hall next door.
}

Story FilmScene::useDelivery(std::string /*item*/) { return nobodyWantsIt(*this); }
Story FilmScene::useBone() { return nobodyWantsIt(*this); }

Story FilmScene::receive(std::string present) { await(award(*this, present)); }

// --- The bracelet

std::string FilmScene::charm() const {
    constexpr std::string_view prefix = "act";
    // Cuts off the three letters, so "act2" gives "got_charm_2". The prefix is counted but not
    // compared, so every act id has to begin with it. Without an act the result is empty, which
    // callers take as "no charm here".
    return sceneData->actId.empty() ? "" : GOT_CHARM + sceneData->actId.substr(prefix.size());
}

void FilmScene::winCharm() {
    const std::string won = charm();
    // Makes a second call harmless, so `showBracelet` can call this even when the scene has
    // already done so.
    if (won.empty() || stored(won)) return;
    store(won);
    shellApi->getItem(BRACELET);
}

// Stores the charm before the first wait, so it is kept even if the player leaves while somebody
// is still speaking. Without an act it only waits for silence and lets Tilda call.
Story FilmScene::showBracelet() {
    winCharm();
    await(silence(*this));
    if (!charm().empty() && !stored(charm() + "_shown")) { // He may have looked into his chest meanwhile.
        sound("effects/ping01.mp3");
        await(showCard(BRACELET));
    }
    // Not awaited: the story completes when the card has gone, while Tilda's call goes on by
    // itself.
    callWinner();
}

// --- Tilda

Story FilmScene::welcome() {
    // Only the horizontal distance counts. With Tilda at 1500, a player at 1000 hears her, and one
    // at 800 does not.
    constexpr double earshot = 600;
    await(wait(1)); // The scene is still fading in.
    const Character tilda = character("tilda");
    if (tilda && std::abs(tilda.x() - player().x()) < earshot) sayInTurn(tilda);
}

Story FilmScene::callWinner() {
    const Character tilda = character("tilda");
    if (!hasStar(tilda)) co_return;
    await(wait(1)); // The scene may still be fading in.
    await(quiet());
    if (hasStar(tilda)) await(callOut(tilda)); // Otherwise he has asked her himself.
}

// The base hands over the star first, so that Tilda's current line is chosen with the star already
// won. After a gold star she stays silent.
Story FilmScene::getStar(bool gold, int number) {
    await(MoxRoredorScene::getStar(gold, number));
    if (const Character tilda = character("tilda"); tilda && !gold) await(sayInTurn(tilda)); // The player may go on.
}

Story FilmScene::sayInTurn(Character speaker) {
    // Taken before the wait, so that it belongs to the line that is due now. If it is over after
    // the wait, the player has heard that line already and it is not repeated.
    const Done said = speaker.lineEnds();
    await(quiet());
    if (said.isOver()) co_return;
    setApproachable(speaker, false); // Whoever walked up to him now would hear it twice.
    await(speaker.sayCurrent());
    setApproachable(speaker, true);
}

Story FilmScene::quiet() {
    // Silence alone is not enough: the player may be walking up to somebody who speaks on his
    // arrival. Then the wait starts again, until both conditions hold at once.
    do { await(silence(*this)); } while (TalkingEntityUtils::somebodyIsApproached(*this));
}

Story FilmScene::callOut(Character speaker, std::string line) {
    if (!speaker) co_return;
    await(quiet());
    await(askInView(speaker, line));
    await(wait(0.5)); // The camera glides back to the player.
}

void FilmScene::setUpArcade(const std::string& clipId) {
    arcade = clip(clipId);
    keepInSight(arcade); // Poppy talks about it.
    // With the charm already won the clip stays visible and needs no listener. Otherwise the event
    // that `winCharm` stores reveals it.
    if (stored(charm())) return;
    arcade.setPresent(false);
    on(charm(), &FilmScene::revealArcade);
}

void FilmScene::revealArcade() { arcade.setPresent(true); }

Story FilmScene::showProgress(std::string event, std::string part, std::string card) {
    const std::string checked = event + "_checked";
    if (stored(checked)) co_return;
    // Stored before the waits, so that the same event cannot show its card a second time, in this
    // scene or a later one.
    store(checked);
    // Has to come before `foundAllFor`, which looks for the bare names of the parts; otherwise the
    // last part would not count.
    if (!part.empty()) store(part);
    shellApi->getItem(card);
    await(Done::nextFrame()); // The card of what has been found comes first.
    await(silence(*this));
    await(showCard(card));
    if (!foundAllFor(card)) co_return;
    // Where to go with them. The Cleo of another set does not take them.
    const bool takes = card != MECHANICAL_TREX || !thing("director") || sceneData->actId == "act6";
    // With all four parts, a scene that has a "director" but is not "act6" gets
    // "mechanical_trex_found", and other scenes get "mechanical_trex". The buttons lead to
    // "missing_buttons" everywhere.
    player().say(takes ? card : card + "_found");
}

// Buttons count by their "_found" events, dinosaur parts by their bare names. Any other card, such
// as that of the animals, gives false, so no closing line follows it.
bool FilmScene::foundAllFor(const std::string& card) const {
    const auto isFound = [this](const std::string& button) { return stored(button + "_found"); };
    if (card == MISSING_BUTTONS) return std::ranges::all_of(BUTTONS, isFound);
    return card == MECHANICAL_TREX &&
           std::ranges::all_of(TREX_PARTS, [this](const char* part) { return stored(part); });
}

// --- The dog

Story FilmScene::createDogFollower() {
    // One dog per scene is enough, and without a player there is nobody to follow.
    if (dog || !player()) co_return;
    const Ref<CharacterGroup> characters = CharacterGroup::of(*this);
    characters->createNpcsFromXML(getData(CAST_URL, Url::Absolute));
    await(characters->whenLoaded());

    constexpr double distance = 100;
    const Rectangle& room = *sceneData->bounds;
    // The art looks to the left when it is not mirrored, so a negative scale means right. A player
    // at 500 who faces right gets the dog at 400, one who faces left at 600.
    const bool facesRight = player()->get<Spatial>()->scaleX < 0;
    const double behind = player().x() + (facesRight ? -distance : distance);
    dog = character("dogFollower");
    if (!dog) co_return;
    // The clamp keeps the dog inside the room: with the left edge at 0 and the player at 50, he
    // stands at 0 instead of -50. The bottom of the player's edge puts him on the ground at the
    // player's feet.
    dog.standAt(
        {std::clamp(behind, room.left(), room.right()), player().y() + player()->get<Edge>()->rectangle.bottom()});
    dog.face(player());
    // What stands before the player also stands before his dog.
    dog->get<Display>()->setIndex(hitContainer()->indexOf(player()->get<Display>()->displayObject));
    dog.follow(player());
    setApproachable(dog, false); // Nobody can walk up to a dog who walks up to him.
    dog.onClick(this, &FilmScene::bark);
    removeHint(dog);
}

void FilmScene::bark() { sound("effects/dog_01.mp3"); }

// --- Stunts

Story FilmScene::castDouble(Thing holder, std::string path) {
    // The earlier double goes first, since `stuntDouble` holds only one and the old figure would
    // stay behind in its holder.
    remove(stuntDouble);
    const Ref<Container> place = holder.art()->child<Container>(path);
    const Ref<Entity> figure = CharacterGroup::of(*this)->createDummy(
        "stuntDouble", *SkinUtils::getPlayerLook(*shellApi.get()), {.container = place.get()});
    stuntDouble = Character(figure, "stuntDouble");
    // The position is set after loading and is relative to the container: {0, 0} is the origin of
    // the holder's art, not of the scene.
    await(stuntDouble.loaded());
    stuntDouble.put({0, 0});
}

} // namespace game::film
