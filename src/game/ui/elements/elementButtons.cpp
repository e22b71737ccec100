/*
 * Creates element buttons, either from art at hand or empty, to be filled when their file has
 * loaded. For buttons with faces, createElement() connects the handlers and adds the button to its
 * group; createButtonInteraction() then supplies the display object and starts listening. The load
 * functions may return between these two steps, so a caller must expect displayObject to be null
 * until the art is there. createBasicButton() does its own wiring, as it has no faces to switch.
 */
#include "game/ui/elements/elementButtons.h"

#include "engine/ShellApi.h"
#include "engine/group/Group.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"
#include "platform/files/places.h"

namespace game::ButtonCreator {

namespace {

// Gives a button its art, and lets its faces follow the pointer.
void createButtonInteraction(StandardButton& button, Clip* art, const ButtonSpec& spec) {
    // The display object comes first, because listen() asserts it and setPosition() and setState()
    // need it to have a visible effect.
    button.displayObject = art ? Ref<Clip>(art) : make<Clip>(); // Missing art is tolerated.
    button.displayObject->setPointerChildren(false);
    if (spec.container) spec.container->add(button.displayObject);
    if (spec.position) button.setPosition(spec.position->x, spec.position->y);
    for (const InputKind kind : spec.interactions)
        if (kind != InputKind::ReleaseOutside) button.listen(kind); // Only button entities have a use for that one.
    // Takes a MultiStateButton out of "init" and shows its first face.
    button.setState(StandardButton::UP);
}

// The button's own handlers come first, so that its owner's see the new state.
template <class B> Ref<B> createElement(Group* group) {
    const Ref<B> button = make<B>();
    // The handlers are virtual, so connecting them through the base class still calls the
    // overrides of B.
    StandardButton* faces = button;
    faces->up.add(faces, &StandardButton::upHandler);
    faces->down.add(faces, &StandardButton::downHandler);
    faces->over.add(faces, &StandardButton::overHandler);
    faces->out.add(faces, &StandardButton::outHandler);
    if (group) group->addElement(button);
    return button;
}

// A mouse's cursor finds out from an entity that the button can be clicked.
void showInCursor(const StandardButton& button, Group* group) {
    ToolTipCreator::addUIRollover(EntityUtils::createDisplayEntity(group, button.displayObject));
}

template <class B> Ref<B> createElementFrom(Clip* art, Group* group, ElementHandler onClick, const ButtonSpec& spec) {
    const Ref<B> button = createElement<B>(group);
    createButtonInteraction(*button, art, spec);
    // Only a button that does something on a click gets the cursor's entity. The check has to come
    // before onClick is moved away.
    if (onClick && group) showInCursor(*button, group);
    if (onClick) button->click.add(std::move(onClick));
    return button;
}

void loadElementArt(StandardButton* button, const std::string& path, Group* group, ButtonSpec spec,
                    Callback<> onLoaded) {
    const auto attach = [](Ref<Clip> art, const Ref<StandardButton>& button, const ButtonSpec& spec,
                           const Callback<>& onLoaded) {
        // If the art is missing, the button stays without a display object, but onLoaded is still
        // called.
        if (art) {
            // A child named "content" is preferred to the whole file as the button's clip.
            const Ref<Clip> content = art->child<Clip>("content");
            createButtonInteraction(*button, content ? content : art, spec);
        }
        if (onLoaded) onLoaded();
    };
    // A group is required here, unlike for buttons made from art at hand, because its shellApi
    // loads the file.
    group->shellApi->loadFile(group->shellApi->assetPrefix() + artFile(path),
                              {button, attach, Ref<StandardButton>(button), std::move(spec), std::move(onLoaded)});
}

} // namespace

Ref<BasicButton> createBasicButton(Container* art, Group* group, ElementHandler onInput,
                                   const InteractionCreator::InputKinds& interactions) {
    const auto button = make<BasicButton>();
    button->displayObject = art ? Ref<Container>(art) : make<Container>();
    // The kinds must be among the five that have a signal, as none is filtered out here.
    for (const InputKind kind : interactions) button->listen(kind);
    if (group) group->addElement(button);
    // The handler is attached to the first kind only: {Down, Up} calls it on Down. With no kinds
    // it is not attached at all.
    if (onInput && !interactions.empty()) button->signalFor(interactions.front()).add(std::move(onInput));
    return button;
}

Ref<StandardButton> createStandardButton(Clip* art, Group* group, ElementHandler onClick, const ButtonSpec& spec) {
    return createElementFrom<StandardButton>(art, group, std::move(onClick), spec);
}

Ref<MultiStateButton> createMultiStateButton(Clip* art, Group* group, ElementHandler onClick, const ButtonSpec& spec) {
    return createElementFrom<MultiStateButton>(art, group, std::move(onClick), spec);
}

Ref<MultiStateToggleButton> createMultiStateToggleButton(Clip* art, Group* group, ElementHandler onClick,
                                                         const ButtonSpec& spec) {
    return createElementFrom<MultiStateToggleButton>(art, group, std::move(onClick), spec);
}

Ref<StandardButton> loadStandardButton(const std::string& path, Group* group, ElementHandler onRelease, ButtonSpec spec,
                                       Callback<> onLoaded) {
    const Ref<StandardButton> button = createElement<StandardButton>(group);
    // Read before the spec is moved away. The handler goes to one signal only, Up if the button
    // listens for it and Click otherwise, so a release doesn't call it twice.
    const bool hasUp = std::ranges::count(spec.interactions, InputKind::Up) > 0;
    if (onRelease) (hasUp ? button->up : button->click).add(std::move(onRelease));
    loadElementArt(button, path, group, std::move(spec), std::move(onLoaded));
    return button;
}

Ref<MultiStateButton> loadMultiStateButton(const std::string& path, Group* group, ElementHandler onClick,
                                           ButtonSpec spec) {
    const Ref<MultiStateButton> button = createElement<MultiStateButton>(group);
    // Added after the button's own handlers and before loading starts, so it is in place when the
    // art begins to listen.
    if (onClick) button->click.add(std::move(onClick));
    loadElementArt(button, path, group, std::move(spec), {});
    return button;
}

} // namespace game::ButtonCreator
