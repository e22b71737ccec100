#pragma once
// Factories for the buttons that are not entities:
//
//     layoutToggle_ = ButtonCreator::createMultiStateToggleButton(art, this, {this, &Inventory::switchLayout});
//
// A button joins the group's elements, if a group is given. Of the ButtonSpec only `container`, `position` and
// `interactions` apply. A handler may take the pointer event, and then the button.

#include "game/creators/ui/ButtonCreator.h"
#include "game/ui/elements/buttons.h"

namespace game::ButtonCreator {

using ElementHandler = Callback<const InputEvent&, UIElement&>;

// The handler listens for the first of the interactions.
Ref<BasicButton> createBasicButton(Container* art, Group* group = nullptr, ElementHandler onInput = {},
                                   const InteractionCreator::InputKinds& interactions = {InputKind::Click});

Ref<StandardButton> createStandardButton(Clip* art, Group* group = nullptr, ElementHandler onClick = {},
                                         const ButtonSpec& spec = {});
Ref<MultiStateButton> createMultiStateButton(Clip* art, Group* group = nullptr, ElementHandler onClick = {},
                                             const ButtonSpec& spec = {});
Ref<MultiStateToggleButton> createMultiStateToggleButton(Clip* art, Group* group = nullptr, ElementHandler onClick = {},
                                                         const ButtonSpec& spec = {});

// These load the art from the asset folder, and use its child "content" if it has one. The button is returned at once
// and has no display object until then; if the file is missing it never gets one, but `onLoaded` still runs.
Ref<StandardButton> loadStandardButton(const std::string& path, Group* group, ElementHandler onRelease = {},
                                       ButtonSpec spec = {}, Callback<> onLoaded = {});
Ref<MultiStateButton> loadMultiStateButton(const std::string& path, Group* group, ElementHandler onClick = {},
                                           ButtonSpec spec = {});

} // namespace game::ButtonCreator
