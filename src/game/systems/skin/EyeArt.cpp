/*
 * Looks up the clips of an eyes part once, and then poses them from the values of an Eyes
 * component. The lookup stops the clips and measures the pupil guides, so drawing only has to pick
 * frames, heights and rotations. Pupils are placed separately from the lids, which get their
 * height from a percentage of the eyeball's height.
 */
#include "game/systems/skin/EyeArt.h"

#include <cmath>

namespace game {

namespace {

// The lids and lashes are drawn this far below their origin.
constexpr double lidOffset = 25;

// The lids tilt with pupils that look up or down.
double lidRotation(double lidPercent) {
    constexpr double whenOpen = -11, whenClosed = 6;
    // The tilt is zero at 50 percent and grows towards both ends: 25 percent gives -11 * 25 / 50 =
    // -5.5 degrees, 75 percent gives 3.
    return (lidPercent < 50 ? whenOpen : whenClosed) * std::abs(lidPercent - 50) / 50;
}

} // namespace

void EyeArt::EyeBall::placePupil(double angle, double distance) const {
    // Subtracting makes angle 0 point to negative x and 90 degrees to negative y, which is up on
    // the stage.
    pupil->setPosition(pupilCenter - Point{std::cos(angle), std::sin(angle)} * (pupilRange * distance));
}

std::shared_ptr<EyeArt> EyeArt::find(const Container& partArt) {
    const Ref<Container> content = partArt.childAt<Container>(0);
    if (!content) return nullptr;
    auto art = std::make_shared<EyeArt>();
    for (const auto& [clip, path] : {std::pair{&art->lids, "lids"},
                                     {&art->lidFill, "lids.lidFill"},
                                     {&art->lidFillLine, "lids.lidLine"},
                                     {&art->lidLine, "lidLineStatic"},
                                     {&art->lashes, "lashes"}}) {
        *clip = content->child<Clip>(path);
        if (!*clip) return nullptr;
        (*clip)->stop();
    }
    for (size_t i = 0; i < art->eyeBalls.size(); ++i) {
        const auto child = [&](const char* name) {
            return content->child<DisplayObject>((i ? "eye2." : "eye1.") + std::string(name));
        };
        const Ref<DisplayObject> guide = child("pupilGuide");
        if (!guide || !child("eyeball") || !child("pupil")) return nullptr;
        guide->setVisible(false);
        // The hidden guide supplies the centre and the range: a width of 21 gives a range of 10.
        art->eyeBalls[i] = {child("eyeball"), child("pupil"), guide->position(), std::trunc(guide->width() / 2)};
    }
    return art;
}

double EyeArt::lidPercentAtPupils() const {
    const EyeBall& eye = eyeBalls[1];
    const double height = eye.eyeball->height();
    // The pupil's y counts from the eyeball's middle. With an eyeball 40 high and a pupil 10 high
    // at y 0, the result is (20 + 0 - 5) / 40 * 100 = 37.5.
    return (height / 2 + eye.pupil->y() - eye.pupil->height() / 2) / height * 100;
}

void EyeArt::draw(const Eyes& eyes) const {
    const bool open = eyes.lidPercent == 0, closed = eyes.lidPercent == 100;
    const auto show = [](Clip& clip, std::string_view label, bool visible) {
        clip.setVisible(visible && !label.empty());
        // A clip without a label is hidden and keeps its frame, so an empty label is never looked
        // up.
        if (clip.visible()) clip.gotoAndStop(label);
    };
    show(*lashes, eyes.lashLabel_, eyes.hasLashes);
    show(*lidLine, eyes.lidLineLabel_, !open && !(closed && eyes.isLidFollow));
    show(*lidFill, eyes.lidFillLabel_, true);
    show(*lidFillLine, eyes.lidFillLabel_, true);
    lids->setVisible(!open && !eyes.lidFillLabel_.empty());

    const DisplayObject& eyeball = *eyeBalls[0].eyeball;
    // At 0 percent the lids sit at the eyeball's y, at 100 percent one eyeball height lower, each
    // time less the offset within the art.
    const double y = eyeball.y() + eyeball.height() * eyes.lidPercent / 100 - lidOffset;
    const double rotation = eyes.pupilsFollow && !open && !closed ? lidRotation(eyes.lidPercent) : 0;
    lids->setY(y);
    lids->setRotation(rotation);
    lashes->setY(open || closed ? 0 : y);
    lashes->setRotation(rotation);
}

} // namespace game
