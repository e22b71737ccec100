/*
 * Tests parts of the start screen on their own: the order of finished profiles, the age wheel, the
 * dial without art and the notifications. StartParts gives a group with one entity; a test adds
 * the systems and components it needs, sets a flag or lets frames pass, and reads the result.
 */
#include "engine/systems/TweenSystem.h"
#include "game/scenes/start/startScreen/NotificationSystem.h"
#include "game/scenes/start/startScreen/groups/AgeDialSystem.h"
#include "game/scenes/start/startScreen/groups/DialGroup.h"
#include "game/scenes/start/startScreen/groups/panelParts.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// A group with one entity, whose art is a container.
struct StartParts : SceneGame {
    StartParts() {
        shell->groupManager()->add(group);
        group->addEntity(entity);
    }
    Ref<Group> group = make<Group>();
    Ref<Entity> entity = make<Entity>();
};

} // namespace

TEST_CASE("finished profiles are listed by the number in their logins") {
    SceneGame game;
    // Of these, default3 alone is not finished. It is made a string for the comparison, as two
    // char pointers would be compared by address.
    for (const char* login : {"default10", "default2", "guest", "", "default9", "default3"})
        game.shell->profileManager()->create(login)->profileComplete = login != std::string("default3");

    std::vector<std::string> logins;
    for (const Ref<ProfileData>& profile : start::completeProfiles(*game.shell)) logins.push_back(profile->login);
    // By number, 9 comes before 10, which plain text order would reverse. Logins without a number
    // lead.
    CHECK(logins == std::vector<std::string>{"", "guest", "default2", "default9", "default10"});
}

TEST_CASE_FIXTURE(StartParts, "an age wheel wraps around, and drops presses while it rolls") {
    const auto art = make<Container>();
    for (const char* name : {"left0", "left1"}) {
        TextField* field = art->add(make<TextField>());
        field->setName(name);
        field->setText("0");
        field->setY(-55);
    }
    group->addSystem<TweenSystem>();
    group->addSystem<start::AgeDialSystem>();
    entity->add<Display>(art.get());
    entity->add<Tween>();
    start::AgeDial* dial = entity->add<start::AgeDial>();

    // The first press rolls from 0 to 9. The two that follow while it rolls are dropped; if they
    // counted, the digit would be 7.
    for (int press = 0; press < 3; ++press, frames(2)) dial->up = true;
    frames(20);
    CHECK(dial->digit() == 9);
    CHECK(dial->current->y() == -55);
    // The field that showed the old digit has moved up by 130, so the current one is left1.
    CHECK(art->child<TextField>("left0")->y() == -185);

    dial->down = true;
    frames(20);
    CHECK(dial->digit() == 0);
}

TEST_CASE_FIXTURE(StartParts, "an age dial without art leaves, since a player with a mouse has no back button") {
    Done removed;
    removed.finishOn(group->addChildGroup(make<start::DialGroup>(stage->add(make<Container>())))->removed);
    CHECK(until([&] { return removed.isOver(); }));
}

TEST_CASE_FIXTURE(StartParts, "notifications change every 7.5 seconds, and only while the field is faded out") {
    const auto field = make<TextField>();
    const auto notice = make<start::Notification>();
    notice->strings = {"one", "two"};
    group->addSystem<start::NotificationSystem>();
    entity->add<Display>(field.get());
    entity->add(notice);

    struct Moment {
        int frames;
        std::string text;
        double alpha;
    };
    // The frames add up to 290, 330, 375, 460 and 910. The new text is there while alpha is 0, and
    // 450 more frames, or 7.5 seconds at 60 a second, lead back to the first string.
    for (const Moment& moment :
         {Moment{290, "one", 1}, {40, "one", 0.5}, {45, "two", 0}, {85, "two", 1}, {450, "one", 1}}) {
        frames(moment.frames);
        CHECK(field->text() == moment.text);
        CHECK(field->alpha() == doctest::Approx(moment.alpha).epsilon(0.05));
    }
}
