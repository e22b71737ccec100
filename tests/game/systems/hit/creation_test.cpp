/*
 * Checks how hits come into being: XML is parsed into a table of hit data, a level turns clips and
 * painted art into entities by that table or by the clips' names, and the hits are then stepped or
 * given sounds. Missing values, unknown types, mistyped numbers and incomplete paths are covered
 * as well. The first test and the last need no level: they work on the parser and on the emitter
 * collider alone.
 */
#include "engine/components/Audio.h"
#include "game/components/hit/BitmapHitArea.h"
#include "game/components/hit/EmitterCollider.h"
#include "game/creators/scene/HitCreator.h"
#include "game/data/scene/hit/HitParser.h"
#include "platform/display/Bitmap.h"
#include "support/level.h"
#include "support/traces.h"

#include <doctest/doctest.h>
#include <fmt/core.h>
#include <set>

using namespace game;

TEST_CASE("hits.xml: missing values take their defaults, and later entries replace earlier ones") {
    const HitTable hits = HitParser::parse(Xml::read(R"(<hits>
        <hit id="a" color="0x123"/> <hit id="a" color="#ff0000"><c type="hazard"/><c type="teapot"/></hit>
        <hit id="b" color="0xFF0000" platform="true" wrapX="2400">
            <c type="platform"><bounce>1</bounce></c> <c type="platform"><friction><x>500</x></friction></c>
            <c type="movingHit"><visible followProperties="x, rotation">art</visible>
                <points><p><x>1</x><y>2</y></p><p><x>3</x></p></points></c>
        </hit></hits>)"));
    // The second entry for a replaces the first, so 0x123 is gone, and a colour written with #
    // instead of 0x reads as 0.
    CHECK(hits["a"]->color == 0);
    CHECK(dynamic_cast<HazardHitData&>(*hits["a"]->components["hazard"]).knockBackCoolDown == 0.5);
    CHECK(hits["a"]->components["teapot"]->xml);
    CHECK(hits["b"]->wrapX == 2400);
    const auto& surface = dynamic_cast<MoverHitData&>(*hits["b"]->components["platform"]);
    CHECK(surface.friction == Point{500, 0});
    // Components of one type replace each other whole: the bounce of 1 went with the first
    // platform entry.
    CHECK(surface.bounce == 0);
    const auto& path = dynamic_cast<MovingHitData&>(*hits["b"]->components["movingHit"]);
    CHECK(path.loop);
    CHECK(path.followProperties == std::vector<std::string>{"x", "rotation"});
    // A missing coordinate becomes NaN rather than 0, so that a gap in a path can be told from a
    // real 0.
    CHECK(std::isnan(path.points.at(1).y));
}

TEST_CASE("a clip takes the first kind word in its name, and only a hit is hidden") {
    std::string art;
    for (const char* name : {"climbingWall", "waterfall", "movingPlatform", "door1", "mover1", "animation1", "wall"})
        art += hitClip(name, 0, 0, 10, 10);
    HitLevel level(art, "<hit id='wall'/>");
    level.steps(1);
    // climbingWall counts as a Wall although its name starts with climb.
    CHECK(level.find("climbingWall")->has<hit::Wall>());
    CHECK(level.find("waterfall")->has<hit::Water>());
    CHECK(level.find("movingPlatform")->has<hit::Platform>());
    CHECK_FALSE(level.layer->getChildByName("waterfall")->visible());
    // Of these, wall has a hits entry without components, which outranks its name; the other names
    // make no hit by themselves.
    for (const char* name : {"door1", "mover1", "animation1", "wall"}) {
        CAPTURE(name);
        CHECK_FALSE(level.find(name));
        CHECK(level.layer->getChildByName(name)->visible());
    }
}

TEST_CASE("the hit bitmap has hard edges, and its overlay lies exactly on the art") {
    HitLevel level("<g id='bitmapHits'><circle cx='-100' cy='300' r='50' fill='#f00'/></g>", redHit("wall"), true);
    const BitmapHitArea& area = *level.find("bitmapHitArea")->get<BitmapHitArea>();
    std::set<Color> colors;
    // At y 270 the circle spans x -140 to -60, so the samples cross both of its curved edges,
    // where smoothing would add mixed colours.
    for (double x = -160; x < -40; ++x) colors.insert(area.colorAt({x, 270}));
    CHECK(colors == std::set<Color>{0, 0xFF0000});
    CHECK_FALSE(level.layer->getChildByName("bitmapHits"));
    CHECK(level.layer->childAt<Bitmap>(0)->bounds(level.layer) == Rectangle{-150, 250, 100, 100});
}

TEST_CASE("the art that a moving hit names follows it") {
    HitLevel level(
        hitClip("gateArt", 0, 0, 40, 40) + hitClip("gate", 0, 0, 40, 40),
        "<hit id='gate'><c type='wall'/><c type='movingHit'><visible>gateArt</visible><loop>false</loop>"
        "<velocity>300</velocity><points><p><x>0</x><y>0</y></p><p><x>90</x><y>0</y></p></points></c></hit>");
    level.steps(20);
    // At 300 a second the 90 pixels take 0.3 seconds; since loop is false, the gate then stays at
    // its last point, and the art with it.
    CHECK(level.layer->getChildByName("gateArt")->x() == 90);
}

TEST_CASE("a mistyped speed is ignored, and a huge one ends") {
    for (const char* speed : {"1,5", "12px", "abc", "1e9"}) {
        CAPTURE(speed);
        const std::string values = fmt::format("<velocity><x>{}</x><y>-500</y></velocity>", speed);
        HitLevel level(redArea(-200, 100, 400, 200), redHit("mover", values));
        const Ref<Entity> body = level.faller({0, 150}, {0, 200});
        // The raised limit keeps a cap on speed from hiding what 1e9 does.
        body->get<Motion>()->maxVelocity = {1e9, 1e9};
        level.steps(10);
        // One sum serves for both coordinates, as it is not finite if either of them is not.
        CHECK(std::isfinite(body->get<Motion>()->x + body->get<Motion>()->y));
    }
}

TEST_CASE("a moving hit that lacks its speed or points rests, with one trace") {
    for (const char* values :
         {"<velocity>60</velocity>", "<points><p><x>0</x><y>0</y></p><p><x>9</x><y>9</y></p></points>",
          "<velocity>60</velocity><points><p><x>0</x><y>0</y></p><p><x>9</x></p></points>"}) {
        CAPTURE(values);
        HitLevel level(hitClip("lift", 5, 6, 100, 40),
                       fmt::format("<hit id='lift'><c type='movingPlatform'>{}</c></hit>", values));
        const Traces traces;
        level.steps(10);
        // One trace for ten steps: the gap is reported once, not per step.
        CHECK(traces.count() == 1);
        CHECK(level.find("lift")->get<Spatial>()->position() == Point{5, 6});
    }
}

TEST_CASE("a landing plays the hit's impact sound once, and events switch it") {
    HitLevel level(hitClip("platform1", 0, 100, 200, 40));
    const auto sounds = make<EventSounds>();
    for (const char* event : {"default", "flooded"}) {
        const auto sound = (*sounds)[event]["impact"] = make<SoundData>(std::string("effects/") + event + ".mp3");
        sound->event = event;
    }
    HitCreator::addAudioToHit(level.find("platform1"), sounds, nullptr);
    HitAudioData& data = *level.find("platform1")->get<HitAudioData>();
    const auto heardOnLanding = [&] {
        const Ref<Entity> body = level.faller({0, 0});
        const Audio* audio = body->add<Audio>();
        level.steps(30);
        // Guards the index below, and fails if resting on the hit repeats the sound.
        REQUIRE(audio->toPlay.size() == 1);
        return audio->toPlay[0]->url;
    };
    data.eventTriggered("default");
    data.eventTriggered("flooded");
    // The last argument names the event that must be current for the switch to happen: flooded is,
    // so "unrelated" changes nothing, and the later call that names flooded goes back to default.
    data.eventTriggered("default", true, false, "unrelated");
    CHECK(heardOnLanding().ends_with("flooded.mp3"));
    data.eventTriggered("default", true, false, "flooded");
    CHECK(heardOnLanding().ends_with("default.mp3"));
}

TEST_CASE("an emitter collider asks for a new emitter only when the preset changes") {
    const auto a = make<EmitterHitData>(), b = make<EmitterHitData>();
    a->impactClass = &classOf<Motion>;
    b->impactClass = &classOf<Spatial>;
    const auto collider = make<EmitterCollider>();
    collider->setEmitterData(a, "impact");
    collider->setEmitterData(b, "impact");
    CHECK(collider->createNewEmitter);
    // The collider must take b over without writing b's class into a.
    CHECK(a->impactClass == &classOf<Motion>);
    collider->setEmitterData(nullptr, "step", &classOf<Edge>);
    CHECK(collider->createNewEmitter);
    collider->setEmitterData(nullptr, "step", &classOf<Edge>);
    CHECK_FALSE(collider->createNewEmitter);
}
