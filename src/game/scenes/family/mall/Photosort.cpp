#include "game/scenes/family/mall/Photosort.h"

#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "game/components/timeline/Timeline.h"
#include "game/creators/InteractionCreator.h"
#include "game/creators/ui/ToolTipCreator.h"
#include "game/scene/staging.h"
#include "game/util/EntityUtils.h"
#include "game/util/randomOrder.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game::family {

namespace {
constexpr double photoAwayAngle = 45;
constexpr Point speakerPlace{380, 160}; // Above the person in the photo.
constexpr int shrinkFrame = 7;          // Where the second part of a portrait's hover animation begins.
} // namespace

Photosort::Photosort() : RoredorPopup("scenes/family/shared/popups/photosort/photosort") {
    for (int number = 1; number <= photoCount; ++number) addSpeaker({"char" + std::to_string(number), speakerPlace});
}

void Photosort::build() {
    photo_ = clip("photo");
    photo_.setRotation(photoAwayAngle);
    leftHalf_ = nestedClip(photo_, "characterLeft");
    rightHalf_ = nestedClip(photo_, "characterRight");

    for (int number = 1; const int person : randomOrder(1, photoCount)) setUpPortrait(number++, person);
    button("again", &Photosort::askAgain);
    startTurn();
}

// The speakers have the portraits' names as their ids, so a portrait's id is its number alone.
void Photosort::setUpPortrait(int number, int person) {
    const std::string id = std::to_string(number);
    const Ref<Clip> art = content->child<Clip>("char" + id);
    if (!art) return warning("no portrait {} in the art of Photosort", id);
    art->setPointerChildren(false);
    const Thing portrait = EntityUtils::createSpatialEntity(this, art);
    portrait->add<Id>(id);
    const Thing hover = nestedClip(portrait, "hover");
    nestedClip(portrait, "hover.picture").stop(person);

    const Ref<Interaction> interaction = InteractionCreator::addToEntity(portrait);
    interaction->click.add({this, &Photosort::portraitTapped, portrait, person});
    interaction->over.add({this, &Photosort::grow, portrait, hover});
    interaction->out.add({this, &Photosort::shrink, hover});
    ToolTipCreator::addUIRollover(portrait);
}

// --- the turns

void Photosort::startTurn() {
    refusal_.cancel();
    if (++turn_ > photoCount) {
        complete = true;
        close();
        return;
    }
    mended_ = false;
    hush();
    leftHalf_.stop(turn_);
    rightHalf_.stop(0);
    speaker().sayCurrent();
    photo_.move(2, {.rotation = 0});
}

void Photosort::askAgain() {
    if (!mended_ && !speaker().isSpeaking()) speaker().sayCurrent();
}

void Photosort::portraitTapped(const Thing& portrait, int person) {
    if (mended_) return;
    refusal_.cancel();
    hush();
    if (person == turn_) {
        remove(portrait);
        accept();
    } else {
        refusal_ = refuse();
    }
}

Story Photosort::accept() {
    mended_ = true;
    rightHalf_.stop(turn_);
    sound("effects/camera_01.mp3");
    speaker().say(CORRECT);
    await(photo_.move(2, {.rotation = photoAwayAngle, .ease = Ease::QuadIn}));
    await(wait(2));
    startTurn();
}

Story Photosort::refuse() {
    await(speaker().say(WRONG));
    speaker().sayCurrent();
}

// --- hovering

void Photosort::grow(const Thing& portrait, const Thing& hover) {
    portrait.toFront();
    if (hover) hover->get<Timeline>()->gotoAndPlay(0);
}

void Photosort::shrink(const Thing& hover) {
    if (!hover) return;
    Timeline& timeline = *hover->get<Timeline>();
    if (timeline.currentIndex < shrinkFrame) timeline.gotoAndPlay(shrinkFrame);
    else timeline.play();
}

} // namespace game::family
