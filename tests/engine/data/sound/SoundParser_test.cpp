/*
 * Parses one scene's sound list and looks the entries up in nested tables, first by entity id,
 * then by event, then by the action or else the type of the group. The entries are chosen to show
 * the defaults, the folder put before a file name and the handling of odd attribute values.
 */
#include "engine/data/sound/SoundParser.h"

#include <doctest/doctest.h>

using namespace engine;

TEST_CASE("a scene's sounds are found by entity, event and action") {
    Turn turn;
    const SoundTable table = SoundParser::parse(Xml::read(R"(
        <sounds>
            <group type="music">
                <sound>first.mp3</sound>
                <sound loop="true" baseVolume="0.4" absoluteUrl="true">music/Sneaky.mp3</sound>
                <sound triggeredByEvent="rain" allowOverlap="False" baseVolume="loud">rain.mp3</sound>
                <sound event="night" loop="True">none</sound>
            </group>
            <group type="effects" action="impact">
                <sound id="gate" event="open" triggeredByEvent="rain" modifiers="position, effects">
                    bells_01.mp3, buzzer_02.mp3,
                </sound>
            </group>
            <group type="talk"><sound id="gate" modifiers=" ">hello there.mp3</sound></group>
        </sounds>)"));
    REQUIRE(table.size() == 2);
    // Sounds without an id are filed under SCENE_SOUND, so the table has two keys: this one and
    // "gate".
    const EventSounds& scene = *table[SoundParser::SCENE_SOUND];
    const EventSounds& gate = *table["gate"];

    const Ref<SoundData> music = scene["default"]["music"]; // the later of two equal entries
    // absoluteUrl keeps the path as written; otherwise the folder "music/" would be put in front,
    // as it is for rain.mp3 below.
    CHECK(music->asset == Texts("music/Sneaky.mp3"));
    CHECK(music->loop);
    CHECK(music->allowOverlap);
    CHECK(music->baseVolume == 0.4);

    // Without an event attribute the triggering event serves as the key. The gate sound has both
    // and is filed under "open".
    const Ref<SoundData> rain = scene["rain"]["music"];
    CHECK(rain->asset == Texts("music/rain.mp3"));
    CHECK(rain->triggeredByEvent == "rain");
    CHECK(!rain->allowOverlap);
    // "loud" is not a number, so the volume falls back to 1.
    CHECK(rain->baseVolume == 1);

    // The name "none" gives an entry without files, and "True" with a capital does not switch
    // looping on.
    CHECK(scene["night"]["music"]->asset.empty());
    CHECK(!scene["night"]["music"]->loop);

    const Ref<SoundData> impact = gate["open"]["impact"];
    // The comma at the end and the line breaks around the names yield no empty entries.
    CHECK(impact->asset == Texts{"effects/bells_01.mp3", "effects/buzzer_02.mp3"});
    CHECK(impact->modifiers == Texts{"position", "effects"});
    // Files of the "talk" group get no folder in front, and a blank inside a name does not split
    // it.
    CHECK(gate["default"]["talk"]->asset == Texts("hello there.mp3"));
    CHECK(gate["default"]["talk"]->modifiers.empty());
}
