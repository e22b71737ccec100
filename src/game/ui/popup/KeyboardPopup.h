#pragma once
// The on-screen keyboard. It reports each key's value and leaves the editing to its listener.
//
//     const auto keyboard = open<KeyboardPopup>();
//     keyboard->keyboardType = KeyboardCreator::KEYBOARD_TEXT;
//     keyboard->keyInput.add(this, &NameSign::type);

#include "game/creators/ui/KeyboardCreator.h"
#include "game/ui/popup/Popup.h"

namespace game {

class KeyboardPopup : public Popup {
public:
    static constexpr char CLOSED_KEYBOARD[] = "closed_keyboard"; // The event that is announced on closing.

    explicit KeyboardPopup(Container* container = nullptr);

    std::string keyboardType = KeyboardCreator::KEYBOARD_ALL;
    TextFormat textFormat = {.font = "CreativeBlock BB", .size = 24, .color = 0xFFFFFF};
    double bufferRatio = 0.1; // The gap between keys, as a fraction of their width.
    double startY = 0;        // The top of the first row in the key container.

    Signal<const Value&> keyInput;

    // Unlike other popups, the keyboard is only hidden by default. Its close button removes it.
    Done close(bool remove = false) { return Popup::close(remove); }
    void destroy() override;

private:
    void build() override;
    void closing() override;
    void onKeyAssetLoaded(Ref<Clip> art, const ButtonData& key, int rowLength);
    void onKeyClicked(Entity& key);
};

} // namespace game
