#pragma once
#include "engine/ShellApi.h"
#include "game/ui/popup/Popup.h"

namespace game {

// The picture that ends an island's story: await(open<EndPopup>()->removed).
class EndPopup : public Popup {
public:
    explicit EndPopup(Container* container = nullptr)
        : Popup({.art = "popups/endScene/endScene", .darken = 0.75, .layout = CENTER, .slide = true}, container) {}

private:
    void build() override {
        clip("prize").stop(shellApi->island);
        button("btnClose", {this, [this] { close(); }});
    }
};

} // namespace game
