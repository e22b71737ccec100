/*
 * Runs two tasks in a row, and picks up at the stored step when the player comes back. First
 * findActors() lets the missing actors follow the player to the director, one by one. Then
 * bringBoxes() works out from the inventory and the stored deliveries whether to wait for a thing,
 * open the next box, or let Zarava appear. The deliveries themselves happen in the trailers, so
 * each new box needs the scene to load again.
 */
#include "game/scenes/film/trailers/Trailers.h"

#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"

#include <span>

namespace game::film {

namespace {

constexpr char ACTORS_BEGUN[] = "director_begun", FOUND_ACTOR[] = "found_actor",
               FOUND_ALL_ACTORS[] = "director_complete", BOXES_BEGUN[] = "boxes_begun";
constexpr const char* actors[] = {"skateboarder", "guitarPlayer", "skiier"};
constexpr Point exitLeft{-100, 946}, exitRight{4100, 946};

} // namespace

void Trailers::loaded() {
    FilmScene::loaded();
    setUpArcade("L4S1_matchcard_Ainteraction");
    director_ = character("director");
    pat_ = character("pa");
    pile_ = clip("pile");
    // They come in with the boxes: the first two in bringBoxes(), char5 when all is delivered, and
    // Zarava in meetZarava().
    for (const char* later : {"pa", "jack", "zarava", "char5"}) character(later).setPresent(false);
    pile_.setPresent(false);
    speakFromAfar(character("climber"));

    on("finished_boxing", &Trailers::finishSet);
    if (!stored(FOUND_ALL_ACTORS)) findActors();
    else {
        for (const char* actor : actors) remove(character(actor));
        if (!stored(TRAILERS_FINISHED)) director_.setCurrent("done");
        bringBoxes();
    }
}

// --- Cleo's actors

// The lines of Cleo and the actors bear the name of the one who is missing. Whoever comes back may go straight to him.
Story Trailers::findActors() {
    // Stays below the number of actors, as the index below needs: the last one stores
    // FOUND_ALL_ACTORS instead of a number, and with that stored, loaded() does not come here.
    size_t found = stepsDone(*this, FOUND_ACTOR);
    for (const char* actor : std::span(actors).first(found)) remove(character(actor));
    director_.setCurrent(actors[found]);
    if (!stored(ACTORS_BEGUN)) {
        await(event("looking_for"));
        store(ACTORS_BEGUN);
    }
    while (found < std::size(actors)) {
        const Character wanted = character(actors[found]);
        for (const char* actor : std::span(actors).subspan(found)) character(actor).setCurrent(wanted.name());
        await(event("follow"));
        wanted.follow(player());

        // Counts the actor who has just been led here, so that the director already asks for the
        // next one. After the first, found is 1 and she asks for the guitarPlayer.
        const bool isLast = ++found == std::size(actors);
        director_.setCurrent(isLast ? "done" : actors[found]);
        await(event("looking_for"));
        // The steps are found_actor1, found_actor2 and then director_complete.
        if (isLast) store(FOUND_ALL_ACTORS);
        else store(FOUND_ACTOR + std::to_string(found));
        walkOff(wanted, exitLeft);
    }
    bringBoxes();
}

// --- The boxes

void Trailers::bringBoxes() {
    std::vector<std::string> packed;
    std::string carried;
    for (const std::string item : DELIVERIES) {
        // A thing in the player's hands is neither packed nor delivered, but its box is open. With
        // seven things, two delivered and one carried, four are packed and the pile stops at 3.
        if (has(item)) carried = item;
        else if (!stored(DELIVERED + item)) packed.push_back(item);
    }
    for (const Thing& thing : {Thing(pat_), Thing(character("jack")), pile_}) thing.setPresent(true);
    pile_.stop(toInt(std::size(DELIVERIES) - packed.size()));

    if (!carried.empty()) waitForDelivery(carried);
    else if (!packed.empty()) openBox(packed);
    else {
        pat_.setCurrent("thanks");
        character("char5").setPresent(true);
        // Happens again at each visit until finishSet() has stored TRAILERS_FINISHED.
        if (!stored(TRAILERS_FINISHED)) meetZarava();
    }
}

Story Trailers::openBox(std::vector<std::string> packed) {
    const int opened = toInt(std::size(DELIVERIES) - packed.size());
    pat_.setCurrent(opened > 0 ? "next" : "help");
    if (!stored(BOXES_BEGUN)) await(meetPat());
    // The second half of the clip repeats the first with the lid open: with 14 frames and two
    // boxes opened, the pile waits at 9, and then goes to 3 with the third box empty.
    pile_.stop(pile_.frameCount() / 2 + opened); // The same pile with an open lid.
    await(pile_.reached());
    pile_.stop(opened + 1);
    sound("effects/activity_creak.mp3");

    const std::string item = oneOf(packed);
    // Comes before the thing is given, so the pile already leads to Pat while the card is shown.
    waitForDelivery(item);
    store(HAVE_ITEM + item);
    // Clears the mark of the delivery before; StarTrailer::useDelivery() stores it again for this
    // thing.
    forget(ITEM_DELIVERED);
    await(give(item));
    pat_.say(item);
}

// Whoever tries the boxes first is led to her.
Story Trailers::meetPat() {
    const Done asked = event("begin_unboxing");
    while (!asked.isOver()) {
        // Reaching the pile sends the player to Pat and the wait begins anew; the loop ends only
        // with her event.
        await(any(asked, pile_.reached()));
        if (!asked.isOver()) approach(pat_);
    }
    store(BOXES_BEGUN);
}

// The other boxes stay closed until then: who taps them hears again whose the thing is.
void Trailers::waitForDelivery(const std::string& item) {
    pat_.setCurrent(item);
    setTappable(pile_);
    removeHint(pile_);
    setApproachable(pile_, false);
    pile_.leadsTo(pat_);
}

// Nothing is taken or stored here, so the thing stays with the player.
Story Trailers::useDelivery(std::string /*item*/) {
    await(inventoryClosed());
    approach(pat_);
}

Story Trailers::meetZarava() {
    const Character zarava = character("zarava");
    zarava.setPresent(true);
    {
        const auto locked = lockControls();
        await(wait(1)); // The scene is still fading in.
        await(player().walkTo({zarava.x() - 100, player().y()}, {.face = Facing::Right}));
    }
    await(zarava.sayCurrent()); // She has found the charm.
}

Story Trailers::finishSet() {
    store(TRAILERS_FINISHED);
    await(showBracelet());
    walkOff(character("zarava"), exitRight);
}

} // namespace game::film
