/*
 * Loads one copy of the art per tab, turns each into a button under `bar_`, and switches between
 * tabs one at a time. Clicks and lookups with `activate` both end in `setActive`, which plays the
 * animations and dispatches the signals. `isOpening_` guards the switch from its start until the
 * new tab is fully open.
 */
#include "game/ui/tabs/TabView.h"

#include "game/components/ui/Button.h"
#include "game/systems/ui/TabBarSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/files/Content.h"

namespace game {

Story TabView::create(std::string assetPath, std::vector<Ref<TabElement>> tabs) {
    tabs_ = tabs;
    bar_ = make<Entity>();
    bar_->add<TabBar>();
    bar_->add<Children>();
    addEntity(bar_);
    addSystem<TabBarSystem>();
    for (unsigned index = 0; index < tabs.size(); ++index) {
        tabs[index]->index = index;
        const Done arrived;
        // The next load starts only when `tabLoaded` has finished `arrived`, so the buttons join
        // the bar in the order of the tabs.
        loadFile(assetPath, {this, &TabView::tabLoaded, tabs[index], arrived}, Url::Absolute);
        await(arrived);
    }
    if (tabs.empty()) DisplayGroup::load(); // `ready` must not be dispatched before this call returns.
    else loaded();
}

void TabView::tabLoaded(Ref<Clip> art, const Ref<TabElement>& tab, const Done& done) {
    tab->displayObject = art ? art->child<Clip>("content") : nullptr;
    if (tab->displayObject) runTurn([&] { tab->init(); });
    else tab->displayObject = make<Clip>();
    // A tab without art has an empty clip by now, so it still gets a button and `create` is not
    // left waiting for `done`.
    tab->buttonEntity = ButtonCreator::createButtonEntity(
        tab->displayObject, this, {this, &TabView::tabClicked, size_t{tab->index}}, {.container = groupContainer});
    tab->buttonEntity->get<Button>()->active = false; // The tab's frames are its animation, not a button's faces.
    tab->setOpened(false);
    EntityUtils::addParentChild(tab->buttonEntity, bar_);
    TabBarSystem::layOut(*bar_->get<Children>());
    done.finish();
}

Ref<TabElement> TabView::getTabById(std::string_view tabId, bool activate) {
    const auto found = std::ranges::find_if(tabs_, [&](const Ref<TabElement>& tab) { return tab->id == tabId; });
    // If nothing matches, the index equals the number of tabs, which `getTabByIndex` answers with
    // null.
    return getTabByIndex(static_cast<size_t>(found - tabs_.begin()), activate);
}

Ref<TabElement> TabView::getTabByIndex(size_t index, bool activate) {
    if (index >= tabs_.size()) return nullptr;
    const Ref<TabElement> tab = tabs_[index];
    if (activate) setActive(tab);
    return tab;
}

Story TabView::setActive(Ref<TabElement> tab) {
    // Tabs are compared by id, so a second tab with the current one's id cannot be opened.
    if (!isReady() || isOpening_ || !tab || (current_ && current_->id == tab->id)) co_return;
    const Ref<TabBar> bar = bar_->get<TabBar>();
    isOpening_ = true;
    if (current_) {
        bar->inTransition = true;
        // Not awaited: the old tab closes while the new one opens. `currentTab` returns the old
        // tab until the opening is over.
        current_->close();
        tabSelected.dispatchInTurns(tab->id);
    }
    await(tab->open());
    current_ = tab;
    tabOpened.dispatchInTurns(tab->id);
    isOpening_ = bar->inTransition = false;
}

void TabView::destroy() {
    tabSelected.removeAll();
    tabOpened.removeAll();
    UIView::destroy();
}

} // namespace game
