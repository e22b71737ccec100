/*
 * Builds a labelling game for one of three stalls. build() lets each drop place accept one word
 * and spreads the shuffled words of all unfinished stalls over a shelf, so labels of other stalls
 * can lie among the right ones. The base class handles the dragging and reports through
 * placedEntity() and allDropsSatisfied(). The latter stores the stall's event, which later popups
 * read to leave out its words.
 */
#include "game/scenes/family/market/Stall.h"

#include "engine/util/Utils.h"
#include "game/dragdrop/ValidIds.h"
#include "game/scenes/family/FamilyEvents.h"
#include "platform/base/trace.h"
#include "platform/display/TextField.h"

#include <fmt/core.h>

namespace game::family {

namespace {

constexpr char labelArt[] = "label.swf";
constexpr int goodsPerStall = 4;

// The goods of each stall, from left to right.
constexpr const char* goods[Stall::COUNT][goodsPerStall] = {{"meat", "milk", "cheese", "ice cream"},
                                                            {"cake", "chocolate", "water", "juice"},
                                                            {"fruit", "honey", "bread", "salad"}};

} // namespace

Stall::Stall(int number) : DragAndDropPopup("scenes/family/shared/popups/stall/stall"), number_(number) {
    assert(number >= 1 && number <= COUNT);
    // addLabel() gets its art from this file, so it must be listed among the popup's files.
    files = {labelArt};
    commentPerAnswer = false;
}

std::string Stall::completeEvent(int number) { return FamilyNames::STALL_COMPLETE + std::to_string(number); }

void Stall::build() {
    // Frames count from 0 and stalls from 1.
    clip("bg").stop(number_ - 1);
    // A drop accepts a piece by its word, so addLabel() must use the same word as id. In stall 2,
    // "drop3" takes "water".
    for (int i = 0; i < goodsPerStall; ++i)
        if (const Thing drop = thing(fmt::format("drop{}", i + 1)))
            drop->add<ValidIds>(std::vector<std::string>{goods[number_ - 1][i]});

    const Ref<Clip> shelf = content->child<Clip>("labelContainer");
    if (!shelf) return warning("no clip \"labelContainer\" in {}", screenAsset);
    // Measured before the shelf is removed, and in the coordinates of content, where addLabel()
    // puts the labels.
    const Rectangle area = shelf->bounds(content);
    shelf->removeFromParent();

    // The labels of finished stalls leave gaps.
    std::vector<std::string> words;
    // A finished stall contributes empty words, so there are 12 slots whatever is done. With one
    // stall finished, 8 labels and 4 gaps are shuffled together.
    for (int stall = 1; stall <= COUNT; ++stall)
        for (const char* word : goods[stall - 1]) words.emplace_back(stored(completeEvent(stall)) ? "" : word);
    words = Utils::shuffleArray(words);
    for (int slot = 0; slot < std::ssize(words); ++slot)
        if (!words[slot].empty()) addLabel(words[slot], slot, area);
}

void Stall::addLabel(const std::string& word, int slot, const Rectangle& area) {
    const Ref<Clip> art = getAsset(labelArt).clip();
    if (!art) return;
    if (const Ref<TextField> text = art->child<TextField>("txt")) {
        text->setText(word);
        // The text would otherwise catch the pointer in place of the label that is to be dragged.
        text->setPointerEnabled(false);
    }
    const int column = slot % goodsPerStall, row = slot / goodsPerStall;
    // Slot 6 is column 2 of row 1, so it lies 2/5 of the width and 1/4 of the height into the
    // area, moved on by the label's own size. Dividing by 5 and 4 for a grid of 4 by 3 leaves room
    // for that shift.
    art->setPosition(Point{area.x + area.width * column / 5, area.y + area.height * row / 4} + art->size());
    dragDropGroup->addDragToEntity(addArt(art, content), {.id = word});
}

void Stall::placedEntity(Entity& piece, Entity& target, bool correct) {
    sound(correct ? "effects/ping01.mp3" : "effects/buzzer_02.mp3");
    DragAndDropPopup::placedEntity(piece, target, correct);
}

void Stall::allDropsSatisfied() {
    complete = true;
    store(completeEvent(number_));
    // Checked after the store above, because this stall's event may be the one that completes the
    // set. The labels have then served their purpose.
    if (stored(FamilyNames::ALL_STALLS_COMPLETE)) take(FamilyNames::FOOD_LABELS);
    const Thing praise = clip("praise");
    praise.toFront();
    praise.play();
    // The popup stays open until this tap or the close button. Either way complete is already set,
    // so the stall counts as done.
    praise.onClick(this, &Stall::handleCloseClicked);
}

} // namespace game::family
