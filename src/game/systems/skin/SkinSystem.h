#pragma once
// Makes the values of skin parts visible. A part goes through these stages:
//
//     value set -> part file loading -> art loading -> art and metadata swapped in -> `loaded`
//
// The old part stays until the new one is complete. A new value drops the files of earlier ones. If a file is missing,
// the part that is shown stays. If none is shown yet, or the saved part itself is missing, a substitute is worn, and
// the saved look is left as it is.
//
// On phones and tablets parts are rasterised for the size at which the character stands in its scene.

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Parent.h"
#include "game/components/rig/Rig.h"
#include "game/components/skin/MetaPart.h"
#include "game/components/skin/Skin.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct SkinNode : Node {
    Slot<Skin> skin;
    Slot<MetaPart> metaPart;
    Slot<SkinPart> skinPart;
    Slot<Parent> parent;
    Maybe<Display> display;
};

class SkinSystem : public ListIteratingSystem<SkinNode>, public NeedsShellApi {
public:
    SkinSystem() : ListIteratingSystem(SystemPriorities::preRender) {}

    bool ignoreCameraScale = false;         // Leaves the camera's zoom out of the resolution of rasterised parts.
    Signal<const std::string&> errorSignal; // Reports each art file that failed to load.

    void update(double time) override;

private:
    void updateNode(SkinNode&, double time) override;
    void nodeRemoved(SkinNode&) override;
    void applyAspect(SkinNode&);
    void request(Entity& part);
    void loadFile(const std::string& path, ShellApi::FileCallback loaded);
    void onDataLoaded(const Xml& file, const Ref<Entity>& part, uint32_t request);
    void loadArt(Entity& part);
    void onAssetLoaded(const Ref<Clip>& clip, const Ref<Entity>& part, uint32_t request, const std::string& path);
    void fallBack(Entity& part);
    void swapArt(SkinNode&);
    void rasterise(SkinNode&, bool animated);
    void sharpen(SkinNode&);
    static void complete(Entity& part);

    // --- In this frame.
    int rastersLeft_ = 0;
    const Entity* measured_ = nullptr; // The character that is shown at this scale.
    double shownScale_ = 1;
};

} // namespace game
