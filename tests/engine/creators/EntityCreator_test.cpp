/*
 * Builds entities from XML and checks the components, properties and systems that come out.
 * Everything is made within a group of a test game, because the described system is added to that
 * group and is looked up there.
 */
#include "engine/creators/EntityCreator.h"

#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/entity/Sleep.h"
#include "support/game.h"

#include <doctest/doctest.h>

using namespace engine;

TEST_CASE("a lamp is made as data describes it, and gets more later") {
    TestGame game;
    Ref<Group> group = game.shell->groupManager()->create<Group>();
    // Both elements carry the name "lamp". The second makes no new entity but adds its component
    // to the first, so the result holds the same entity twice.
    const Xml lamps = Xml::read(R"(<lamps><lamp><name>lamp</name>
        <component class="engine.components.Id"><constructor><id>lamp</id></constructor></component>
        <component class="engine.components.Spatial"><constructor><x>20</x></constructor>
            <properties><rotation>5</rotation></properties></component>
        <system class="engine.systems.RenderSystem" priority="90"/></lamp>
        <lamp><name>lamp</name><component class="game.components.entity.Sleep"/></lamp></lamps>)");
    const auto made = EntityCreator::createEntities(lamps, group);
    REQUIRE(made.size() == 2);
    CHECK(made[0] == made[1]);
    CHECK(made[0]->name() == "lamp");
    CHECK(made[0]->get<Spatial>()->rotation == 5);
    CHECK(made[0]->has<game::Sleep>());
    CHECK(group->getSystem<RenderSystem>()->priority == 90);
    // A class that nobody has registered throws instead of being left out.
    CHECK_THROWS_AS(EntityCreator::createComponents(Xml::read("<a><components><b class='no.Such'/></components></a>")),
                    Error);
}
