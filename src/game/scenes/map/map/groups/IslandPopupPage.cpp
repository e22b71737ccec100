/*
 * Builds one page of the popup in two rounds of loading: first the frame and the page's
 * description, then the art which that description names. Children join the page in a fixed order,
 * since later ones lie in front, and the lists are read backwards so that their first entry ends
 * up on top. Each slide then shows its first item and, if it has several, makes one button per
 * item. The buttons share a PageItemSlide, through which a click finds the current item and
 * replaces it.
 */
#include "game/scenes/map/map/groups/IslandPopupPage.h"

#include "app/LanguageCode.h"
#include "engine/ShellApi.h"
#include "engine/creators/ObjectCreator.h"
#include "game/components/ui/Button.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/scenes/map/map/groups/PageItemSlide.h"
#include "platform/display/Clip.h"

namespace game::map {

namespace {

// What is listed first is added last, and so lies in front.
std::vector<Xml> backToFront(const Xml& list) {
    // Inserting at the front reverses the list: a, b, c becomes c, b, a. For the callers `back()`
    // is therefore the entry that is listed first.
    std::vector<Xml> elements;
    for (const Xml& element : list.children()) elements.insert(elements.begin(), element);
    return elements;
}

} // namespace

void describe(ClassOf<IslandPopupPage>& c) {
    c.named("game.scenes.map.map.groups.IslandPopupPage").kind(Kind::MapPage);
    c.field("pageFolder", &IslandPopupPage::pageFolder);
}

void IslandPopupPage::init(Container* parent) {
    DisplayGroup::init(parent);
    // Page 1 lies at 0, page 2 at 866 and page 3 at 1732, so `page` must be set before `init`.
    groupContainer->setX((page - 1) * (PAGE_WIDTH + PAGE_BUFFER_X));
    // Both `build` and `artPath` start from this prefix, so the two folders must be set before
    // `init` as well.
    groupPrefix = islandFolder + pageFolder;
    build();
}

void IslandPopupPage::destroy() {
    pageContainer = nullptr;
    DisplayGroup::destroy();
}

Story IslandPopupPage::build() {
    const std::string frame = "scenes/map/map/groups/islandPage/islandPage";
    await(loadFiles({frame, groupPrefix + "page.xml"}, Url::Absolute));
    pageContainer = getAsset(frame, Url::Absolute).clip();
    pageXML = getData("page.xml");
    // Without the frame or the description the page ends here, and `load` does not run.
    if (!pageContainer || !pageXML) co_return;
    groupContainer->add(pageContainer);
    // These go in before the assets, which therefore cover them.
    createDisplayObjects();

    const Xml background = pageXML.child("background");
    const std::vector<Xml> assets = backToFront(pageXML.child("assets"));
    std::vector<std::string> paths;
    if (background) paths.push_back(artPath(background));
    for (const Xml& asset : assets) paths.push_back(artPath(asset));
    // `addArt` only looks up what has been loaded, so the paths collected here must be the ones
    // that it computes again.
    await(loadFiles(paths, Url::Absolute));

    // `addArt` puts the art on top, so the background is moved to index 0 afterwards, behind the
    // frame's own art.
    if (const Ref<Clip> art = background ? addArt(background) : nullptr) pageContainer->setIndex(art, 0);
    for (const Xml& asset : assets) addArt(asset);
    // The slides are not awaited: `load` may run while their buttons are still loading.
    for (const Xml& slide : backToFront(pageXML.child("slides"))) loadSlide(slide);
    load();
}

void IslandPopupPage::createDisplayObjects() {
    const bool american = shellApi->preferredLanguage() == LanguageCode::LANGUAGE_EN;
    for (const Xml& listed : backToFront(pageXML.child("displayObjects"))) {
        const Xml element = listed.clone(); // The cached file stays as it is.
        Xml text = element.child("properties").child("text");
        // The whole text is replaced, not just the word that was found.
        if (american && text.text().find("Film") != std::string::npos) text.setText("Movie Studio Island");
        if (const Ref<Object> object = ObjectCreator::tryCreate(element, Kind::Display))
            pageContainer->add(static_cast<DisplayObject*>(object.get()));
    }
}

// --- Art

std::string IslandPopupPage::artPath(const Xml& element, std::string_view name) const {
    // The element's "folder" picks the prefix: "shared" with the name "a.swf" gives
    // "scenes/map/map/shared/a.swf". A folder that is not in this table leaves the bare file name.
    // A `name` that is passed in wins over the element's own.
    const std::pair<std::string_view, std::string> folders[] = {{"map", "scenes/map/map/"},
                                                                {"shared", "scenes/map/map/shared/"},
                                                                {"islands", "scenes/map/map/islands/"},
                                                                {"island", islandFolder},
                                                                {"page", groupPrefix}};
    const std::string file = name.empty() ? element.child("name").text() : std::string(name);
    for (const auto& [key, folder] : folders)
        if (element.child("folder").text() == key) return folder + file;
    return file;
}

Ref<Clip> IslandPopupPage::addArt(const Xml& element, std::string_view name) {
    const Ref<Clip> art = getAsset(artPath(element, name), Url::Absolute);
    if (!art) return nullptr;
    pageContainer->add(art);
    runTurn([&] { ObjectCreator::parsePropertiesXML(element, art); }); // A wrong property must not cost the button.
    return art;
}

// --- Slides

Story IslandPopupPage::loadSlide(Xml element) {
    // The list is reversed, so `items.back()`, the first one listed, is what the slide shows at
    // the start.
    const std::vector<Xml> items = backToFront(element.child("pageItems"));
    if (items.empty()) co_return;
    const auto slide = make<PageItemSlide>();
    slide->pageItem = createPageItem(items.back());
    // A single item has nothing to take turns with and gets no button.
    if (items.size() == 1) co_return;

    std::vector<std::string> paths;
    for (const Xml& item : items) paths.push_back(artPath(item.child("button")));
    await(loadFiles(paths, Url::Absolute));

    const auto select = [this](Entity& button, const Xml& item) { showPageItem(&button, item); };
    for (const Xml& item : items)
        if (const Ref<Clip> art = addArt(item.child("button"))) {
            const Ref<Entity> button = ButtonCreator::createButtonEntity(
                art, this, {this, select, item}, {.bitmap = true, .bitmapScale = shellApi->viewportScale});
            button->get<Button>()->setSelected(item == items.back());
            // All buttons of the slide hold the same component, while it refers to them and to the
            // item weakly, so they do not keep each other alive.
            button->add(slide);
            slide->buttons.push_back(button);
        }
}

// Makes an item and adds it as a child group of the page, or returns null if it cannot be created.
// PageItem::init forms its prefix from the folders, so they are set before the item is added.
Ref<PageItem> IslandPopupPage::createPageItem(const Xml& element) {
    const Ref<PageItem> item = static_cast<PageItem*>(ObjectCreator::tryCreate(element, Kind::PageItem).get());
    if (!item) return nullptr;
    item->container = pageContainer;
    item->islandFolder = islandFolder;
    item->pageFolder = pageFolder;
    item->ready.addOnce(this, [this](Group& ready) { // It lies above the background and the frame's art.
        // Index 2 lies above the background at 0 and the frame's art at 1. With only two children
        // the limit gives index 1 instead.
        pageContainer->setIndex(static_cast<PageItem&>(ready).groupContainer,
                                std::min(2, pageContainer->numChildren() - 1));
    });
    return addChildGroup(item);
}

// Swaps the slide's item for the one of the clicked button. The old item stays until the new one
// is ready, so that the place is not empty in between. The arguments are held by value because the
// story outlives the click.
Story IslandPopupPage::showPageItem(Ref<Entity> button, Xml element) {
    const Ref<PageItemSlide> slide = button->get<PageItemSlide>();
    const Ref<PageItem> previous = slide->pageItem.get();
    // A click is ignored while the current item is still loading, or if it asks for the item that
    // is already there.
    if (previous && (!previous->isReady() || previous->id == element.child("properties").child("id").text())) co_return;
    const Ref<PageItem> item = createPageItem(element);
    // If the new item cannot be made, the old one and its selected button stay as they are.
    if (!item) co_return;

    // This is stored before the wait, so that a second click meanwhile finds an item that is not
    // ready and is turned away.
    slide->pageItem = item;
    for (const Weak<Entity>& each : slide->buttons) each->get<Button>()->setSelected(each.get() == button);
    // An item that is ready at once has already sent its signal, so it must not be waited for.
    if (!item->isReady()) await(item->ready);
    if (previous) removeGroup(previous);
}

} // namespace game::map
