#pragma once
#include "engine/ShellApi.h"
#include "engine/group/OwningGroup.h"
#include "game/abilities/SpecialAbilityControl.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

class IHud;

struct SpecialAbilityNode : Node {
    Slot<SpecialAbilityControl> specialControl;
    Slot<OwningGroup> owning;
};

// Turns records into running abilities: it creates, activates, updates and removes them, also while a group is paused.
class SpecialAbilityControlSystem : public ListIteratingSystem<SpecialAbilityNode>, public NeedsShellApi {
public:
    SpecialAbilityControlSystem() : ListIteratingSystem(SystemPriorities::update) {}

private:
    void updateNode(SpecialAbilityNode&, double time) override;
    void applyChange(SpecialAbilityNode&, SpecialAbilityData&, bool triggered);
    void createInstance(SpecialAbilityNode&, SpecialAbilityData&);
    void removeInstance(SpecialAbilityNode&, SpecialAbilityData&);
    void reportTriggers(SpecialAbilityData&, double time);
    // Returns the HUD if it is to show its action button for this ability.
    IHud* actionButtonFor(const SpecialAbilityNode&, const SpecialAbilityData&) const;
    bool isPlayer(const SpecialAbilityNode& node) const { return node.entity == shellApi->player.get(); }
};

} // namespace game
