#include "platform/display/Stage.h"

#include "platform/display/TextField.h"
#include "platform/paint/bands.h"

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
    focus_ = field;
    if (before) before->setFocused(false);
    if (field) field->setFocused(true);
}

Matrix Stage::design() const { return numChildren() ? childAt(0)->matrix() : Matrix{}; }

void Stage::paint(Pixels& onto) {
    const Matrix scale = Matrix::scaled(onto.width / width_, onto.height / height_);
    list_.commands.clear();
    list_.scale = scale.a * design().a;
    show(list_, scale, {});
    inBands(onto.width, onto.height,
            [&](int top, int bottom) { std::fill(onto.row(top), onto.row(bottom), 0xFF000000); });
    painter_.paint(list_, onto, quality);
}

Ref<Stage> DisplayObject::stage() const {
    const DisplayObject* top = this;
    while (top->parent_) top = top->parent_;
    // The root's exact class says it: this is asked often.
    return &top->exactClass() == &classOf<Stage> ? static_cast<Stage*>(const_cast<DisplayObject*>(top)) : nullptr;
}

Point DisplayObject::pointer() const {
    constexpr Point nowhere{5, 5}; // in design units; exactly this tells the game that there is no pointer
    const Stage* stage = this->stage();
    if (!stage) return nowhere;
    if (!stage->pointerPlace()) {
        const Matrix design = stage->design();
        return toStage() == design ? nowhere : fromStage(design.apply(nowhere));
    }
    const Point place = fromStage(*stage->pointerPlace());
    return place == nowhere ? Point{5, 5.001} : place;
}

} // namespace platform
