/*
 * Turns rig data into child entities of a character. Joints are created first, because a part
 * takes over the Spatial of its joint: whatever moves the joint moves the parts bound to it. The
 * Rig collects both by id and is added to the character at the end.
 */
#include "game/group/character/RigCreator.h"

#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/components/rig/Joint.h"
#include "game/components/rig/Part.h"
#include "game/components/rig/PartLayer.h"
#include "game/components/skin/MetaPart.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

#include <cassert>

namespace game::RigCreator {

namespace {

Ref<Entity> createJoint(const PartRigData& data) {
    auto joint = make<Entity>();
    // Without a Joint component, the animation pass in characterBuilder::reveal skips this entity,
    // and it is left to springs or followers.
    if (data.animDriven) joint->add<Joint>(data.jointId, data.ignoreRotation);
    joint->add<Spatial>(0, 0)->rotation = 0;
    joint->add<Id>(std::string(Joint::PREFIX) + data.jointId);
    return joint;
}

Ref<Entity> createPart(const PartRigData& data, const Ref<Rig>& rig, Container* container) {
    auto part = make<Entity>();
    part->add<Part>(data.id, data.partType);
    part->add<PartLayer>(data.layer);
    part->add(rig);
    part->add<Id>(data.id);
    part->add<MetaPart>(data.id, data.partType);
    // This is the joint's own Spatial, not a copy, so the joint must exist by now.
    part->add(rig->getJoint(data.jointId)->get<Spatial>());
    part->add<Display>(make<Clip>().get(), container);
    return part;
}

} // namespace

Ref<Rig> create(Group& group, const Ref<Entity>& character, RigData data) {
    Container* container = EntityUtils::getDisplayObject(character);
    assert(container);
    const auto adopt = [&](const Ref<Entity>& child) {
        EntityUtils::addParentChild(child, character);
        group.addEntity(child);
        return child.get();
    };
    // The data is moved away here, so the loops read it from the rig.
    const auto rig = make<Rig>(std::move(data));
    // The first part that names a joint decides how that joint is driven.
    for (const PartRigData& part : rig->data.parts)
        if (!rig->joints.has(part.jointId)) rig->joints[part.jointId] = adopt(createJoint(part));
    // If an id occurs twice, the first part is kept and the second is ignored.
    for (const PartRigData& part : rig->data.parts)
        if (!rig->parts.has(part.id)) rig->parts[part.id] = adopt(createPart(part, rig, container));
    character->add(rig);
    return rig;
}

} // namespace game::RigCreator
