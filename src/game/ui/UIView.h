#pragma once
#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"
#include "platform/display/Clip.h"

namespace engine {
class LayoutManager;
}
namespace game {

// A view made of one file of art: a popup, a panel, the game's own buttons.
class UIView : public DisplayGroup {
public:
    using DisplayGroup::DisplayGroup;

    std::string screenAsset; // the file, in the group's folder. Without one the view loads by itself and calls loaded()
    Ref<Clip> screen;        // the art, once it is there

    void load() override;
    void loaded() override;
    void initialise() override;
    void destroy() override;

    // --- places and sizes in the viewport, or in another area that begins at (0, 0)
    Ref<LayoutManager> layout;
    void letterbox(DisplayObject*, const std::optional<Rectangle>& frame = {}, bool drawBars = true); // fits it in
    void pinToEdge(DisplayObject*, std::string_view edge, Point margins = {}); // none: the view's layer
    void pinToEdgeAbsolute(DisplayObject*, std::string_view edge, Point margins = {});
    Point getEdgePosition(std::string_view edge, Point margins = {}) const;
    void fitToDimensions(DisplayObject*, Point area = {}, bool center = true);
    void stretchToDimensions(DisplayObject*, Point area = {});
    void fillDimensions(DisplayObject*, Point area = {});
    void fitToSingleDimension(DisplayObject*, bool byWidth = true, double size = notGiven);
    void centerWithinDimensions(DisplayObject*, Point area = {});

    // A clip of the art becomes a button: button("content.answer2", &Quiz::answer, 2)
    template <class V, class R, class... P, class... B>
    Ref<Entity> button(std::string_view clip, R (V::*onClick)(P...), B... bound) {
        return button(clip, Callback<Entity&>(static_cast<V*>(this), onClick, std::move(bound)...));
    }
    Ref<Entity> button(std::string_view clip, Callback<Entity&> onClick);

    void playClick();
    void playCancel();

protected:
    virtual void setupScreen();
    void updateDefaultCursor(bool restore = false);
    std::string defaultCursor = "arrow"; // while the view is open; "": the one that was there

private:
    Point orViewport(Point area) const;
    bool hasViewport(const char* asking) const;
    std::string cursorBefore_;
};

} // namespace game
