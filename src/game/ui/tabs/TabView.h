#pragma once
// A row of tabs, of which one is open.
//
//     tabs_ = addChildGroup(make<TabView>(groupContainer));
//     tabs_->tabSelected.add(this, &Inventory::showPage);
//     tabs_->create("ui/inventory/tab", {make<TabElement>("island"), make<TabElement>("games")});
//     await(tabs_->ready);
//     tabs_->getTabById("island", true);

#include "game/ui/UIView.h"
#include "game/ui/tabs/TabElement.h"

namespace game {

class TabView : public UIView {
public:
    using UIView::UIView;

    // Loads a copy of the art for each tab, in order, and then dispatches `ready`. The tab is the art's child
    // "content".
    Story create(std::string assetPath, std::vector<Ref<TabElement>> tabs);

    // These return null if there is no such tab.
    Ref<TabElement> getTabById(std::string_view tabId, bool activate = false);
    Ref<TabElement> getTabByIndex(size_t index, bool activate = false);
    const Ref<TabElement>& currentTab() const { return current_; }

    Story setActive(Ref<TabElement> tab); // Does nothing while a tab is opening, or before the view is ready.
    void position(double x, double y) { groupContainer->setPosition({x, y}); }

    // Both carry the tab's id. The first activation is not a switch and dispatches only `tabOpened`.
    Signal<const std::string&> tabSelected, tabOpened;

    void destroy() override;

private:
    void tabLoaded(Ref<Clip> art, const Ref<TabElement>& tab, const Done& done);
    void tabClicked(Entity&, size_t index) { getTabByIndex(index, true); }

    std::vector<Ref<TabElement>> tabs_;
    Ref<Entity> bar_;
    Ref<TabElement> current_;
    bool isOpening_ = false;
};

} // namespace game
