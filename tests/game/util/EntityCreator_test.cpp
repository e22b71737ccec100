/*
 * Builds entities from XML and checks what ends up in their group. The data names classes as
 * strings, and the creator turns them into components, systems and art. Components are there at
 * once, while art is loaded later and reported through a callback, so the second case has to wait
 * before it looks at the display.
 */
#include "game/util/EntityCreator.h"

#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/group/DisplayGroup.h"
#include "engine/systems/RenderSystem.h"
#include "platform/display/Clip.h"
#include "support/disk.h"
#include "support/game.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace game;

TEST_CASE("a lamp is made as data describes it, and gets more later") {
    TestGame game;
    Ref<Group> group = game.shell->groupManager()->create<Group>();
    const Xml lamps = Xml::read(R"(<lamps><lamp><name>lamp</name>
        <component class="engine.components.Id"><constructor><id>lamp</id></constructor></component>
        <component class="engine.components.Spatial"><constructor><x>20</x></constructor>
            <properties><rotation>5</rotation></properties></component>
        <system class="engine.systems.RenderSystem" priority="90"/></lamp>
        <lamp><name>lamp</name><component class="game.components.entity.Sleep"/></lamp></lamps>)");
    const auto made = EntityCreator::createEntities(lamps, group);
    REQUIRE(made.size() == 2);
    // The second lamp bears the same name in the same group, so no new entity is made. The first
    // gets the Sleep component in addition.
    CHECK(made[0] == made[1]);
    CHECK(made[0]->name() == "lamp");
    CHECK(made[0]->get<Spatial>()->rotation == 5);
    CHECK(made[0]->has<engine::Sleep>());
    CHECK(group->getSystem<RenderSystem>()->priority == 90);
    // An unknown class is skipped and doesn't spoil its neighbours: of the two components the
    // Spatial remains.
    const Xml partlyBroken =
        Xml::read("<a><components><b class='no.Such'/><b class='engine.components.Spatial'/></components></a>");
    CHECK(EntityCreator::createComponents(partlyBroken).size() == 1);
}

TEST_CASE("art comes into an entity when its file is there; without one an empty clip stands in") {
    const Disk disk;
    // The file is written before the game starts. The url in the data is relative to the assets
    // folder.
    Disk::put(disk.content / "assets/lamps/tall.swf",
              art::writeClip(*art::readSvg(R"(<svg xmlns="http://www.w3.org/2000/svg"
        viewBox="0 0 9 9"><rect id="pole" width="2" height="8"/></svg>)")));
    TestGame game;
    Ref<DisplayGroup> group = make<DisplayGroup>(game.shell->screenManager()->sceneContainer);
    game.shell->groupManager()->add(group);
    const Xml lamp = Xml::read(R"(<lamp url="lamps/tall.swf"><component class="engine.components.Spatial">
        <constructor><x>20</x></constructor></component></lamp>)");
    Container* layer = group->groupContainer;
    const Done shown, missing;
    // An empty path means that the url of the data is used. The next call gives a path of its own,
    // which takes precedence.
    const Ref<Entity> tall = EntityCreator::createDisplayEntity(layer, "", lamp, group, shown);
    const Ref<Entity> none = EntityCreator::createDisplayEntity(layer, "lamps/none.swf", lamp, group, missing);
    group->removeEntity(EntityCreator::createDisplayEntity(layer, "", lamp, group)); // gone before its art comes
    CHECK_FALSE(shown.isOver());
    REQUIRE(waitUntil([&] { return shown.isOver() && missing.isOver(); }));
    Loop::pass();
    CHECK(tall->get<Display>()->displayObject->x() == 20);
    CHECK(tall->get<Display>()->object<Clip>()->getChildByName("pole"));
    // A missing file also ends in a call of the handler, with a clip that has no children.
    CHECK(none->get<Display>()->object<Clip>()->numChildren() == 0);
    // Three entities were made, but the art of the removed one must not turn up in the layer after
    // its entity has gone.
    CHECK(layer->numChildren() == 2);
}
