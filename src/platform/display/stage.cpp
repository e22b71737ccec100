#include "platform/display/stage.h"

#include "platform/text/field.h"

namespace platform {

Stage::Stage(double width, double height)
    : screenSize{width, height}, windowSize{width, height}, width_(width), height_(height) {}

TextField* Stage::focus() const { return focus_; }

void Stage::setFocus(TextField* field) {
    const Ref<TextField> before = focus();
    if (field == before) return;
    focus_ = field;
    if (before) before->setFocused(false);
    if (field) field->setFocused(true);
}

Stage* DisplayObject::stage() const {
    const DisplayObject* top = this;
    while (top->parent_) top = top->parent_;
    // The root's exact class says it: this is asked often.
    return &top->exactClass() == &classOf<Stage> ? static_cast<Stage*>(const_cast<DisplayObject*>(top)) : nullptr;
}

Point DisplayObject::pointer() const {
    // No pointer reads as exactly (5, 5) in the space of the picture that the stage shows, whatever its scale; a real
    // one never does.
    constexpr Point nowhere{5, 5};
    const Stage* stage = this->stage();
    if (!stage) return nowhere;
    if (!stage->pointerPlace()) {
        const DisplayObject* picture = stage->childAt(0);
        if (!picture || toStage() == picture->toStage()) return nowhere;
        return fromStage(picture->toStage(nowhere));
    }
    const Point place = fromStage(*stage->pointerPlace());
    return place == nowhere ? Point{5, 5.001} : place;
}

} // namespace platform
