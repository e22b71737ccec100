/*
 * Gives the example scenes buttons, lights, text fields and a zoom, all made from clips of the hit
 * layer. Art is looked up by path, and a path that leads nowhere is logged rather than stopping
 * the scene, so an example still runs with incomplete art.
 */
#include "game/scenes/examples/ExampleScene.h"

#include "engine/components/Camera.h"
#include "engine/components/Display.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/group/CameraGroup.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game::examples {

namespace {

// Never returns null, so callers such as setLight() can use the result unchecked.
Ref<Clip> childOrEmpty(const Container& art, std::string_view path) {
    if (const Ref<Clip> child = art.child<Clip>(path)) return child;
    warning("no clip \"{}\"", path);
    return make<Clip>();
}

} // namespace

Ref<Entity> addLabelledButton(Group& group, const Container& art, std::string_view name, std::string_view label,
                              Callback<Entity&> onClick, double labelSize) {
    const Ref<Clip> clip = childOrEmpty(art, name);
    const Ref<Entity> button = ButtonCreator::createButtonEntity(clip, &group, std::move(onClick));
    // A copy, so that size and alignment change for this label only and not for the shared
    // default.
    TextFormat format = ButtonCreator::FONT_DEFAULT;
    format.size = labelSize;
    format.align = Align::Center;
    ButtonCreator::addLabel(clip, label, format, ButtonCreator::ORIENT_CENTERED);
    return button;
}

void ExampleScene::cycleZoom() {
    double& zoom = cameraEntity()->get<Camera>()->scaleTarget;
    // From 1 to 0.5, to 2 and back to 1. A zoom of any other value goes to 0.5 first. The exact
    // comparisons work because these numbers have exact binary forms.
    zoom = zoom == 0.5 ? 2 : zoom == 2 ? 1 : 0.5;
}

Ref<Entity> ExampleScene::button(std::string_view name, std::string_view label, Callback<Entity&> onClick) {
    // labelSize is read at this moment, so a scene that wants another size must set it before it
    // makes its buttons.
    return addLabelledButton(*this, *hitContainer(), name, label, std::move(onClick), labelSize);
}

void ExampleScene::setLight(std::string_view name, bool on) { art(name)->gotoAndStop(on ? "on" : "off"); }

void ExampleScene::setText(std::string_view path, std::string_view text) {
    if (const Ref<TextField> field = hitContainer()->child<TextField>(path)) field->setText(text);
    else warning("no text field \"{}\"", path);
}

Ref<Clip> ExampleScene::art(std::string_view path) const { return childOrEmpty(*hitContainer(), path); }

Ref<Entity> ExampleScene::cameraEntity() const { return getEntityById(CameraGroup::CAMERA_ID); }

} // namespace game::examples
