/*
 * Shows a single picture, named either in the constructor or by parameters, and leaves loading,
 * opening and closing to Popup.
 */
#include "game/ui/popup/OneShotPopup.h"

#include "engine/managers/LayoutManager.h"
#include "engine/util/DisplayUtils.h"
#include "game/ui/dictionary/PictureDictionary.h"
#include "platform/data/classes.h"

namespace game {

static void describe(ClassOf<OneShotPopup>& c) { c.named("game.ui.popup.OneShotPopup").kind(Kind::Popup); }
void registerPopups() { registerClasses<OneShotPopup, PictureDictionary>(); }

OneShotPopup::OneShotPopup(std::string art, bool fill) : Popup({.art = std::move(art), .darken = 0.66}), fill(fill) {}

void OneShotPopup::init(Container* parent) {
    // Must come before the base init(), which starts loading the art by these two names.
    // Parameters replace what the constructor was given.
    if (data) {
        if (const Value* asset = data->find("screenAsset")) screenAsset = asset->text();
        if (const Value* prefix = data->find("groupPrefix")) groupPrefix = prefix->text();
    }
    Popup::init(parent);
}

void OneShotPopup::preparePopup() {
    // `content` was already taken when the files arrived, so it is in place before the base method
    // opens the popup.
    if (fill) DisplayUtils::fitDisplayToScreen(this, content);
    else layout->centerUI(content);
    Popup::preparePopup();
    loadCloseButton();
}

} // namespace game
