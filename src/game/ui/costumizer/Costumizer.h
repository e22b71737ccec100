#pragma once
// The dress-up screen. A model stands on the left and a copy of the avatar, the player dummy, on the right. A tap on a
// part of the model puts it on the dummy, and a tap on a part of the dummy takes it off. The model is a character of
// the scene, a card's costume or a look from the closet. Nothing reaches the avatar or the profile before Accept.
//
//     hud->openCostumizer(&pirate, true);

#include "game/data/character/LookData.h"
#include "game/ui/popup/Popup.h"

namespace game {

class Closet;
class MoxResponse;
class CostumizerDelegate;
class PartTray;
class UIDrawer;

struct CostumizerOptions {
    std::optional<LookData> look = {}; // The model's. Without one, the player first picks a character on screen.
    bool ownedLook = false;            // The look is the player's, so that every part of it can be taken.
    bool skipNPCCheck = false;         // Starts with the panels even without a look.
    CostumizerDelegate* delegate = nullptr;
};

class Costumizer : public Popup {
public:
    static constexpr char GROUP_ID[] = "costumizer", COSTUMIZER_OPENED[] = "CostumizerOpened",
                          COSTUME_ACCEPT[] = "CostumeChanged";
    static constexpr double CHAR_SCALE = 1.4;

    explicit Costumizer(CostumizerOptions options = {});
    ~Costumizer() override;

    // These carry the character that was picked, the model's part that was tapped, and the tray's button.
    Signal<Entity&> onNPCSelected, onNPCPartSelected, onPartTraySelected;

    Ref<Closet> openCloset();

    void init(Container* parent = nullptr) override;
    void destroy() override;

private:
    // --- The screen
    void build() override;
    Ref<Clip> art(std::string_view path) const { return content->child<Clip>(path); }
    void tuneEngine(bool forCostumizer);
    void layOut();
    void createDrawers(bool showing);
    void createButtons();
    Thing panelButton(std::string_view path, Callback<Entity&> onClick);
    void showPanels(bool show);
    Story openWhenLoaded();
    void accept();
    void handleCloseClicked() override;

    // --- The model
    void findTargets();
    void targetNpc();
    void addSnapshot(const Ref<Entity>& character);
    void removeSnapshots();
    Story npcSelected(Ref<Entity> character);
    Story setModelLook(LookData look, bool owned);
    void closetLookClicked(const LookData& look);
    void addLookToCloset();
    void onClosetLookSaved(const MoxResponse& response);
    void onClosetFull();
    void showMessage(const std::string& text);

    // --- Parts (CostumizerParts.cpp)
    Story createPlayerDummy();
    void modelLoaded();
    Value offeredPart(std::string_view kind) const;
    void makePartSelectable(const Ref<Entity>& figure, std::string_view kind, bool selectable,
                            void (Costumizer::*onClick)(Entity&, std::string_view));
    void onNpcPartClicked(Entity& part, std::string_view kind);
    void onPlayerPartClicked(Entity& part, std::string_view kind);
    void onPartBtnClicked(Entity& slot, std::string_view kind);
    Story addPart(std::string kind, Value value);
    void removePart(std::string_view kind);
    void togglePartTray();
    void hidePartsTray();

    CostumizerOptions options_;
    LookData playerLook_;
    Character playerDummy_, model_;
    Done playerLoaded_ = Done::already(), modelLoaded_ = Done::already();
    std::vector<Weak<Entity>> targets_; // The characters that were on screen when the costumizer opened.
    std::vector<Thing> snapshots_;
    Ref<UIDrawer> topDrawer_, leftDrawer_, rightDrawer_, partsDrawer_;
    Ref<PartTray> tray_;
    Thing trayButton_;
    bool panelsSeen_ = false; // False while the first model is being picked.
};

} // namespace game
