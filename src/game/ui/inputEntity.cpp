/*
 * Builds the entity that follows the pointer, giving it a clip, a position, its input and a cursor
 * type. Given a group, it then adds the systems that serve the entity and the entity itself. The
 * cursor's art comes last, once the entity belongs to the group.
 */
#include "game/ui/inputEntity.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/input/FollowInput.h"
#include "game/components/input/Input.h"
#include "game/components/ui/Cursor.h"
#include "game/scene/interaction/PressSystem.h"
#include "game/systems/input/FollowInputSystem.h"
#include "game/systems/input/InputMapSystem.h"
#include "game/systems/input/LockIconSystem.h"
#include "game/ui/CursorCreator.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"

namespace game::SceneUtil {

Ref<Entity> createInputEntity(Container* inputSource, Group* group, Container* container,
                              const ToolTipTable* cursorData) {
    auto entity = make<Entity>();
    auto display = make<Clip>();
    if (container) container->add(display);
    entity->add<Display>(display, container);
    // A viewport of 960 by 640 gives (480, 320). Without a group the size is unknown and the
    // entity starts at the origin.
    const Point start = group ? group->shellApi->viewport() * 0.5 : Point{}; // Until there is a pointer.
    entity->add<Spatial>(start.x, start.y);
    entity->add<FollowInput>(0.25);
    auto* input = entity->add<Input>();
    if (inputSource) input->addInput(inputSource);
    entity->add<Id>(INPUT_ID);
    entity->add<Sleep>(false, true);
    entity->ignoreGroupPause = true;

    const bool mouse = !PlatformUtils::onTouchDevice();
    entity->add<Cursor>(mouse ? "click" : "navigationArrow");
    // Without a group there is nothing to hold the systems or the cursor, so `cursorData` is
    // ignored.
    if (!group) return entity;
    group->addSystem<FollowInputSystem>();
    group->addSystem<PressSystem>();
    group->addSystem<InputMapSystem>();
    if (!mouse) group->addSystem<LockIconSystem>();
    group->addEntity(entity);
    // On touch devices the table's contents are not used, yet it must still be filled for the
    // arrow to be added.
    if (!cursorData || cursorData->empty()) return entity;
    if (mouse) CursorCreator::addMouseCursor(entity, group, *cursorData);
    else CursorCreator::addMobileNavCursor(entity, group);
    return entity;
}

} // namespace game::SceneUtil
