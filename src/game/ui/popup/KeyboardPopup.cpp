/*
 * Lays out a keyboard from rows of key data and sends each pressed key's value through `keyInput`.
 * build() requests one piece of art per key, and each key is placed when its own art arrives, from
 * the row and column stored in its data. Keys therefore need no particular loading order.
 */
#include "game/ui/popup/KeyboardPopup.h"

#include "engine/ShellApi.h"
#include "game/components/ui/Button.h"
#include "platform/display/TextField.h"
#include "platform/files/Content.h"

namespace game {

KeyboardPopup::KeyboardPopup(Container* container) : Popup({.art = "ui/keyboard/keyboard"}, container) {}

void KeyboardPopup::build() {
    fitToDimensions(screen);
    std::vector<KeyboardCreator::KeyRow> rows = KeyboardCreator::getLayout(keyboardType);
    for (int row = 0; row < std::ssize(rows); ++row) {
        const int length = static_cast<int>(rows[row].size());
        for (int column = 0; column < length; ++column) {
            ButtonData& key = rows[row][column];
            // Set before the key goes into the callback, which computes the position from them.
            key.row = row;
            key.column = column;
            loadFile("key", {this, &KeyboardPopup::onKeyAssetLoaded, key, length});
        }
    }
    createCloseButton(screen->child<Clip>("content.closeButton.button"));
}

// Every key takes one cell, whatever its unit size; a long label shrinks to fit.
void KeyboardPopup::onKeyAssetLoaded(Ref<Clip> art, const ButtonData& key, int rowLength) {
    const Ref<Clip> face = art ? art->child<Clip>("content") : nullptr;
    // A key without art leaves a gap, since no other key's position depends on it.
    if (!face) return;
    const Point size = art->size();
    const double gap = size.x * bufferRatio;
    // Centres the row on x = 0. With keys 50 wide, a gap of 5 and 10 keys, the first lies at (50 -
    // 550) / 2 = -250 and the last at 245.
    const double first = std::trunc((size.x - (size.x + gap) * rowLength) / 2);
    const Point position{std::trunc(first + (size.x + gap) * key.column),
                         std::trunc(startY + (size.y + gap) * key.row + size.y / 2)};
    const Ref<Entity> entity = ButtonCreator::createButtonEntity(
        face, this, {this, &KeyboardPopup::onKeyClicked},
        {.container = screen->child<Container>("content.keyContainer"), .position = position});
    entity->get<Button>()->value = key.value;

    const Ref<Container> holder = face->child<Container>("labelContainer");
    const Ref<TextField> label = ButtonCreator::addLabel(holder ? holder : Ref<Container>(face), key.labelText,
                                                         textFormat, ButtonCreator::ORIENT_CENTERED);
    // A label 100 wide on a key 50 wide gets the scale 43 / 100 = 0.43. Its offset shrinks alike,
    // which keeps it centred.
    const double shrink = std::min(1.0, size.x * 0.86 / label->width());
    label->setScale(shrink);
    label->setPosition(label->position() * shrink);
}

void KeyboardPopup::onKeyClicked(Entity& key) { keyInput.dispatch(key.get<Button>()->value); }

// Runs on each close(), even one that only hides the keyboard, but not on a direct remove().
void KeyboardPopup::closing() { shellApi->triggerEvent(CLOSED_KEYBOARD); }

void KeyboardPopup::destroy() {
    keyInput.removeAll();
    Popup::destroy();
}

} // namespace game
