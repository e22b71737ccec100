#pragma once
#include "game/ui/hud/Hud.h"

namespace game {

// This edition's HUD: settings, world map, report card, local map, costumizer and inventory. It has no action button.
class MoxRoredorHUD : public Hud {
public:
    static constexpr char STAR[] = "Star", GLOBAL_MAP[] = "Global Map";
    using Hud::Hud;

protected:
    void createMenuButtons() override;
    void setupBottomRow() override;
    Ref<Inventory> createInventory() const override;
    Ref<Popup> createSettingsPopup() const override;
    void onCostumizerClick() override;
    void onMapClick() override;
    void onSettingsClick(Entity& button) override;

private:
    void onGlobalMapClick();
    void goToWorldMap();
    void onStarClick(Entity& button);
};

void describe(ClassOf<MoxRoredorHUD>&);

} // namespace game
