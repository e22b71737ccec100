#include "game/scenes/family/myHouse/MyHouseStickers.h"

#include "game/util/EntityUtils.h"

namespace game::family {

namespace {
struct Sticker {
    const char* room;
    Point place; // In the room's coordinates.
};
constexpr Sticker stickers[] = {
    {"room3", {0, 30}},  {"room1", {5, 20}},  {"room5", {-25, 45}},  {"room4", {-10, 20}},    {"room5", {42, 35}},
    {"room2", {80, 30}}, {"room2", {10, 30}}, {"room3", {110, -40}}, {"room3", {-108, -2.5}}, {"room4", {70, 17}}};
constexpr int mistakesAllowed = 3;
} // namespace

MyHouseStickers::MyHouseStickers()
    : DragAndDropPopup("scenes/family/shared/popups/myHouseStickers/myHouseStickers",
                       {.dragName = "item", .dropName = "room"}) {
    addSpeaker({"rita", {88, 200}});
    addSpeaker({"millie", {700, 200}});
}

void MyHouseStickers::build() {
    for (const Ref<Entity>& room : dragDropGroup->dropList) {
        const std::string id = EntityUtils::getIdName(room);
        room->add<ValidIds>();
        room->get<Capacity>()->capacity = std::ranges::count(stickers, id, &Sticker::room);
    }
    button("again", &MyHouseStickers::askAgain);
    acceptSticker();
    ask(Done::already());
}

// Only the sticker that is asked for has a room.
void MyHouseStickers::acceptSticker() {
    const Sticker& sticker = stickers[question_];
    const Thing room = thing(sticker.room);
    if (!room) return;
    room->get<ValidIds>()->setIdValidState("item" + std::to_string(question_ + 1));
    room->get<Drop>()->dropZone = {sticker.place.x, sticker.place.y, sticker.place.x, sticker.place.y};
}

Story MyHouseStickers::ask(Done comment) {
    const int turn = ++turns_;
    await(comment);
    if (turn == turns_) mainSpeaker().say("q" + std::to_string(question_ + 1)); // Unless a quick player is ahead.
}

void MyHouseStickers::askAgain() {
    if (!mainSpeaker().isSpeaking()) ask(Done::already());
}

void MyHouseStickers::placedEntity(Entity& sticker, Entity& room, bool correct) {
    DragAndDropPopup::placedEntity(sticker, room, correct);
    if (correct) {
        if (const auto backing = EntityUtils::getDisplayObject(&sticker)->child<Container>("fon"))
            backing->removeFromParent();
        mistakes_ = 0;
        if (question_ + 1 == std::ssize(stickers)) {
            ++turns_;
            return;
        }
        ++question_;
        acceptSticker();
    } else if (++mistakes_ > mistakesAllowed) {
        close();
        return;
    }
    ask(mainSpeaker().lineEnds());
}

} // namespace game::family
