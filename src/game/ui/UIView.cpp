/*
 * Gives a view its art, places objects within the viewport, and looks after the default cursor and
 * the button sounds. load() fetches the art file, and loaded() puts it into the layer before the
 * base class continues, so later steps find the screen in place. The layout methods settle which
 * area is meant and leave most of the arithmetic to the alignment helpers. The default cursor is
 * shared by all views, so a list common to them records who has replaced it.
 */
#include "game/ui/UIView.h"

#include "engine/ShellApi.h"
#include "engine/managers/LayoutManager.h"
#include "engine/managers/SoundManager.h"
#include "engine/util/DataUtils.h"
#include "engine/util/DisplayAlignment.h"
#include "engine/util/DisplayPositionUtils.h"
#include "game/util/AudioUtils.h"
#include "platform/base/trace.h"
#include "platform/display/TextField.h"

#include <cmath>

namespace game {

void UIView::initialise() {
    // Fetched first, so that it is there for whatever the base class sets off.
    layout = shellApi->getManager<LayoutManager>();
    DisplayGroup::initialise();
}

void UIView::load() {
    if (DataUtils::validString(screenAsset)) loadFiles({screenAsset}).then(this, &UIView::loaded);
}

void UIView::loaded() {
    setupScreen();
    DisplayGroup::loaded();
}

void UIView::setupScreen() {
    // Skips a second call, and a subclass that loads its own files, so loaded() may also be called
    // by hand.
    if (screen || !DataUtils::validString(screenAsset)) return;
    screen = getAsset(screenAsset);
    if (screen) groupContainer->add(screen);
}

void UIView::destroy() {
    // The cursor goes back before the base class takes the group apart.
    updateDefaultCursor(true);
    screen = nullptr;
    DisplayGroup::destroy();
}

// --- Layout

Point UIView::orViewport(Point area) const { return area == Point{} ? shellApi->viewport() : area; }

void UIView::letterbox(DisplayObject* display, const std::optional<Rectangle>& frame, bool drawBars) {
    const Rectangle all{0, 0, shellApi->viewportWidth, shellApi->viewportHeight};
    const Rectangle box = DisplayAlignment::alignFit(display, all, DisplayAlignment::MID_X_MID_Y, frame);
    // The bars are children of the screen, so there can be none before it has loaded.
    if (!drawBars || !screen) return;
    auto bars = screen->add(make<Container>());
    // Two rectangles within one fill leave the inner one open, so only the frame between them
    // turns black. Art that fits as 800 by 450 in a viewport of 800 by 600 gets bars of 75 above
    // and below.
    bars->drawing().beginFill(0).rectangle(0, 0, all.width, all.height);
    bars->drawing().rectangle(box.x, box.y, box.width, box.height).endFill();
}

// A size of 0 would make positions meaningless. The callers log their name through this and then
// leave the object where it is, or return (0, 0).
bool UIView::hasViewport(const char* caller) const {
    if (shellApi->viewportWidth > 0 && shellApi->viewportHeight > 0) return true;
    trace("Error :: UIView :: {} :: viewport has not been defined.", caller);
    return false;
}

void UIView::pinToEdge(DisplayObject* display, std::string_view edge, Point margins) {
    if (!hasViewport("pinToEdge")) return;
    if (edge.empty()) edge = "center";
    DisplayPositionUtils::position(display ? display : groupContainer, edge, shellApi->viewport(), margins);
}

void UIView::pinToEdgeAbsolute(DisplayObject* display, std::string_view edge, Point margins) {
    if (!hasViewport("pinToEdge")) return;
    if (edge.empty()) edge = "center";
    DisplayPositionUtils::positionAbsolute(display ? display : groupContainer, edge, shellApi->viewport(), margins);
}

Point UIView::getEdgePosition(std::string_view edge, Point margins) const {
    if (!hasViewport("getEdgePosition")) return {};
    return DisplayPositionUtils::getPosition(edge, shellApi->viewport(), margins);
}

// Here and in the methods below, an area of (0, 0), which is the default, stands for the whole
// viewport.
void UIView::fitToDimensions(DisplayObject* display, Point area, bool center) {
    DisplayPositionUtils::fitToDimensions(display, orViewport(area), center);
}

// Width and height are set independently, so the object's proportions are not kept.
void UIView::stretchToDimensions(DisplayObject* display, Point area) {
    if (!display) return;
    display->setWidth(orViewport(area).x);
    display->setHeight(orViewport(area).y);
}

void UIView::fillDimensions(DisplayObject* display, Point area) {
    DisplayPositionUtils::fillDimensions(display, orViewport(area));
}

void UIView::fitToSingleDimension(DisplayObject* display, bool byWidth, double size) {
    // A size that was not given arrives as NaN, which equals nothing, not even itself, and so
    // needs isnan(). The viewport's size along the chosen axis replaces it.
    if (std::isnan(size)) size = byWidth ? shellApi->viewportWidth : shellApi->viewportHeight;
    DisplayPositionUtils::fitToSingleDimension(display, size, byWidth);
}

void UIView::centerWithinDimensions(DisplayObject* display, Point area) {
    DisplayPositionUtils::centerWithinDimensions(display, orViewport(area));
}

// --- Buttons, cursor and sounds

Ref<Container> UIView::artHolding(std::string_view name) const {
    // Until the art has loaded, the layer stands in for it. After that the child "content" is used
    // only if it has the named clip, and otherwise the screen itself.
    if (!screen) return groupContainer;
    const Ref<Container> content = screen->child<Container>("content");
    return content && content->child<DisplayObject>(name) ? content : Ref<Container>(screen);
}

namespace {

std::vector<Weak<UIView>> cursorHolders; // The views that have set the default cursor, oldest first.

// The sound is played on the topmost group, because one tied to the view would end with it. If
// that group is itself about to go, nothing plays.
void playEffect(Ref<Group> group, const char* file) {
    while (group->parent()) group = group->parent();
    if (!group->removalPending) AudioUtils::play(group, std::string(SoundManager::EFFECTS_PATH) + file);
}

} // namespace

// Each holder remembers the cursor that it replaced. If A replaces "hand" and B then replaces A's
// cursor, closing A changes nothing on screen but passes "hand" to B, and closing B brings "hand"
// back. A repeated call without restore does nothing.
void UIView::updateDefaultCursor(bool restore) {
    // Views that were destroyed without giving up the cursor leave dead entries, which must not be
    // taken for a newer holder.
    std::erase_if(cursorHolders, [](const Weak<UIView>& view) { return !view; });
    const auto held = std::ranges::find(cursorHolders, this, &Weak<UIView>::get);
    if (held == cursorHolders.end()) {
        if (restore || defaultCursor.empty()) return;
        previousCursor_ = shellApi->defaultCursor();
        cursorHolders.push_back(this);
        shellApi->setDefaultCursor(defaultCursor);
    } else if (restore) {
        // A newer view keeps its cursor, and will restore the one that this view replaced.
        if (const auto newer = cursorHolders.erase(held); newer != cursorHolders.end())
            (*newer)->previousCursor_ = previousCursor_;
        else if (shellApi) shellApi->setDefaultCursor(previousCursor_);
    }
}

void UIView::playClick() { playEffect(this, SoundManager::STANDARD_BUTTON_CLICK_FILE); }
void UIView::playCancel() { playEffect(this, SoundManager::STANDARD_CLOSE_CANCEL_FILE); }

} // namespace game
