/*
 * Reads a scene's characters into one CharacterSceneData per id, which collects the CharacterData
 * of each element with that id. Gaps are filled from the "default" event only after the last
 * element is read, so the order of a character's elements does not matter for that step. An Error
 * costs just the element that raised it.
 */
#include "game/data/character/NpcParser.h"

#include "engine/util/DataUtils.h"
#include "game/data/character/LookParser.h"
#include "game/data/character/PartDefaults.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"

namespace game::NpcParser {

Ref<CharacterData> parseCharacter(const Xml& npc, const PartDefaults& randomLooks) {
    using namespace DataUtils;
    auto data = make<CharacterData>();
    data->id = getString(npc.find("id"));
    // The member's current value is the fallback, so a missing attribute keeps what CharacterData
    // starts with.
    data->event = useString(npc.find("event"), data->event);
    data->type = useString(npc.find("type"), data->type);
    data->variant = useString(npc.find("variant"), data->variant);
    data->dynamicParts = getBoolean(npc.find("dynamicParts"));

    data->bitmap = getString(npc.child("bitmap"));
    data->direction = npc.child("direction") ? getString(npc.child("direction")) : "left";
    data->ignoreDepth = getBoolean(npc.child("ignoreDepth"));
    // A missing element counts as yes, so only a present one can turn this off.
    data->costumizable = !npc.child("costumizable") || getBoolean(npc.child("costumizable"));
    data->scale = getNumber(npc.child("scale"));
    data->faceSpeaker = useBoolean(npc.child("faceSpeaker"), true);
    data->talkMouth = getString(npc.child("talkMouth"));
    if (const Xml position = npc.child("position")) data->position = getPoint(position);
    if (const Xml range = npc.child("range")) data->range = getPoint(range);
    if (const Xml proximity = npc.child("proximity")) data->proximity = getNumber(proximity);
    if (const Xml animations = npc.child("animations")) data->animSequence = AnimationSequence::parse(animations);
    // Notes what the element itself left out. The direction is tested on the XML because the
    // member already holds "left" by now. The scale test is a negated comparison so that NaN
    // counts as omitted, just as 0 does: NaN > 0 is false.
    data->omits = {.position = !data->position,
                   .direction = !npc.child("direction"),
                   .range = !data->range,
                   .scale = !(data->scale > 0),
                   .animations = !data->animSequence};

    const Xml skin = npc.child("skin");
    data->look = LookParser::parseChar(skin);
    // A skin without a gender gets a random look of either gender.
    if (getBoolean(skin.find("random"))) data->look.merge(randomLooks.randomLookData(getString(skin.child("gender"))));
    return data;
}

Map<Ref<CharacterSceneData>> parse(const Xml& file, const PartDefaults& randomLooks) {
    Map<Ref<CharacterSceneData>> characters;
    for (const Xml& npc : file.children()) {
        try {
            const Ref<CharacterData> data = parseCharacter(npc, randomLooks);
            // The first element with an id finds a null entry here and fills it at once; later
            // ones add to the same object. Parsing comes before this line so that a failing
            // element leaves no null entry for the loop below to dereference.
            Ref<CharacterSceneData>& character = characters[data->id];
            if (!character) character = make<CharacterSceneData>(data->id);
            character->addCharData(data);
        } catch (const Error& error) { warning("character \"{}\" is left out: {}", npc.attribute("id"), error.what()); }
    }
    for (const auto& [id, character] : characters) character->fillAllByEvent("default");
    return characters;
}

} // namespace game::NpcParser
