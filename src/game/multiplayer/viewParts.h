#pragma once
// What the chat and emote views have in common.

#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "vessa/Entity.h"

namespace game {

class UIView;

namespace viewParts {

// Creates a hidden tint that dims the scene, at the back of the view's container. It takes every tap that reaches it.
Ref<Entity> createTint(UIView& view, Callback<Entity&> onTap);

// Shows a button, or hides it and its tooltip. This takes effect at once, even in a group that is about to be paused.
void showButton(const Ref<Entity>& button, bool show);

} // namespace viewParts
} // namespace game
