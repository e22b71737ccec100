#pragma once
#include "game/data/animation/Anim.h"
#include "game/data/animation/RigAnimationData.h"
#include "vessa/Entity.h"

namespace game {

// A loaded rig animation. Subclasses add behaviour such as particles and sounds. One instance serves every character
// of a rig type, so it keeps no state about any of them.
class Animation : public Object {
public:
    static constexpr std::string_view LABEL_BEGINNING = "beginning", LABEL_ENDING = "ending", LABEL_LOOP = "loop",
                                      LABEL_TRIGGER = "trigger";

    Anim id = Anim::None;
    RigAnimationData data;
    bool dataLoaded = false;

    // Stores the parsed file. Its first frame will restore the default mouth and eye state, unless it sets them.
    void init(RigAnimationData parsed);

    // Called when the animation starts on one of the character's slots.
    virtual void addComponentsTo(Entity& /*character*/) {}
    // Called when it stops being a slot's current animation.
    virtual void remove(Entity& /*character*/) {}
    virtual void reachedFrameLabel(Entity& /*character*/, std::string_view /*label*/) {}
};

} // namespace game
