/*
 * Runs two jobs for Rob with the same six customers: selling them tickets, then giving back what
 * they have lost. The customers table drives both, and a customer's index is also the number of
 * his character. sellTickets() serves them one after another from the booth, findProperties()
 * waits for the lost things, and useClothes() brings them back through giveBack(). When
 * checkReturned() finds nothing missing, thankPlayer() ends the scene's work. Progress is stored
 * after each step, so loaded() can place and dress everybody anew.
 */
#include "game/scenes/future/trips/Trips.h"

#include "engine/util/BitmapUtils.h"
#include "game/scene/asking.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"

#include <algorithm>

namespace game::future {

namespace {

constexpr char GOT_CANDY_FLOSS[] = "gotItem_candy_floss";
constexpr char SOLD_TICKETS[] = "sold_tickets"; // To each customer in turn.

constexpr int NUM_TICKETS = 6;
constexpr double floorY = 1200, talkingDistance = 400;
constexpr char BOOTH_FLOOR[] = "boothFloor";
constexpr Point insideBooth{150, 1150}, atBooth{380, floorY}, robsPlace{828, floorY};
constexpr Point firstTicket{104, 1144};

} // namespace

// In the order that giveBack() unpacks: lost item, aspect, part, place, request. A request lists
// board numbers, so {0, 1, 1} is one ticket from the first board and two from the second. The part
// must differ for each customer, since it tells in useClothes() whose thing is offered.
const std::vector<Trips::Customer> Trips::customers{{"blue_cap", "facial", "bluecap", 1975, {0, 1, 1}},
                                                    {"red_cap", "facial", "redcap", 2750, {5, 3}},
                                                    {"yellow_scarf", "overshirt", "yellowscarf", 1600, {2, 2, 2, 4, 4}},
                                                    {"black_scarf", "overshirt", "blackscarf", 1080, {3, 3, 3, 3, 2}},
                                                    {"brown_backpack", "pack", "brownback", 1350, {5, 3}},
                                                    {"pink_backpack", "pack", "pinkback", 3250, {1, 1, 0, 0, 0}}};

void Trips::loaded() {
    FutureScene::loaded();
    rob_ = character(ROB);
    setUpFriend(ROB, ASSISTANT_MANAGER, "timeMachine");
    // A board's index is its ticket number, as used in the requests and for the pictures "t0" to
    // "t5".
    boards_ = clips("b", 0, NUM_TICKETS - 1);
    for (const Thing& board : boards_) keepInSight(board);
    clip("fg").toFront();
    passThrough(player(), {BOOTH_FLOOR}); // He stands on the ground behind it.

    // Rob speaks of the lost things to whoever comes back, too.
    if (stored(COMPLETED_TICKETS) && !stored(FOUND_ALL_PROPERTIES)) store(FIND_LOST_PROPERTIES);
    // With two steps stored, customers 0 and 1 stand at their places and number 2 is the next to
    // be served.
    const int served = stored(COMPLETED_TICKETS) ? int(std::ssize(customers)) : stepsDone(*this, SOLD_TICKETS);
    for (int number = 0; number < std::ssize(customers); ++number) {
        const Customer& customer = customers[number];
        enableItem(thing(customer.lost), stored(FIND_LOST_PROPERTIES), true);
        npc(number).onReached(this, &Trips::select, number);
        if (number < served) npc(number).put({customer.place, notGiven});
        // Whoever has his tickets doesn't wait for them any more. The first goes on sending the player to Rob.
        if (number > 0 && number < served && !stored(COMPLETED_TICKETS)) npc(number).setCurrent("correct");
        // What follows is for those who have their things back: they wear them again.
        if (!isReturned(customer)) continue;
        npc(number).wear(customer.aspect, customer.part);
        if (!stored(RETURNED_ALL_PROPERTIES)) npc(number).setCurrent("correct_item");
    }
    if (stored(GOT_CANDY_FLOSS)) rob_.put({robsPlace.x, notGiven});

    task("give_tickets", COMPLETED_TICKETS, &Trips::sellTickets);
    task(FIND_LOST_PROPERTIES, FOUND_ALL_PROPERTIES, &Trips::findProperties);
    on("set_to_return_properties", &Trips::returnProperties);
    task(RETURNED_ALL_PROPERTIES, GOT_CANDY_FLOSS, &Trips::thankPlayer);
    // Comes after thankPlayer() has been registered for the flag that may be stored here. It
    // catches the case that the last thing was returned, but the flag not yet set.
    checkReturned();
    alertAfter(GOT_CANDY_FLOSS);
    if (!stored(COMPLETED_TICKETS)) remind(*this, "customer0"); // He sends the player to Rob.
    else if (!stored(RETURNED_ALL_PROPERTIES)) remind(*this, ROB, stored(FOUND_ALL_PROPERTIES) ? "use" : "");
}

// --- The ticket booth

Story Trips::sellTickets() {
    {
        // Held to the end of this block, so the player is free again before Rob speaks.
        const auto busy = lockAvatar() + blockApproaches();
        await(enterBooth());
        // Goes on where an earlier visit stopped, instead of selling again to those who have been
        // served.
        for (int number = stepsDone(*this, SOLD_TICKETS); number < std::ssize(customers); ++number)
            await(serve(number));
        await(leaveBooth());
    }
    rob_.sayCurrent();
}

Story Trips::enterBooth() {
    for (int number = 0; number < std::ssize(customers); ++number)
        collideOnlyWith(npc(number), {"grass", "cobble", "concrete"}); // The ramp into the booth is not for them.
    letPeopleTalk(false);
    // The booth floor must carry him now, or he would drop to the ground behind it. leaveBooth()
    // lets him through it again.
    passThrough(player(), {});
    player().toBack();
    await(player().walkTo(insideBooth, {.face = Facing::Right, .minTargetDelta = Point{15, 100}}));
    player().animate(Anim::Sit);
}

Story Trips::leaveBooth() {
    for (const Thing& board : boards_) setTappable(board, false);
    letPeopleTalk(true);
    await(player().walkTo({rob_.x() - 100, floorY}, {.face = Facing::Right}));
    // The foreground has to follow at once, or the player would be drawn over it.
    player().toFront();
    clip("fg").toFront();
    passThrough(player(), {BOOTH_FLOOR});
}

// Turns approaching and tapping off for all customers, and tapping for Rob, while the player sits
// in the booth. serve() makes the one at the counter tappable again.
void Trips::letPeopleTalk(bool talk) {
    for (int number = 0; number < std::ssize(customers); ++number) {
        setApproachable(npc(number), talk);
        setTappable(npc(number), talk);
    }
    setTappable(rob_, talk);
}

// A wrong board lets the customer begin again. A tap on him does, too, but costs him no tickets. Quick fingers tap the
// next board while he is still speaking. A double tap gives two tickets, but only to who wants two.
Story Trips::serve(int number) {
    const Character customer = npc(number);
    await(customer.walkTo(atBooth, {.face = Facing::Left}));
    setTappable(customer);
    customer.say("ticket");

    // No board has this number, so the first tap can't count as a double one.
    int last = -1;
    for (std::vector<int> wanted = customers[number].request; !wanted.empty();) {
        // For {0, 1, 1}, a tap on board 1 leaves {0, 1}: another 1 is wanted, and a double tap
        // counts. After the second one {0} is left, and a third quick tap is ignored.
        const bool wantsAnother = std::ranges::count(wanted, last) > 0;
        const Race board = anyTapped(boards_, wantsAnother ? DoubleTaps::Counted : DoubleTaps::Ignored),
                   tap = any(board, customer.clicked());
        await(tap);
        // The second entry of the outer race is the customer himself. The request and the last
        // board stay as they are.
        if (tap.winner() == 1) {
            if (!customer.isSpeaking()) customer.say("ticket");
            continue;
        }
        last = board.winner();
        // Takes out one ticket of this kind, not all, and the order of the taps doesn't matter.
        if (const auto ticket = std::ranges::find(wanted, last); ticket != wanted.end()) {
            wanted.erase(ticket);
            layOut(last);
        } else {
            // The whole request counts again, so the tickets already on the counter have to go,
            // too.
            wanted = customers[number].request;
            for (const Thing& sold : std::exchange(tickets_, {})) remove(sold);
            customer.say("wrong");
        }
    }
    // The steps are numbered from 1: after customer 0 "sold_tickets1" is stored. The last customer
    // stores COMPLETED_TICKETS instead. Both happen before the tickets fly, so leaving during the
    // animation loses nothing.
    const int served = number + 1;
    if (served == std::ssize(customers)) store(COMPLETED_TICKETS);
    else store(SOLD_TICKETS + std::to_string(served));
    await(giveTickets(customer));
    setTappable(customer, false);
    await(customer.say("correct"));
    // Not awaited: the next customer comes while this one walks off.
    customer.walkTo({customers[number].place, floorY});
}

// What a customer has got lies on the counter until he has all, or begins again.
void Trips::layOut(int number) {
    constexpr double width = 64;
    // A copy flies to the counter, so the picture itself stays for further tickets. The copy
    // ignores the pointer, or it would catch taps meant for the board below it.
    const Ref<Container> picture = BitmapUtils::createBitmapSprite(*clip("t" + std::to_string(number)).art());
    picture->setPointerEnabled(false);
    const Thing ticket = addArt(picture);
    ticket.put(boards_[number]);
    // The tickets lie side by side, 64 apart. The first goes to x 104, the third to 104 + 2 * 64 =
    // 232. The count must be read before the push below.
    ticket.move(0.3, {.x = firstTicket.x + width * std::ssize(tickets_), .y = firstTicket.y});
    tickets_.push_back(ticket);
    sound("effects/activity_flip.mp3");
}

Story Trips::giveTickets(Character customer) {
    // layOut() doesn't wait for its move of 0.3, so this pause must stay longer than that.
    await(wait(0.5)); // The last one is still on its way to the counter.
    std::vector<Done> flights;
    for (const Thing& ticket : tickets_) flights.push_back(ticket.move(0.3, {.x = customer.x(), .y = customer.y()}));
    await(all(flights));
    for (const Thing& ticket : std::exchange(tickets_, {})) remove(ticket);
}

// --- What the customers have lost

Story Trips::findProperties() {
    for (const Customer& customer : customers) enableItem(thing(customer.lost));
    // The things can be found in any order. While the loop waits for one, others may be stored,
    // and it then passes them without waiting for an event that is already over.
    for (const Customer& customer : customers) {
        const std::string found = "gotItem_" + customer.lost;
        if (!stored(found)) await(event(found));
    }
    // Stored before the other flag is forgotten: with neither of them set, loaded() would begin
    // the search again.
    store(FOUND_ALL_PROPERTIES);
    forget(FIND_LOST_PROPERTIES);
}

// Offers a piece of clothing to the customer that receiver() picks. One who is too far off is
// approached first and no thing is given; near enough, he takes it if it is his part, or turns it
// down.
Story Trips::useClothes(std::string part) {
    // Before the tickets are sold nobody has asked for anything, and after the last return nobody
    // is left, so receiver() can count on finding someone.
    if (!stored(COMPLETED_TICKETS) || stored(RETURNED_ALL_PROPERTIES)) {
        await(nobodyWantsIt(*this));
        co_return;
    }
    await(inventoryClosed());
    hush();
    const int number = receiver();
    if (distanceTo(number) > talkingDistance) approach(npc(number)); // The player hears what that customer has lost.
    else if (part == customers[number].part) await(giveBack(number));
    else npc(number).say("wrong_item");
}

double Trips::distanceTo(int number) const {
    // Whoever has his thing back is infinitely far away, and so loses against all who still wait.
    return isReturned(customers[number]) ? INFINITY : std::abs(npc(number).x() - player().x());
}

int Trips::receiver() const {
    // The selected customer goes before a nearer one: at 350 he is taken even if another stands at
    // 100. From 400 on, or once he is served, the nearest counts.
    if (selected_ >= 0 && distanceTo(selected_) < talkingDistance) return selected_;
    // Starting with 0 does no harm if that customer is served already: any finite distance beats
    // infinity.
    int nearest = 0;
    for (int number = 1; number < std::ssize(customers); ++number)
        if (distanceTo(number) < distanceTo(nearest)) nearest = number;
    return nearest;
}

Story Trips::giveBack(int number) {
    const auto& [lost, aspect, part, place, request] = customers[number];
    const auto locked = lockControls();
    store(RETURN_LOST_PROPERTIES); // Whoever knows the owner need not ask Rob before.
    // The card sets off before the item is taken from the player, and its landing is awaited after
    // that, so he puts on the thing when it has reached him.
    const Done landed = flyCard(lost, npc(number));
    take(lost);
    await(landed);
    await(npc(number).wear(aspect, part));
    await(npc(number).say("correct_item"));
    npc(number).setCurrent("correct_item"); // Until all are happy, he would ask for it again.
    checkReturned();
}

void Trips::checkReturned() {
    // The flag is forgotten at the end, so a second call after all is done changes nothing and
    // doesn't bring the thanks twice.
    if (!stored(RETURN_LOST_PROPERTIES)) return;
    for (const Customer& customer : customers)
        if (!isReturned(customer)) return;
    store(RETURNED_ALL_PROPERTIES);
    forget(RETURN_LOST_PROPERTIES);
}

Story Trips::thankPlayer() {
    constexpr double outOfView = 650;
    {
        const auto locked = lockControls();
        // Each one lands in front of the one before: Rob at the back, then the player, then the
        // foreground.
        for (const Thing& person : {Thing(rob_), Thing(player()), clip("fg")}) person.toFront();
        // Shortens a long way. With the player at 3150, Rob starts at 2500 instead of 828; with
        // the player at 1000 he stays where he is, since 350 is behind him.
        rob_.put({std::max(rob_.x(), player().x() - outOfView), notGiven});
        await(rob_.walkTo({player().x() - 100, floorY}, {.face = Facing::Right}));
        player().face(Facing::Left);
        await(rob_.say("completed_all"));
    }
    // The controls are free again here. Rob says goodbye only when the cards have landed, and
    // speaks while he walks back to the place where loaded() puts him on later visits.
    await(cardsLanded());
    rob_.say("goodbye");
    await(rob_.walkTo(robsPlace, {.face = Facing::Left}));
}

} // namespace game::future
