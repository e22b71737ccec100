#pragma once
#include "game/creators/ui/ButtonCreator.h"
#include "game/gameNamespace.h"
#include "game/scene/ScriptedGroup.h"
#include "platform/display/Clip.h"

namespace engine {
class LayoutManager;
}
namespace game {

// A group that shows one art file: a popup, a panel or the HUD.
class UIView : public ScriptedGroup {
public:
    using ScriptedGroup::ScriptedGroup;

    // Relative to the group's folder. If it is empty, the subclass loads its own files and calls loaded().
    std::string screenAsset;
    Ref<Clip> screen; // The art; null until it has loaded.

    void load() override;
    void loaded() override;
    void initialise() override;
    void destroy() override;

    // --- Layout within the viewport, or within another area whose origin is (0, 0)
    Ref<LayoutManager> layout;
    // Scales the object to fit the viewport.
    void letterbox(DisplayObject*, const std::optional<Rectangle>& frame = {}, bool drawBars = true);
    // A null object stands for the view's layer.
    void pinToEdge(DisplayObject* display = nullptr, std::string_view edge = "center", Point margins = {});
    void pinToEdgeAbsolute(DisplayObject* display = nullptr, std::string_view edge = "center", Point margins = {});
    Point getEdgePosition(std::string_view edge, Point margins = {}) const;
    void fitToDimensions(DisplayObject*, Point area = {}, bool center = true);
    void stretchToDimensions(DisplayObject*, Point area = {});
    void fillDimensions(DisplayObject*, Point area = {});
    void fitToSingleDimension(DisplayObject*, bool byWidth = true, double size = notGiven);
    void centerWithinDimensions(DisplayObject*, Point area = {});

    // --- The art. Its clips are named by their path in the screen, or in the screen's child "content".
    using ScriptedGroup::button, ScriptedGroup::field;

    // These play the standard sounds, which last even if the view is removed at once.
    void playClick();
    void playCancel();

protected:
    virtual void setupScreen();
    Ref<Container> artHolding(std::string_view name) const override;
    // Makes `defaultCursor` the default cursor, or gives it up. Views may give it up in any order.
    void updateDefaultCursor(bool restore = false);
    std::string defaultCursor = "arrow"; // The cursor while the view is open; "" keeps the current one.

private:
    Point orViewport(Point area) const;
    bool hasViewport(const char* caller) const;
    std::string previousCursor_;
};

} // namespace game
