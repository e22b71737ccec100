#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/group/OwningGroup.h"
#include "game/components/character/RigCharacter.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

class Skin;

struct CharacterUpdateNode : Node {
    Slot<RigCharacter> character;
    Slot<Display> display;
    Slot<Spatial> spatial;
    Slot<OwningGroup> owningGroup;
    Slot<Id> id;
};

// Builds each character once its variant has loaded, applies the records that events select, and reports when a look
// has loaded. It also serves sleeping and paused characters.
class CharacterUpdateSystem : public ListIteratingSystem<CharacterUpdateNode>, public NeedsShellApi {
public:
    CharacterUpdateSystem() : ListIteratingSystem(SystemPriorities::update) {}

private:
    void updateNode(CharacterUpdateNode&, double time) override;
    // Returns false while the variant is still loading.
    bool build(CharacterUpdateNode&);
    static bool isReady(const CharacterUpdateNode&);
    static void finishLoad(CharacterUpdateNode&);
};

} // namespace game
