#pragma once
// The base of every modal window. A subclass names its art and wires its buttons. The base loads and places the art,
// darkens and pauses what is behind it, moves it in and out, and cleans up:
//
//     class Riddle : public Popup {
//     public:
//         Riddle() : Popup({.art = "scenes/family/street/riddle", .darken = 0.6, .layout = CENTER, .slide = true,
//                           .closeButton = true}) {}
//         bool solved = false;
//
//     private:
//         void build() override { button("key", &Riddle::unlock); }
//         Story unlock() {
//             solved = true;
//             await(clip("chest").play("open"));
//             close();
//         }
//     };
//
//     const auto riddle = open<Riddle>(); // in a scene, a view or another popup
//     await(riddle->removed);
//     if (riddle->solved) give("crown");
//
// A popup whose art is missing, or whose set-up throws, removes itself and leaves its opener running.

#include "game/data/ui/TransitionData.h"
#include "game/ui/UIView.h"
#include "platform/data/Kind.h"
#include "platform/data/Value.h"

namespace platform {
class Tweening;
}

namespace game {

class Input;
struct ParamList;

class Popup : public UIView {
public:
    static constexpr Kind classKind = Kind::Popup;

    // Where the art's child "content" goes, or the whole art if it has none.
    enum Layout : uint8_t {
        AS_DRAWN,
        CENTER,        // Centres its bounds in the viewport, and shrinks it if it is larger.
        CENTER_ORIGIN, // Puts its origin at the centre of the viewport.
        FIT            // Scales its bounds to fit the viewport, and centres them.
    };
    struct Spec {
        std::string art = {}; // A path in the asset folder. Its folder becomes the groupPrefix.
        double darken = 0;    // The alpha of the dark box behind the art; 0 for none.
        Layout layout = AS_DRAWN;
        bool slide = false;       // The art slides in from above and leaves the same way.
        bool closeButton = false; // Adds the standard close button. A child named "closeButton" always works as one.
    };
    explicit Popup(Container* container = nullptr);
    explicit Popup(const Spec& spec, Container* container = nullptr);
    ~Popup() override;

    // --- Settings. They may be changed until the art has loaded.
    std::vector<std::string> files; // Further files to load with the art, relative to groupPrefix.
    bool darkenBackground = false;
    double darkenAlpha = 0.4;
    bool autoOpen = true;    // Otherwise the popup stays hidden until open() is called.
    bool autoRemove = true;  // Otherwise the close button only closes the popup.
    bool pauseParent = true; // Pauses the parent, but not its other children, until the popup is removed.
    double closeDelay = 0;   // Seconds between close() and the exit transition.
    std::optional<TransitionData> transitionIn, transitionOut;

    std::optional<ValueMap> data; // The parameters from setParams, which must be called before init.
    void setParams(const ParamList& params);

    // --- Life cycle
    void init(Container* parent = nullptr) override; // Also starts loading, so subclasses need not call load().
    void load() override;
    void loaded() override; // Runs preparePopup() and build(), then dispatches `ready`.

    using UIView::open;
    using UIView::remove;
    Done open(); // Shows the popup. Completes when the entrance transition has ended.
    // Plays the exit transition, then removes the popup or merely hides it; a hidden one keeps its parent paused.
    // Closing a popup that is on its way out does nothing.
    Done close(bool remove = true);
    void hide(bool hidden = true);
    void remove() override; // Removes the popup at once, without a transition.
    void destroy() override;

    // Unpauses a group and its descendants, except those that a popup still covers.
    static void resume(Group& group);
    // Pauses every group of a tree that a popup covers.
    static void restorePauses(Group& group);

    bool isOpened() const { return isOpen_; }
    bool isClosing() const { return isClosing_; } // True from close() or remove() on: the popup will not come back.

    Signal<Popup&> closeClicked; // Dispatched by the close button, before the popup closes.
    Signal<> popupRemoved;       // Dispatched before the group is taken down; `removed` follows afterwards.

    Ref<Clip> content; // The art's child "content", if it has one.

protected:
    // Sets up buttons, texts and entities. The art is loaded and placed, but has not been drawn yet.
    virtual void build() {}
    // Called whenever the popup starts to close.
    virtual void closing() {}
    // Called when the popup ends because its art is missing or its set-up has thrown. A task that nobody can play must
    // not stop the story.
    virtual void artIsMissing() {}
    // The handler of close buttons: button("done", &Riddle::handleCloseClicked).
    virtual void handleCloseClicked();

    // Puts the popup on screen. Bases of further popups extend this step, which leaves build() to their subclasses.
    virtual void preparePopup();
    // An override of `load` calls this, not `loaded`, when its files have arrived.
    void filesLoaded();

    void createCloseButton(Clip* art = nullptr); // Defaults to the screen's child "closeButton".
    // Loads the standard close button into a container, by default the screen.
    Ref<Entity> loadCloseButton(const ButtonCreator::Corner& corner = {}, Container* into = nullptr,
                                Callback<Entity&> onLoaded = {});
    void centerPopupToDevice(); // Centres the screen's origin and scales it for a design of 960 by 640.
    void endPopupAnim();        // Unlocks the input and removes the popup, after an exit animation of its own.

    void openGroup(const Ref<DisplayGroup>& group) override;

    Ref<Container> darkBG;
    Ref<Entity> closeButton;

private:
    void takeScreen();
    void applySpec();
    void leave(bool remove, Done done);
    void playTransition(const TransitionData& transition, Callback<> onEnd, const Done& done);
    void stopTransition();
    void releaseOpener();

    Spec spec_;
    Weak<Group> opener_; // The parent, which is still known while the popup is taken down.
    Weak<Container> openerContainer_;
    Weak<Input> input_; // Set while the popup suspends its locks.
    Ref<Tweening> transition_;
    std::optional<Done> transitionDone_;
    bool isOpen_ = false, isClosing_ = false, isPrepared_ = false, isRemoved_ = false, holdsPause_ = false;
};

} // namespace game
