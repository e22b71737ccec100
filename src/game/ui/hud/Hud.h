#pragma once
// The menu of a scene. At rest it is one button at the top right. A tap on that pauses the scene and throws the menu
// buttons out along the top row. An edition chooses its own buttons by overriding `createMenuButtons`.
//
//     if (const Ref<Hud> hud = getGroup<Hud>(Hud::GROUP_ID)) hud->whiten(1);

#include "game/ui/popup/ConfirmationDialogBox.h"
#include "game/util/IHud.h"

namespace platform {
template <class T> class ClassOf;
}

namespace game {

class Costumizer;
struct CostumizerOptions;
class Input;
class HUDIconSystem;
class Inventory;

class Hud : public UIView, public IHud {
public:
    // The names of the buttons, for getButtonById.
    static constexpr char HUD[] = "Hud", INVENTORY[] = "Inventory", COSTUMIZER[] = "Costumizer", FRIENDS[] = "Friends",
                          MAP[] = "Map", HOME[] = "Home", AUDIO[] = "Audio", SETTINGS[] = "Settings",
                          ACTION[] = "Action";

    explicit Hud(Container* container = nullptr);
    ~Hud() override;

    double darkenAlpha = 0.4;                     // Of the background behind the open menu.
    Signal<bool> openingHud;                      // Dispatched with true on opening, and with false on closing.
    Signal<const std::string&> openingHudElement; // Dispatched with the id of each full-screen popup that opens.

    // --- Opening and closing
    bool isOpen() const override { return isHudOpen_; } // True from the start of the opening to that of the closing.
    void openHud(bool open = true);   // An opening is refused while the buttons are on their way back.
    void reset(bool disable = false); // Closes the HUD at once. `disable` applies to its own button.

    // --- Appearance
    void show(bool visible = true) override;
    void movenOffScreen(bool offScreen = true, Callback<> onComplete = {}); // Only slides it.
    void hideDarken(bool hide = true);
    void whiten(double alpha = 1) override;

    // --- Buttons
    Ref<Entity> getButtonById(std::string_view name) const; // Returns null for an unknown name.
    // The HUD button and the action button only look disabled; they still report clicks.
    void enableHUDButtons(bool enable = true, bool includeBackground = false, const Entity* except = nullptr);
    // These apply to one menu button and last until they are undone.
    void hideButton(std::string_view name, bool hide = true);
    void disableButton(std::string_view name, bool disable = true);

    // Returns null unless this is a touch device and the HUD offers an action button.
    Ref<Entity> createActionButton(Callback<Entity&> onClick = {}, double inset = 10);
    void removeActionButton() override;
    void addActionButtonHandler(Callback<> onTap) override;
    template <class T, class M> void removeActionButtonHandler(T* owner, M method) {
        actionTapped_.remove(owner, method);
    }

    // --- Full-screen popups. The HUD is closed when the last one that was opened has been removed.
    Ref<Inventory> openInventory(bool noCloseButton = false); // Works while the HUD is closed, too.
    void openCostumizer(const LookData* look = nullptr, bool ownsLook = false) override;
    Ref<Costumizer> openCostumizer(CostumizerOptions options);
    void popupTransfer(Group& popup) override;

    void showPhotoNotification(Callback<> done = {}) override; // There is none to show, so it only calls `done`.

    void init(Container* parent = nullptr) override;
    void loaded() override;
    void destroy() override;

protected:
    struct MenuButton {
        std::string_view name, clip;
        int index = 0; // See HUDIcon.
        int slot = 0;  // Its place, counted leftward from the HUD button. With 0 it rests where the art has it.
        bool bitmap = true;
    };

    virtual void createMenuButtons();
    virtual void setupBottomRow(); // Removes the art's optional clips, and keeps the action button on touch devices.
    Ref<Entity> createHudButton(const MenuButton& button, Callback<Entity&> onClick);
    Ref<Clip> art(std::string_view path) const; // A missing clip is logged, and an empty one stands in for it.

    virtual Ref<Inventory> createInventory() const;
    virtual Ref<Popup> createSettingsPopup() const;
    void onInventoryClick();
    virtual void onCostumizerClick();
    virtual void onMapClick();
    virtual void onSettingsClick(Entity& button);
    virtual void goToFriends() {}
    void goToTravelMap();
    void playOpenSatchelSound();

    void initFullScreenPopup(const Ref<Popup>& popup);
    // Asks a question. The menu is disabled until the box has gone.
    Ref<ConfirmationDialogBox> createHudDialogBox(Confirmation confirmation);
    // A panel is a popup that its own button closes again; the other buttons are disabled meanwhile. Its layer is
    // added to `into`, by default to the HUD's.
    void openPanel(const Ref<Popup>& panel, const Entity& button, Container* into = nullptr);
    bool closePanel(); // Returns false if none is shown.

private:
    void initHud();
    void createBackground();
    void onHudBtnClick();
    void onBGClicked();
    void onMenuClick(Entity& button, const Callback<Entity&>& onClick);
    void onHomeClick();
    void goToHome();
    void onAudioClicked(Entity& button);
    void updateAudioBtn();
    void track(const std::string& event);

    void startOpening();
    void startClosing();
    void coverScene();
    void pauseScene();
    void showBalloons(bool show);
    void uncoverScene();
    void turnHudButton(double degrees, Callback<> onEnd);
    void showFace(bool opened);
    void throwButtons();
    void buttonsReturned();
    void endTransition() { isTransition_ = false; }
    void glintInventory();

    Ref<Entity> menuButton(std::string_view name) const;
    void disableBottomBtns(bool disable);
    void addPopup(const Ref<Popup>& popup, Container* into = nullptr);
    void fullScreenPopupRemoved();
    void panelRemoved();

    bool isHudOpen_ = false, isTransition_ = false;
    Weak<Input> suspendedInput_; // Set while the open HUD suspends the locks of the paused scene.
    Ref<Entity> topRow_, bottomRow_, hudBtnEntity_, background_, inventoryGlint_, actionBtn_;
    std::vector<Ref<Entity>> buttons_; // The menu buttons.
    Ref<Clip> closedFace_, openedFace_, actionBtnClip_;
    double topRowHeight_ = 0, bottomRowHeight_ = 0; // Before any button has hopped.
    Signal<> actionTapped_;
    Weak<HUDIconSystem> hudSystem_;
    Weak<Popup> currentPopup_, panel_;
};

void describe(ClassOf<Hud>&);

} // namespace game
