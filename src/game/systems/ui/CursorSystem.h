#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Parent.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/components/SpriteSheet.h"
#include "game/components/input/Input.h"
#include "game/components/ui/Cursor.h"
#include "game/components/ui/CursorLabel.h"
#include "game/components/ui/ToolTip.h"
#include "game/data/ui/ToolTipData.h"
#include "platform/display/Clip.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct CursorNode : Node {
    Slot<Cursor> cursor;
    Slot<Spatial> spatial;
    Slot<SpriteSheet> spriteSheet;
    Slot<Input> input;
    Slot<Display> display;
    Slot<SpatialOffset> spatialOffset;
};

struct CursorToolTipNode : Node {
    Slot<ToolTip> toolTip;
    Slot<ToolTipActive> active;
    Maybe<Display> display;
    Maybe<Parent> parent;
};

struct CursorLabelNode : Node {
    Slot<CursorLabel> label;
    Slot<Spatial> spatial;
    Slot<Display> display;
};

// Makes the mouse cursor show what a click would do: "wait" while the input is locked, else the type of the tooltip
// under it, else the default type. A type is drawn by the operating system, or as a clip that follows the pointer.
class CursorSystem : public ListIteratingSystem<CursorNode>, public NeedsShellApi {
public:
    explicit CursorSystem(ToolTipTable types)
        : ListIteratingSystem(SystemPriorities::update), types_(std::move(types)) {}

private:
    void updateNode(CursorNode& node, double time) override;
    void nodeAdded(CursorNode& node) override { node.cursor->invalidated = true; }
    void nodeRemoved(CursorNode& node) override { useDefaultPointer(*node.entity); }

    const ToolTip* toolTipAt(Point stagePoint) const;
    void showLabel(const std::string& text) const;
    void showType(Entity& input, const ToolTipData& type);
    void artLoaded(Ref<Clip> art, const Ref<Entity>& input, const ToolTipData& type);
    void useClip(Entity& input, Clip& art, const ToolTipData& type);
    void useFrames(Entity& input, const SpriteSheet::Frames& frames, Point hotSpot);
    void useDefaultPointer(Entity& input);

    ToolTipTable types_;
    Nodes<CursorToolTipNode> targets_{this};
    Nodes<CursorLabelNode> labels_{this};
};

} // namespace game
