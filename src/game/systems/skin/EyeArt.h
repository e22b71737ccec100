#pragma once
#include "game/components/skin/Eyes.h"

namespace game {

// The clips inside the art of an eyes part, and how they are placed.
struct EyeArt {
    struct EyeBall {
        Ref<DisplayObject> eyeball, pupil;
        Point pupilCenter;
        double pupilRange = 0;

        // The angle is in radians, from the front towards the top. The distance is a fraction of the range.
        void placePupil(double angle, double distance) const;
    };

    // Returns null if one of the clips is missing.
    [[nodiscard]] static std::shared_ptr<EyeArt> find(const Container& partArt);

    // Returns the lid percentage at which the lids rest on the top of the pupils.
    [[nodiscard]] double lidPercentAtPupils() const;
    // Shows the frames and the lid height that the component asks for.
    void draw(const Eyes& eyes) const;

    std::array<EyeBall, 2> eyeBalls;
    Ref<Clip> lids, lidFill, lidFillLine, lidLine, lashes;
};

} // namespace game
