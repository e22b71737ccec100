#include "engine/util/TweenUtils.h"

#include "engine/ShellApi.h"
#include "engine/components/AudioRange.h"
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/components/Tween.h"
#include "engine/managers/GroupManager.h"
#include "game/util/AudioUtils.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {

struct TweenYard : Object {
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<Engine> engine = make<Engine>();
    Ref<Group> scene = shell->addManager(make<GroupManager>(engine))->create<Group>();
    Ref<Entity> entity = make<Entity>();
    Spatial* spatial = entity->add<Spatial>(0., 0.);
    int done = 0;

    TweenYard() { scene->addEntity(entity); }
    void frames(int count, double time = 0.125) {
        for (; count; --count) engine->update(time);
    }
    void chain() {
        ++done;
        TweenUtils::entityTo<Spatial>(entity, 1, {{"y", 8}});
        entity->get<Tween>()->removeTweenByName("slide");
    }
};

} // namespace

TEST_CASE("an entity's tween waits out its delay, stands still in a paused group, and is found by its name") {
    Turn turn;
    Ref<TweenYard> yard = make<TweenYard>();
    Ref<Tweening> tween =
        TweenUtils::entityTo<Spatial>(yard->entity, 1, {{"x", 80}}, {.ease = Ease::Linear, .delay = 0.25}, "slide");
    yard->frames(2);
    CHECK(yard->spatial->x == 0);
    yard->frames(4);
    CHECK(yard->spatial->x == Approx(40));
    yard->scene->pause();
    yard->frames(4);
    CHECK(yard->spatial->x == Approx(40));
    yard->scene->unpause();
    yard->frames(4);
    CHECK(yard->spatial->x == 80);

    Ref<Tween> tweens = yard->entity->get<Tween>();
    CHECK(tweens->tweening()); // for one more update
    yard->frames(1);
    CHECK_FALSE(tweens->tweening());
    CHECK(tweens->getTweenByName("slide") == tween);
    tweens->updateTweenByName("slide", {{"x", 0}}, true);
    yard->frames(8);
    CHECK(yard->spatial->x == 0);
    CHECK(tweens->removeTweenByName("slide"));
    CHECK_FALSE(tweens->removeTweenByName("slide"));
}

TEST_CASE("tweens side by side; the end of one may start another") {
    Turn turn;
    Ref<TweenYard> yard = make<TweenYard>();
    TweenUtils::entityTo<Spatial>(yard->entity, 0.25, {{"x", 80}}, {.done = {yard.get(), &TweenYard::chain}}, "slide");
    TweenUtils::entityFrom<Spatial>(yard->entity, 1, {{"scaleX", 0}}, {.ease = Ease::Linear});
    yard->spatial->scaleX = 0;
    yard->frames(2);
    CHECK(yard->done == 1);
    yard->frames(9);
    CHECK(yard->spatial->y == 8);
    CHECK_FALSE(yard->entity->get<Tween>()->tweening());

    CHECK_FALSE(TweenUtils::entityTo<Id>(yard->entity, 1, {{"x", 1}}));
    TweenUtils::globalFromTo(yard->scene, yard->spatial, 1, {{"x", 10}}, {{"x", 20}});
    CHECK(yard->spatial->x == 10);
    yard->frames(8);
    CHECK(yard->spatial->x == 20);
}

TEST_CASE("a group has one sound entity for each id") {
    Turn turn;
    Ref<TweenYard> yard = make<TweenYard>();
    Ref<AudioWrapper> sound = AudioUtils::play(yard->scene, "effects/click.mp3", {.baseVolume = 0.5});
    CHECK(AudioUtils::getAudio(yard->scene)->toPlay.front() == sound);
    CHECK(yard->scene->getEntityById("globalSound")->ignoreGroupPause);
    CHECK(AudioUtils::getAudio(yard->scene, "sceneSound") != AudioUtils::getAudio(yard->scene));

    AudioUtils::playSoundFromEntity(yard->entity, "effects/fire.mp3", {.radius = 100, .maxVolume = 2});
    AudioUtils::playSoundFromEntity(yard->entity, "effects/fire.mp3", {.radius = 900});
    CHECK(yard->entity->get<AudioRange>()->radius == 100);
    CHECK(yard->entity->get<AudioRange>()->maxVolume == 1);
}
