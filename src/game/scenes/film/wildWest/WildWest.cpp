#include "game/scenes/film/wildWest/WildWest.h"

#include "game/items/ItemGroup.h"
#include "game/scene/tapping.h"
#include "game/scenes/film/lookAroundWildWest/LookAroundWildWest.h"
#include "game/scenes/film/wildWest/NewsPc.h"

namespace game::film {

namespace {

constexpr char BEGIN_PHOTOS[] = "begin_photos", BEGIN_TALKING[] = "begin_talking",
               TALKED_TO_ALL[] = "talked_to_all_in_wild_west", FINISHED_COMPUTER[] = "finished_computer";

constexpr Point besideComputer{200, 650};

} // namespace

void WildWest::loaded() {
    FilmScene::loaded();
    setUpArcade("L4S7_spelldrop_Ainteraction");
    clip("busSign").play();
    clip("dog").play();
    if (stored(DOG_FOUND)) clip("dog").hide();

    lookAtPhotos();
    on(BEGIN_PHOTOS, &WildWest::takePhotos);

    if (stored(BEGIN_TALKING)) {
        character("harriet").put({besideComputer.x, notGiven});
        character("harriet").face(Facing::Right);
    }
    on(BEGIN_TALKING, &WildWest::beginTalking);
    computer_ = clip("newsPcInteraction");
    computer_.play();
    computer_.onClick(this, &WildWest::writeNews);
    computer_.setPresent(false);
    if (stored(TALKED_TO_ALL)) showComputer();
    on(TALKED_TO_ALL, &WildWest::showComputer);
    task(FINISHED_COMPUTER, GOT_CHARM + std::string("7"), &WildWest::finishSet);
}

// --- Harry's photos

void WildWest::lookAtPhotos() {
    if (!stored(BEGIN_PHOTOS)) return;
    forget(BEGIN_PHOTOS);
    character("harry").say(stored(TOOK_PHOTOS) ? "done" : "wrong");
}

Story WildWest::takePhotos() {
    const auto locked = lockControls();
    await(ItemGroup::of(*this)->showItem("camera"));
    goTo<LookAroundWildWest>();
    await(wait(10)); // The scene is gone before that.
}

// --- Harriet's news

Story WildWest::beginTalking() {
    const Character harriet = character("harriet");
    if (harriet.x() == besideComputer.x) co_return;
    await(harriet.walkTo(besideComputer, {.face = Facing::Right}));
}

void WildWest::showComputer() {
    if (!stored(FINISHED_COMPUTER)) computer_.setPresent(true);
}

Story WildWest::writeNews() {
    std::vector<std::string> sentences;
    for (const char* actor : {"char1", "char2", "char3", "char4", "char5"})
        sentences.push_back(character(actor).lineText(TOOK_PHOTOS));
    const auto news = open<NewsPc>(sentences, film->actorPhotos);
    await(news->removed);
    if (news->complete) store(FINISHED_COMPUTER);
    else character("harriet").say("wrong");
}

Story WildWest::finishSet() {
    computer_.setPresent(false);
    await(character("harriet").say("right"));
    await(showBracelet());
}

// --- the dog

Story WildWest::useBone() {
    if (!has(BONE)) co_return;
    take(BONE);
    store(DOG_FOUND);
    await(inventoryClosed());
    clip("dog").hide();
    await(createDogFollower());
    sound("effects/dog_01.mp3");
}

} // namespace game::film
