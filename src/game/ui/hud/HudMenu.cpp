// The general HUD's menu, and what its buttons do.
#include "engine/ShellApi.h"
#include "engine/managers/ScreenManager.h"
#include "engine/managers/SoundManager.h"
#include "game/components/ui/Button.h"
#include "game/data/game/GameData.h"
#include "game/data/profile/ProfileData.h"
#include "game/items/ItemGroup.h"
#include "game/managers/IIslandManager.h"
#include "game/managers/LanguageManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/inventory/Inventory.h"
#include "game/ui/settings/SettingsPopup.h"
#include "game/util/AudioUtils.h"

namespace game {

void Hud::createMenuButtons() {
    createHudButton({SETTINGS, "settingsBtn"}, {this, &Hud::onSettingsClick});
    createHudButton({AUDIO, "audioBtn"}, {this, &Hud::onAudioClicked});
    createHudButton({.name = HOME, .clip = "homeBtn", .index = 1}, {this, &Hud::onHomeClick});
    createHudButton({.name = FRIENDS, .clip = "friendsBtn", .index = 2, .slot = 5}, {this, &Hud::goToFriends});
    createHudButton({.name = MAP, .clip = "mapBtn", .index = 3, .slot = 3}, {this, &Hud::onMapClick});
    createHudButton({.name = COSTUMIZER, .clip = "costumizerBtn", .index = 4, .slot = 2},
                    {this, &Hud::onCostumizerClick});
    createHudButton({.name = INVENTORY, .clip = "inventoryBtn", .index = 5, .slot = 1, .bitmap = false},
                    {this, &Hud::onInventoryClick});
    updateAudioBtn();
}

// A double tap opens the menu and leaves it open. One on the close button of a popup, which lies above this button,
// leaves it closed. And opening would stop a card in the middle of its flight, on top of the menu.
void Hud::onHudBtnClick() {
    if (shellApi->screenManager()->stage()->press().repeats()) return;
    const Ref<ItemGroup> items = getGroup<ItemGroup>(ItemGroup::GROUP_ID);
    if (isHudOpen_ || !items || !items->cardInTransition()) openHud(!isHudOpen_);
}

void Hud::onBGClicked() {
    playCancel();
    openHud(false);
}

// --- Inventory, costumizer and settings

Ref<Inventory> Hud::createInventory() const { return make<Inventory>(); }

Ref<Popup> Hud::createSettingsPopup() const { return make<SettingsPopup>(); }

void Hud::playOpenSatchelSound() { AudioUtils::play(this, Inventory::OPEN_SATCHEL_AUDIO); }

void Hud::onInventoryClick() { openInventory(); }

void Hud::onCostumizerClick() {
    playOpenSatchelSound();
    openCostumizer();
}

void Hud::onSettingsClick(Entity& button) {
    if (closePanel()) return track("SettingsClosed");
    track("SettingsOpened");
    openPanel(createSettingsPopup(), button);
}

// --- Leaving the scene

void Hud::onHomeClick() {
    playClick();
    track("HomeOpened");
    const std::string question =
        shellApi->languageManager()->get("shared.hud.home", "Are you sure you want to go Home?");
    createHudDialogBox({.buttons = 1, .text = "\r" + question, .onConfirm = {this, &Hud::goToHome}, .withClose = true});
}

void Hud::onMapClick() {
    track("MapOpened");
    const std::string question =
        shellApi->languageManager()->get("shared.hud.map", "Are you sure you want to go to the Map?");
    createHudDialogBox(
        {.buttons = 1, .text = "\r" + question, .onConfirm = {this, &Hud::goToTravelMap}, .withClose = true});
}

void Hud::goToHome() { shellApi->loadScene(shellApi->islandManager()->gameData()->homeClass); }

void Hud::goToTravelMap() { shellApi->loadScene(shellApi->islandManager()->gameData()->mapClass); }

// --- The sound button, which is selected while the game is silent

void Hud::onAudioClicked(Entity& entity) {
    Button& button = *entity.get<Button>();
    button.toggleSelected();
    shellApi->getManager<SoundManager>()->muteMixer(button.isSelected());
    track(button.isSelected() ? "SoundMuted" : "SoundUnmuted");
    playClick();
}

void Hud::updateAudioBtn() {
    const Ref<Entity> button = menuButton(AUDIO);
    if (!button) return;
    const ProfileData& profile = *shellApi->currentProfile();
    button->get<Button>()->setSelected(profile.musicVolume + profile.effectsVolume == 0 || Sound::masterVolume() == 0);
}

} // namespace game
