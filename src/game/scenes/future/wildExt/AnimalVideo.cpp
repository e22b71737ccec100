/*
 * Runs a drag-and-drop popup in which a gap opens only when its animal is asked for. build() hides
 * and disables the gaps, then hands the pieces to askInOrder(); asked() opens the matching gap,
 * and placedEntity() shuts it again or counts a mistake. Once all gaps are filled, showFilm()
 * marks the popup complete and tells the stories.
 */
#include "game/scenes/future/wildExt/AnimalVideo.h"

#include "game/scene/tapping.h"
#include "game/scenes/future/FutureEvents.h"
#include "game/util/EntityUtils.h"

namespace game::future {

namespace {

// The order of the questions as well as of the film. Each name also serves as a label of the clip
// "video" and as the start of a line: "hippo" gives "hippo_story".
const std::string FILMED_ANIMALS[] = {"hippo", "lion", "giraffe", "cheetah", "snake", "crocodile", "elephant", "rhino"};

} // namespace

AnimalVideo::AnimalVideo() : DragAndDropPopup("scenes/future/wildExt/videoPopup", {.mistakes = fatalMistake}) {
    commentPerAnswer = false;
    addSpeaker({"lisa", {150, 100}});
}

void AnimalVideo::build() {
    clip("video").stop(FILMED_ANIMALS[0]);
    for (const Ref<Entity>& gap : dragDropGroup->dropList) {
        Thing(gap).hide();
        gap->get<Drop>()->enabled = false;
    }
    for (const Ref<Entity>& piece : dragDropGroup->dragList)
        EntityUtils::onPress(piece, {this, &AnimalVideo::preview}, false);
    PiecesInOrder order{.lines = "", .wrong = "*_wrong", .forgiving = false};
    for (const std::string& animal : FILMED_ANIMALS) order.pieces.push_back(settings.dragName + animal);
    askInOrder(order);
}

void AnimalVideo::asked(const std::string& piece) {
    // Swaps the prefix: the piece dragName + "lion" leads to the gap dropName + "lion".
    const Thing gap = thing(settings.dropName + piece.substr(settings.dragName.size()));
    gap.show();
    gap->get<Drop>()->enabled = true;
}

void AnimalVideo::preview(Entity& piece) {
    clip("video").stop(EntityUtils::getIdName(&piece).substr(settings.dragName.size()));
}

void AnimalVideo::placedEntity(Entity& piece, Entity& target, bool correct) {
    // A filled gap takes no second piece. Mistakes add up over all animals, and the third returns
    // before the base class handles the placing.
    if (correct) target.get<Drop>()->enabled = false;
    else if (++mistakes_ == fatalMistake) return hush(); // Lisa comments on it outside.
    sound(correct ? "effects/camera_01.mp3" : "effects/boing.mp3");
    DragAndDropPopup::placedEntity(piece, target, correct);
}

Story AnimalVideo::showFilm() {
    // Set before the film starts, so that closing it midway still counts as success in
    // WildExt::editVideo().
    complete = true;
    store(FutureNames::EDITED_VIDEO);
    for (const Ref<Entity>& piece : dragDropGroup->dragList)
        setTappable(piece, false); // Who has seen enough may close.
    const Thing video = clip("video");
    video.stop(FILMED_ANIMALS[0]);
    await(mainSpeaker().say("completed"));
    for (const std::string& animal : FILMED_ANIMALS) {
        video.stop(animal);
        await(mainSpeaker().say(animal + "_story"));
    }
    close();
}

} // namespace game::future
