/*
 * Turns the display tree into a draw list scaled to the target's pixels and has the painter paint
 * it. It also tracks the focused text field, and holds the two DisplayObject methods that need the
 * complete Stage class: finding the stage and locating the pointer.
 */
#include "platform/display/Stage.h"

#include "platform/display/TextField.h"
#include "platform/paint/RetainedFrame.h"
#include "platform/paint/bands.h"
#include "platform/paint/blend.h"

namespace platform {

Stage::Stage(double width, double height)
    : screenSize{width, height}, windowSize{width, height}, width_(width), height_(height) {}

void Stage::setSize(double width, double height) {
    width_ = width;
    height_ = height;
}

Ref<TextField> Stage::focus() const { return focus_.get(); }

void Stage::setFocus(TextField* field) {
    const Ref<TextField> before = focus();
    if (field == before) return;
    // Changes before the two calls below, so code that they run already sees the new focus.
    focus_ = field;
    if (before) before->setFocused(false);
    if (field) field->setFocused(true);
}

Matrix Stage::design() const { return numChildren() ? childAt(0)->matrix() : Matrix{}; }

void Stage::buildDrawList(const Pixels& target) {
    // A stage 800 wide on a target of 1600 pixels gives a scale of 2; if the design matrix scales
    // by 1.5, the list's scale is 3.
    const Matrix scale = Matrix::scaled(target.width / width_, target.height / height_);
    list_.commands.clear();
    list_.scale = scale.a * design().a;
    render(list_, scale, {});
}

int64_t Stage::paint(RetainedFrame& frame) {
    buildDrawList(frame.pixels());
    return painter_.paint(list_, frame, quality);
}

void Stage::paint(Pixels& onto) {
    buildDrawList(onto);
    inBands(onto.width, onto.height,
            [&](int top, int bottom) { fillRow(onto.row(top), (bottom - top) * onto.width, 0xFF000000); });
    painter_.paint(list_, onto, quality);
}

Ref<Stage> DisplayObject::stage() const {
    const DisplayObject* top = this;
    while (top->parent_) top = top->parent_;
    // Comparing the exact class is cheaper than a dynamic_cast, and this is called often.
    return &top->exactClass() == &classOf<Stage> ? static_cast<Stage*>(const_cast<DisplayObject*>(top)) : nullptr;
}

Point DisplayObject::pointer() const {
    constexpr Point noPointer{5, 5}; // The sentinel, in design units, that tells the game there is no pointer.
    const Stage* stage = this->stage();
    if (!stage) return noPointer;
    if (!stage->pointerPosition()) {
        const Matrix design = stage->design();
        // In design space the sentinel is returned as it is, since converting it to the stage and
        // back could round it off exactly 5.
        return toStage() == design ? noPointer : fromStage(design.apply(noPointer));
    }
    const Point position = fromStage(*stage->pointerPosition());
    // A real pointer at exactly (5, 5) is shifted by 0.001, so that it is not taken for the
    // sentinel.
    return position == noPointer ? Point{5, 5.001} : position;
}

} // namespace platform
