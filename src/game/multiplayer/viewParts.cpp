/*
 * Builds and toggles the pieces that the overlay views share. createTint leaves its tint hidden,
 * so a view has to make it visible itself when it opens.
 */
#include "game/multiplayer/viewParts.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/util/ScreenEffects.h"
#include "game/components/ui/Button.h"
#include "game/components/ui/ToolTip.h"
#include "game/ui/UIView.h"
#include "game/util/EntityUtils.h"

#include <utility>

namespace game::viewParts {

Ref<Entity> createTint(UIView& view, Callback<Entity&> onTap) {
    constexpr double opacity = 0.4;
    const Ref<Container> box = ScreenEffects::createBox(view.shellApi->viewportWidth, view.shellApi->viewportHeight);
    // Index 0 puts the box behind the children that the container already has.
    view.container->addAt(box, 0);
    const Ref<Entity> tint = EntityUtils::createSpatialEntity(&view, box);
    // The component and the box both get 0.4, so the two agree from the start.
    box->setAlpha(tint->get<Display>()->alpha = opacity);
    InteractionCreator::addToEntity(tint, {InputKind::Click})->click.add(std::move(onTap));
    EntityUtils::visible(tint, false, true);
    return tint;
}

void showButton(const Ref<Entity>& button, bool show) {
    EntityUtils::visible(button, show, true);
    Button& state = *button->get<Button>();
    state.setState(Button::UP); // It may have been hidden under the pointer.
    state.active = show;
    // getOrAdd keeps a second show in a row from adding the component twice.
    if (show) button->getOrAdd<ToolTipActive>();
    else button->remove<ToolTipActive>();
}

} // namespace game::viewParts
