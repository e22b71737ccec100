// The inventory's screen and pages.
#include "game/ui/inventory/Inventory.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/ScreenEffects.h"
#include "game/cards/CardGroup.h"
#include "game/components/ui/GridControlScrollable.h"
#include "game/components/ui/Ratio.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/LanguageManager.h"
#include "game/ui/elements/elementButtons.h"
#include "game/ui/hud/SceneUIGroup.h"
#include "game/ui/inventory/InventoryTab.h"
#include "game/ui/tabs/TabView.h"
#include "game/util/TextUtils.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

namespace {
// Both pictures are fetched before the popup's own loading starts, and loaded turns them into
// bitmaps.
constexpr char loadingCardArt[] = "items/ui/background_loading", loadingWheelArt[] = "ui/general/load_wheel";
}

Inventory::Inventory(Container* container) : Popup({.art = "ui/inventory/inventory"}, container) {
    id = GROUP_ID;
    // Opening is left to openPopup, which first waits for the tabs to be created.
    pauseParent = autoOpen = false;
}

Inventory::~Inventory() = default;

void Inventory::track(const std::string& event) { shellApi->track(event, {.campaign = SceneUIGroup::UI_EVENT}); }

// --- Opening and closing

void Inventory::init(Container* parent) {
    // A repeated init stops here. Going on would add the pages a second time.
    if (groupContainer) return;
    transitionIn = {.startPos = {0, -shellApi->viewportHeight}, .ease = Ease::BounceOut, .duration = 0.9};
    transitionOut = transitionIn->duplicateSwitch(Ease::SineIn);
    transitionOut->duration = 0.3;
    createPages();
    // The pages must exist by now, since pageNamed searches them. A saved type that matches none
    // falls back to the first page, the island's.
    currentType_ = pageNamed(shellApi->currentProfile()->inventoryType).id;
    currentSubType = shellApi->currentProfile()->inventorySubType;
    track("InventoryOpened");
    Popup::init(parent);
}

void Inventory::load() {
    // Popup::load waits for the two pictures, so that loaded can fetch them with getAsset.
    loadFiles({loadingCardArt, loadingWheelArt}, Url::Absolute).then(this, [this] { Popup::load(); });
}

// Sets up all that depends on the art and then hands over to openPopup. The order matters: the
// card group must exist before it can create the selection's view, and the selected card enters
// the container after the darkening so as to lie above it.
void Inventory::loaded() {
    preparePopup();
    layOut();
    setupLabels();
    cardGroup_ = addChildGroup(CardGroup::createFor(*shellApi));
    cardGroup_->cardActivated.add(this, &Inventory::onCardAction);

    if (makeCloseButton) loadCloseButton({.inset = {50, 40}});
    layoutButton_ =
        ButtonCreator::createMultiStateToggleButton(art("layoutBtn"), this, {this, &Inventory::switchLayout});
    layoutButton_->addPressAction({this, &Inventory::playClick});
    createGrid();
    setupSlider();
    lockSlide();

    // Renders a picture at the size at which a slot shows it: a slot scale of 0.5 on a viewport
    // scale of 2 gives 1. An empty clip stands in for a picture that is missing.
    const auto capture = [this](const char* path, std::optional<Rectangle> bounds) {
        const Ref<Clip> clip = getAsset(path, Url::Absolute);
        return convertToBitmapSprite(clip ? clip : make<Clip>(),
                                     {.scale = slotScale() * shellApi->viewportScale, .bounds = bounds});
    };
    loadingCard_ = capture(loadingCardArt, CardGroup::CARD_BOUNDS);
    loadingWheel_ = capture(loadingWheelArt, {});

    darkening_ = make<ScreenEffects>(groupContainer, shellApi->viewportWidth, shellApi->viewportHeight, 0.5);
    darkening_->hide();
    darkening_->box()->input(InputKind::Click).add(this, &Inventory::onDarkeningClicked);
    selection_ = cardGroup_->createCardView(this);
    selection_->createCardEntity(nullptr, groupContainer);
    openPopup();
}

// Runs as a story: it pauses until the tabs are created, and only then opens the popup, reports
// the group as ready and shows the first page.
Story Inventory::openPopup() {
    std::vector<Ref<TabElement>> tabs;
    for (const InventoryPage& page : pages_) tabs.push_back(make<InventoryTab>(page.id, page.tabTitle));
    const Ref<TabView> tabView = addChildGroup(make<TabView>(content));
    tabView->tabSelected.add(this, &Inventory::changePage);
    await(tabView->create(groupPrefix + "tab", tabs));
    tabView->getTabById(currentType_, true);

    open();
    groupReady();
    // If selecting the tab has already brought up this page, changePage returns early, so calling
    // it here does no harm.
    changePage(currentType_);
}

void Inventory::handleCloseClicked() {
    // A second click during the closing transition would otherwise save and track again.
    if (isClosing()) return;
    closeSelectionCard();
    lockSlide();
    // init reads these two values back, so the next opening starts on the same page.
    shellApi->currentProfile()->inventoryType = currentType_;
    shellApi->currentProfile()->inventorySubType = currentSubType;
    track("InventoryClosed");
    Popup::handleCloseClicked();
}

// --- The screen

Ref<Clip> Inventory::art(std::string_view name) const {
    if (const Ref<Clip> found = content->child<Clip>(name)) return found;
    // Throwing with the clip's name lets callers such as layOut use the result without a null
    // test.
    throw Error("The inventory's art lacks the clip " + std::string(name));
}

// Fits the art to the viewport from the bars inward. With a height of 640 and bars of 50 and 60,
// the top bar sits at 73, the canvas starts at 122 and the bottom bar at 580. The canvas is then
// 459 high and ends at 581.
void Inventory::layOut() {
    constexpr double TAB_HEIGHT = 73;
    const auto [width, height] = shellApi->viewport();
    const Ref<Clip> top = art("top_bar"), bottom = art("bottom_bar"), canvas = art("middle_canvas");
    top->setWidth(width + 2);
    top->setY(TAB_HEIGHT);
    bottom->setWidth(width);
    bottom->setY(height - bottom->height());

    // The canvas overlaps each bar by a unit, so that no seam shows.
    const double canvasY = top->y() + top->height() - 1, canvasHeight = bottom->y() - canvasY + 1;
    canvas->setWidth(width);
    for (const Ref<Clip>& part : {canvas, art("border_L"), art("border_R")}) {
        part->setY(canvasY);
        part->setHeight(canvasHeight);
    }
    art("border_R")->setX(width);
    // The gap on the right equals the gold button's distance from the left: with a width of 960, a
    // button of 40 and a gap of 15, x is 905.
    art("layoutBtn")->setX(width - (art("layoutBtn")->width() + art("goldCardsBtn")->x()));
    art("sliderContainer")->setPosition({width / 2, height - 18});
    // The cards' window begins 20 units below the top of the canvas and ends 10 above its bottom.
    portHole_ = {0, canvasY + 20, width, canvasHeight - 30};

    message_ = TextUtils::refreshText(field("tfMessage"));
    message_->changeFormat([](TextFormat& format) { format.font = "CreativeBlock BB", format.size = 32; });
    // Centred only after the format is set, because the font can change the field's measurements.
    message_->setPosition({(width - message_->width()) / 2, canvasY + (canvasHeight - message_->height()) / 2});
}

void Inventory::setupLabels() {
    const Ref<TextField> title = TextUtils::refreshText(field("islandTitle.tf"), "GhostKid AOE");
    title->setText(shellApi->islandName);
    TextUtils::addShadow(title);

    // One name serves three lookups: "goldCards" leads to the clip "goldCardsBtn", its text field
    // and the text "shared.inventory.goldCards".
    const auto storeButton = [this](const std::string& name, std::string_view caption) {
        field(name + "Btn.textField")->setText(shellApi->languageManager()->get("shared.inventory." + name, caption));
        ButtonCreator::createMultiStateToggleButton(art(name + "Btn"), this)->setState(MultiStateButton::DISABLED);
    };
    storeButton("goldCards", "Gold Cards");
    storeButton("costumes", "Costumes");
}

// --- Pages

void Inventory::createPages() {
    const LanguageManager& texts = *shellApi->languageManager();
    // The order of these calls is the order of the tabs, and the first page is also the one that
    // pageNamed falls back to.
    createInventoryPage(ISLAND, "Island", texts.get("shared.inventory.noIslandCards", EMPTY_ISLAND_CARDS_MESSAGE));
    createInventoryPage(CUSTOM, "Prizes",
                        texts.get("shared.inventory.noCustomCards",
                                  "You don't have any sponsored items.\nVisit the sponsor quests to get\ncustom "
                                  "costumes and other prizes."));
    createInventoryPage(STORE, "Store",
                        texts.get("shared.inventory.noStoreCards",
                                  "You don't have any store items yet.\nVisit the store to get the\nlatest costumes "
                                  "and cool stuff."));
}

void Inventory::createInventoryPage(const std::string& pageId, std::string_view defaultTitle,
                                    std::string emptyMessage) {
    const std::string title = shellApi->languageManager()->get("shared.inventory." + pageId, defaultTitle);
    // The page starts without cards, which changePage adds on the first visit. All pages are added
    // before one is shown, because activePage_ keeps the address of an element.
    pages_.push_back({.id = pageId, .tabTitle = title, .emptyMessage = std::move(emptyMessage)});
}

InventoryPage& Inventory::pageNamed(std::string_view pageId) {
    const auto found = std::ranges::find(pages_, pageId, &InventoryPage::id);
    // Needs at least one page, so createPages has to run first.
    return found == pages_.end() ? pages_.front() : *found;
}

void Inventory::changePage(const std::string& pageId) {
    constexpr size_t MIN_CARDS_VISIBLE = 3; // More cards than this take two rows.
    InventoryPage& page = pageNamed(pageId);
    if (&page == activePage_) return trace("Inventory :: displayPage : Won't redisplay the same card set");
    // Has to happen while activePage_ still points to the page being left.
    if (activePage_) saveScrollPosition();
    activePage_ = &page;
    // Takes the id of the page found, which corrects an unknown `pageId`. openPopup passes
    // currentType_ itself by reference, so `pageId` can change with this line, and the code below
    // relies on page.id.
    currentType_ = page.id;
    // Tests the sets, not the cards: cardSetsOf returns at least one set even when it holds no
    // cards, so an empty page is not prepared again on each visit.
    if (page.cardSets.empty()) prepareCards(page);

    art("islandTitle")->setVisible(page.id == ISLAND);
    for (const char* name : {"goldCardsBtn", "costumesBtn"}) art(name)->setVisible(page.id == STORE);
    message_->setHtmlText(page.cards.empty() ? page.emptyMessage : "");
    const bool twoRows = page.cards.size() > MIN_CARDS_VISIBLE;
    // Selected stands for two rows, so the button matches the automatic choice: 3 cards leave it
    // unselected and 4 select it.
    layoutButton_->setSelected(twoRows);
    layoutButton_->setActivated(!page.cards.empty());
    arrangeCards(twoRows ? 2 : 1);
}

// The island's cards come in the order in which they were found, all others newest first.
std::vector<CardSet> Inventory::cardSetsOf(const std::string& pageId) const {
    CardSet first = shellApi->getCardSet(pageId == ISLAND ? CUSTOM : pageId);
    std::ranges::reverse(first.cardIds);
    // With custom cards a, b, c and island cards x, y, the page shows c, b, a, x, y. If the
    // island's own set is the custom one, it is not added twice.
    if (pageId == ISLAND && shellApi->island != CUSTOM) return {first, shellApi->getCardSet(shellApi->island)};

    constexpr char constructionCard[] = "_under_construction";
    // Checks the front after the reversal: a, b becomes the construction card, b, a, while a list
    // that already begins with that card is left alone. Off mobile the store page therefore has a
    // card even when nothing is owned.
    if (pageId == STORE && !app::AppConfig::mobile && (first.cardIds.empty() || first.cardIds[0] != constructionCard))
        first.cardIds.insert(first.cardIds.begin(), constructionCard);
    return {first};
}

void Inventory::prepareCards(InventoryPage& page) const {
    page.cardSets = cardSetsOf(page.id);
    for (const CardSet& set : page.cardSets) {
        // The set decides the prefix, not the page, so custom cards on the island page get it too:
        // "3023" becomes "item3023". Cards of an island's own set keep their id.
        const std::string prefix = set.id == STORE || set.id == CUSTOM ? "item" : "";
        for (const std::string& cardId : set.cardIds) {
            const auto card = make<CardItem>(prefix + cardId, set.id);
            // Counts across all sets of the page: after three custom cards, the first island card
            // gets 3.
            card->listIndex = static_cast<int>(page.cards.size());
            page.cards.push_back(card);
        }
    }
}

} // namespace game
