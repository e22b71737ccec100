#pragma once
// A drag-and-drop puzzle made from the children of one container. Clips whose names begin with "drag" are pieces and
// those that begin with "drop" are targets: "drop1$3" accepts "drag1" and "drag3". A piece with several frames is a
// stack, which hands out copies. All entities belong to the parent group.
//
//     const auto puzzle = addChildGroup(make<DragDropGroup>(content));
//     puzzle->configDragAndDrops({.dragName = "cl", .dropName = "box"});
//     puzzle->setUpDragAndDrops({this, &Laundry::placed});

#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/dragdrop/Capacity.h"
#include "game/dragdrop/Drag.h"
#include "game/dragdrop/Drop.h"
#include "game/dragdrop/ValidIds.h"
#include "game/util/ScopedLock.h"
#include "vessa/Nodes.h"

namespace game {

struct DropNode : Node {
    Slot<Drop> drop;
    Slot<Capacity> capacity;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Slot<Children> children;
    Maybe<Edge> edge;
    Maybe<ValidIds> validIds;
};

struct DragNode : Node {
    Slot<Drag> drag;
};

struct DragDropSettings {
    std::string dragName = "drag", dropName = "drop"; // The prefixes of the clips' names.
    bool dragsAtOrigin = true;    // If false, pieces are scattered over the screen and stay where they are released.
    bool dropsRefundable = false; // Whether pieces can be taken back out of a target.
    int drags = 1;                // The least number of items in a stack; 0 makes all stacks unlimited.
    int drops = 1;                // The least number of items that a target holds.
    int mistakes = 0;             // `failed` fires at that many refused pieces; 0 for never.
};

class DragDropGroup : public Group {
public:
    static constexpr const char* GROUP_ID = "dragDropGroup";
    // Receives the piece, the target and whether the piece was placed. A piece that came back is its own target.
    using PlacedCallback = Callback<Entity&, Entity&, bool>;

    explicit DragDropGroup(Container* container);
    void added() override;
    void destroy() override;

    // --- Setting up. The group must have been added to its parent.
    void configDragAndDrops(DragDropSettings newSettings) { settings = std::move(newSettings); }
    // Makes the pieces and targets from the container's children.
    void setUpDragAndDrops(PlacedCallback onPlaced = {});
    // These make one target or piece from a clip, and list it.
    Ref<Entity> setUpDrop(Group* group, DisplayObject* clip, Container* parent);
    Ref<Entity> setUpDrag(Group* group, DisplayObject* clip, Container* parent);

    struct DragOptions {
        bool atOrigin = true; // Whether it returns to its current position.
        std::string id = {};
        double capacity = 1;
        DisplayObject* asset = nullptr; // The default is the entity's own display object.
    };
    // These turn any entity with a display into a piece or a target, without listing it.
    void addDragToEntity(const Ref<Entity>& entity) { addDragToEntity(entity, {}); }
    void addDragToEntity(const Ref<Entity>& entity, const DragOptions& options);
    void addDropToEntity(const Ref<Entity>& entity, const std::vector<std::string>& ids = {}, bool refundable = true,
                         double capacity = 1);

    // --- Playing
    // Fires when a piece has come to rest after a release over a target, or after a reset.
    Signal<Entity&, Entity&, bool> placedEntity;
    // Fires when a piece has come back after a release over no target.
    Signal<Entity&> invalidDrop;
    // Fires when the player has made the last mistake. All pieces are locked by then, and resetDrops() clears the
    // board.
    Signal<> failed;
    void forgetMistakes() { mistakes_ = 0; }

    [[nodiscard]] bool allDropsSatisfied() const;
    void lockDrags(bool lock = true);
    // These send the placed pieces back, one after another for each target.
    void resetDrops();
    void resetDrop(const Ref<Entity>& drop);
    // Sends a piece back. `overDrop` selects `placedEntity` instead of `invalidDrop` for the report.
    void returnToOrigin(const Ref<Entity>& drag, bool overDrop, bool instant = false);
    // Puts a piece on a target at once and reports it, as when restoring an earlier visit. A reset leaves it there.
    void setDragToDrop(const Ref<Entity>& drag, const Ref<Entity>& drop);

    Ref<Container> container;
    Ref<Entity> baseContainer; // The container's entity, which setting up makes unless there is one.
    DragDropSettings settings;
    std::vector<Ref<Entity>> dragList, dropList;
    bool dispatchForInvalidDrops = false; // Reports releases over no target through `placedEntity` too.
    int index = -1;                       // If 0 or more, only pieces whose id contains this number are accepted.
    bool dragging = false;                // Whether a piece is held or on its way.

private:
    void makeDraggable(const Ref<Entity>& entity);
    void dragEntity(Entity& drag);
    void pickUp(Ref<Entity> drag);
    Ref<Entity> duplicateDragEntity(const Ref<Entity>& stack);
    void grabEntity(Entity& drop);
    void dropEntity(Entity& drag);
    void place(const Ref<Entity>& drag, const Ref<Entity>& drop);
    void glide(const Ref<Entity>& drag, Point to, const Ref<Entity>& target, bool overDrop);
    void droppedEntity(Ref<Entity> drag, Ref<Entity> target, bool overDrop);
    void dragRemoved(DragNode& node);
    void glided(const Ref<Entity>& drag);
    void fail();

    Weak<Group> owner_;
    Nodes<DragNode> drags_;
    Ref<Entity> held_;                 // The piece that the player picked up, until it comes to rest.
    std::vector<Ref<Entity>> gliding_; // The pieces on their way, during which input is locked.
    ScopedLock glideLock_;             // A story may hold another lock meanwhile.
    int mistakes_ = 0;
};

} // namespace game
