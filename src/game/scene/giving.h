#pragma once
// Words for what the player gives to others:
//
//     const Gift lunch = wishes(kid, {.item = "salad", .stores = "kid3_likes_lunch"});
//     await(lunch);
//     kid.setCurrent("happy");
//
// The button of an item's card announces the item's id. Each card that the player uses gets an answer: from the one he
// is talking to, or else from the nearest one who wants something. If that one is far away, the player takes it there.

#include "game/scene/Character.h"
#include "platform/base/Story.h"

namespace game {

class MoxRoredorScene;

struct Wish {
    std::string item;
    std::string thanks = "thanks"; // What the receiver says when it gets the item.
    // Likewise when it is offered another. A "*" at the end stands for that item's id, or for "thanks" if it has no
    // such line.
    std::string refusal = "no thanks";
    std::string stores = {}; // Is stored in the turn in which the item leaves the player.
    Character helper = {};   // May be asked in the receiver's place, and speaks for a thing.
};

// Completes when the receiver has what it wished for.
class Gift : public Done {
public:
    Done offered; // Completes earlier, when the player has chosen the right card.
};

// Lets the player give an item to a character, or use it on a thing. Is complete already if that has happened on an
// earlier visit.
Gift wishes(const Thing& receiver, Wish wish);

// From now on the player himself answers if he offers an item while nobody in the scene wants anything. For the items
// that it uses in its own way, the scene answers.
void answerEachGift(MoxRoredorScene& scene, std::vector<std::string> usedByScene = {});
// Once the inventory has closed, the player says that nobody here wants the item.
Story nobodyWantsIt(MoxRoredorScene& scene);

// Once the inventory has closed, the cards fly to the receiver one after another, and he says that line. The controls
// are locked meanwhile. Afterwards, store what the items have bought and `take` them.
Done handOver(std::vector<std::string> items, const Character& receiver, std::string thanks);
inline Done handOver(std::string item, const Character& receiver, std::string thanks) {
    return handOver(std::vector{std::move(item)}, receiver, std::move(thanks));
}

// Lets somebody give an item that the player has earned. It is his at once, also if he leaves during the thanks. When
// `first` is over, the giver says that line, and then the card is shown.
Story thankWith(MoxRoredorScene& scene, std::string item, Character giver, std::string thanks,
                Done first = Done::already());

} // namespace game
