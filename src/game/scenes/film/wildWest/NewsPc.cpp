/*
 * Splits each sentence after "because", shows the first halves at the places and lets the player
 * drag the second halves onto them. build() labels the pieces and registers pickedUp, which
 * redraws the places when a piece is picked up; placedEntity redraws them as pieces come and go,
 * and recomputes complete. Pieces, places, sentences and photos are matched by number alone, so
 * their orders have to agree.
 */
#include "game/scenes/film/wildWest/NewsPc.h"

#include "game/components/motion/Draggable.h"
#include "platform/display/Bitmap.h"
#include "platform/display/TextField.h"

#include <algorithm>

namespace game::film {

namespace {

constexpr char DOTS[] = "...";

// The pieces "txt1" to "txt5" belong to the places "hld1" to "hld5".
int indexOf(const Thing& piece) { return piece.name().back() - '1'; }

bool holdsItsEnd(const Ref<Entity>& place) {
    return std::ranges::any_of(place->get<Children>()->children, [&](const Ref<Entity>& child) {
        return child->has<Drag>() && indexOf(child) == indexOf(place);
    });
}

} // namespace

NewsPc::NewsPc(const std::vector<std::string>& sentences, std::vector<Ref<Surface>> photos)
    : DragAndDropPopup("scenes/film/wildWest/newsPc", {.dragName = "txt", .dropName = "hld", .dropsRefundable = true}),
      photos_(std::move(photos)) {
    constexpr std::string_view because = "because ";
    for (const std::string& sentence : sentences) {
        const size_t end = std::min(sentence.find(because), sentence.size() - because.size()) + because.size();
        starts_.push_back(sentence.substr(0, end - 1));
        ends_.push_back(sentence.substr(end));
    }
}

void NewsPc::build() {
    for (const char* decoration : {"sheen", "light"})
        if (const Ref<DisplayObject> art = content->getChildByName(decoration)) art->setPointerEnabled(false);
    dragDropGroup->dispatchForInvalidDrops = true;
    for (const Ref<Entity>& place : dragDropGroup->dropList) place->get<Drop>()->rejectInvalidIds = false;
    for (const Ref<Entity>& end : dragDropGroup->dragList) {
        end->get<Draggable>()->drag.add(this, &NewsPc::pickedUp);
        showEnd(end, false);
    }
    showStarts();
    if (photos_.size() == starts_.size()) showPhotos();
}

void NewsPc::showPhotos() {
    const Ref<Container> programme = content->child<Container>("programm");
    for (int number = 1; programme && number <= std::ssize(photos_); ++number) {
        const Ref<Container> print = programme->child<Container>("photo" + std::to_string(number));
        const Ref<DisplayObject> view = print ? print->child<DisplayObject>("view") : nullptr;
        if (!view) continue;
        const Rectangle area = view->bounds(print);
        const auto photo = make<Bitmap>(photos_[number - 1]);
        photo->setPosition({area.x, area.y});
        // An area 60 wide and a photo 240 wide give a scale of 0.25. Width and height are scaled
        // separately, so the photo fills the area exactly.
        photo->setScaleX(area.width / photos_[number - 1]->width());
        photo->setScaleY(area.height / photos_[number - 1]->height());
        print->add(photo);
    }
}

void NewsPc::showStarts() {
    for (const Thing place : dragDropGroup->dropList) {
        const std::string number = std::to_string(indexOf(place) + 1);
        const bool full = place->get<Capacity>()->full();
        field("t" + number)->setText(starts_[indexOf(place)] + (full ? "" : DOTS));
        clip("f" + number).show(dragDropGroup->dragging && !full);
    }
}

void NewsPc::showEnd(const Thing& end, bool placed) {
    const Ref<TextField> text = end.art()->child<TextField>("txt");
    if (!text) return;
    text->setText((placed ? "" : DOTS) + ends_[indexOf(end)]);
    text->setPointerEnabled(false);
}

void NewsPc::placedEntity(Entity& end, Entity& place, bool placed) {
    // Set before the base method runs, as allDropsSatisfied picks its sound by it. Every place
    // counts, so a free one leaves it false.
    complete = std::ranges::all_of(dragDropGroup->dropList, holdsItsEnd); // The player may close it at any time.
    showEnd(Thing(&end), placed);
    showStarts();
    DragAndDropPopup::placedEntity(end, place, placed);
}

void NewsPc::allDropsSatisfied() { sound(complete ? "effects/activity_right.mp3" : "effects/activity_wrong.mp3"); }

} // namespace game::film
