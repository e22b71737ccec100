/*
 * Reads a variant's skin file in two ways: create fills the character's Skin with one entity per
 * usable entry, and parseLookData collects the default values alone. Both take an entry's value
 * from defaultValue, so the look and the skin parts start out equal.
 */
#include "game/group/character/SkinCreator.h"

#include "engine/components/Id.h"
#include "engine/group/Group.h"
#include "engine/util/DataUtils.h"
#include "game/components/rig/Rig.h"
#include "game/components/skin/ColorSet.h"
#include "game/components/skin/MetaPart.h"
#include "game/systems/skin/PartMetaDataParser.h"
#include "game/util/EntityUtils.h"

namespace game::SkinCreator {

namespace {

Value defaultValue(const Xml& entry) {
    const Xml value = entry.child("value");
    // An entry marked numeric, such as 0xFFCC66, becomes a number; "hand" stays text.
    return DataUtils::getBoolean(value.find("numeric")) ? Value(DataUtils::getNumber(value))
                                                        : DataUtils::getString(value);
}

// Colours and states have no art, so they get an entity of their own.
Ref<Entity> createAspectEntity(Group& group, const Ref<Entity>& character, const std::string& id, const Xml& metaData) {
    const auto entity = make<Entity>();
    MetaPart* meta = entity->add<MetaPart>(id, id);
    meta->hasPart = false;
    // With no art to bring the metadata along, it is taken from the skin file itself.
    meta->nextData = PartMetaDataParser::parse(metaData, id);
    entity->add<Id>(id);
    EntityUtils::addParentChild(entity, character);
    group.addEntity(entity);
    return entity;
}

} // namespace

Ref<Skin> create(Group& group, const Ref<Entity>& character, const Xml& skinFile) {
    const Ref<Skin> skin = character->getOrAdd<Skin>();
    for (const Xml& entry : skinFile.child("skinParts").children()) {
        const std::string id = entry.attribute("id");
        const Xml part = entry.child("part");
        // An entry that names a part reuses the rig's entity for it, which is why the Rig must
        // come first.
        const Ref<Entity> entity = part ? character->get<Rig>()->getPart(part.text())
                                        : createAspectEntity(group, character, id, entry.child("metaData"));
        if (!entity) continue; // The rig has left this optional part out.
        entity->add<SkinPart>(id, defaultValue(entry));
        if (const Xml colorSet = entry.child("colorSet")) {
            ColorSet* colors = entity->add<ColorSet>();
            // Without this element, darkenPercent keeps the value that ColorSet starts with.
            if (const Xml darken = colorSet.child("darken"))
                colors->darkenPercent = DataUtils::useNumber(darken, DARKEN_SKIN);
        }
        entity->add(skin);
        skin->addSkinPartEntity(entity, id);
    }
    return skin;
}

// Needs no character, so characterBuilder can call it before the rig exists and let the look
// decide which parts to create. Entries whose part is left out later are included.
LookData parseLookData(const Xml& skinFile) {
    LookData look;
    for (const Xml& entry : skinFile.child("skinParts").children())
        look.setValue(entry.attribute("id"), defaultValue(entry));
    return look;
}

} // namespace game::SkinCreator
