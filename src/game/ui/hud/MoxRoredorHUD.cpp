/*
 * Swaps in its own set of menu buttons for the general HUD and changes what several of them do.
 * Settings and the report card share one panel: a click closes a panel that is open, and opens the
 * button's own only when there was none to close. The local map comes up as a full-screen popup,
 * while the trip to the global map has to be confirmed first.
 */
#include "game/ui/hud/MoxRoredorHUD.h"

#include "engine/ShellApi.h"
#include "game/managers/LanguageManager.h"
#include "game/scene/Scene.h"
#include "game/ui/costumizer/Costumizer.h"
#include "game/ui/costumizer/CostumizerDelegate.h"
#include "game/ui/hud/LocalMap.h"
#include "game/ui/hud/ReportCard.h"
#include "game/ui/inventory/MoxRoredorInventory.h"
#include "game/ui/settings/QVSettingsPopup.h"
#include "platform/data/classes.h"

namespace game {

void describe(ClassOf<MoxRoredorHUD>& c) { c.named("game.ui.hud.MoxRoredorHUD").kind(Kind::View); }

void MoxRoredorHUD::createMenuButtons() {
    using Self = MoxRoredorHUD;
    createHudButton({SETTINGS, "settingsBtn"}, {this, &Self::onSettingsClick});
    createHudButton({GLOBAL_MAP, "globalMapBtn"}, {this, &Self::onGlobalMapClick});
    createHudButton({.name = STAR, .clip = "reportBtn", .index = 1, .slot = 4}, {this, &Self::onStarClick});
    createHudButton({.name = MAP, .clip = "mapBtn", .index = 2, .slot = 3}, {this, &Self::onMapClick});
    // Index and slot add up to 5 for the four indexed buttons, so adding one between them means
    // renumbering its neighbours.
    createHudButton({.name = COSTUMIZER, .clip = "costumizerBtn", .index = 3, .slot = 2},
                    {this, &Self::onCostumizerClick});
    createHudButton({.name = INVENTORY, .clip = "inventoryBtn", .index = 4, .slot = 1, .bitmap = false},
                    {this, &Self::onInventoryClick});
}

void MoxRoredorHUD::setupBottomRow() { art("bottomRow.actionButton")->setVisible(false); }

Ref<Inventory> MoxRoredorHUD::createInventory() const { return make<MoxRoredorInventory>(); }

Ref<Popup> MoxRoredorHUD::createSettingsPopup() const { return make<QVSettingsPopup>(); }

void MoxRoredorHUD::onCostumizerClick() {
    playOpenSatchelSound();
    // The current scene serves as the delegate if it implements that interface. For other scenes
    // the cast gives null.
    openCostumizer({.delegate = dynamic_cast<CostumizerDelegate*>(shellApi->currentScene().get())});
}

void MoxRoredorHUD::onMapClick() { initFullScreenPopup(make<LocalMap>()); }

void MoxRoredorHUD::onSettingsClick(Entity& button) {
    if (!closePanel()) openPanel(createSettingsPopup(), button);
}

void MoxRoredorHUD::onStarClick(Entity& button) {
    if (!closePanel()) openPanel(make<ReportCard>(), button, container);
}

void MoxRoredorHUD::onGlobalMapClick() {
    createHudDialogBox(
        {.buttons = 1,
         .text = shellApi->languageManager()->get("shared.hud.globalMap", "Are you sure you want to go to the Map"),
         .onConfirm = {this, &MoxRoredorHUD::goToWorldMap},
         .withClose = true});
}

// The scene is fixed here by its class path, whereas the general HUD takes its map from the
// island's game data.
void MoxRoredorHUD::goToWorldMap() { shellApi->loadScene("game.scenes.map.map.Map"); }

} // namespace game
