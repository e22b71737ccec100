/*
 * Sets up a game in which ten stickers go into five rooms. build() gives each room the ids and the
 * capacity that follow from the table, then has the stickers asked for in order. For each piece,
 * asked() sets the exact spot in its room, and placedEntity() strips the backing from a sticker
 * that is placed correctly.
 */
#include "game/scenes/family/myHouse/MyHouseStickers.h"

#include "game/util/EntityUtils.h"

namespace game::family {

namespace {
// The place belongs to the sticker and not to the room, since a room can take up to three.
struct Sticker {
    const char* room;
    Point place; // In the room's coordinates.
};
// In the order of "item1" to "item10".
constexpr Sticker stickers[] = {
    {"room3", {0, 35}},  {"room1", {5, 20}},  {"room5", {-25, 45}},  {"room4", {-10, 32}},    {"room5", {42, 35}},
    {"room2", {80, 36}}, {"room2", {10, 35}}, {"room3", {110, -40}}, {"room3", {-108, -2.5}}, {"room4", {70, 17}}};
} // namespace

MyHouseStickers::MyHouseStickers()
    : DragAndDropPopup("scenes/family/shared/popups/myHouseStickers/myHouseStickers",
                       {.dragName = "item", .dropName = "room", .mistakes = 4}) {
    addSpeaker({"rita", {88, 200}});
    addSpeaker({"millie", {700, 200}});
}

void MyHouseStickers::build() {
    for (const Ref<Entity>& room : dragDropGroup->dropList) {
        ValidIds& own = *room->add<ValidIds>();
        for (int number = 1; const Sticker& sticker : stickers)
            if (const std::string id = "item" + std::to_string(number++); EntityUtils::getIdName(room) == sticker.room)
                own.setIdValidState(id);
        // "room3" accepts "item1", "item8" and "item9", so its capacity becomes 3. The ids must be
        // complete before they are counted.
        room->get<Capacity>()->capacity = own.ids.size();
    }
    button("again", &MyHouseStickers::askAgain);
    askInOrder();
}

void MyHouseStickers::asked(const std::string& piece) {
    // For "item10" the number after the prefix is 10, which picks the last entry, at index 9.
    const auto& [room, place] = stickers[std::stoi(piece.substr(settings.dragName.size())) - 1];
    // The zone is the room's, so it must be set anew for each sticker: "room3" needs (0, 35) for
    // "item1" but (110, -40) for "item8".
    if (thing(room)) thing(room)->get<Drop>()->dropZone = {place.x, place.y, place.x, place.y};
}

void MyHouseStickers::placedEntity(Entity& sticker, Entity& room, bool correct) {
    if (const auto backing = Thing(&sticker).art()->child<Container>("fon"); backing && correct)
        backing->removeFromParent();
    DragAndDropPopup::placedEntity(sticker, room, correct);
}

} // namespace game::family
