/*
 * Shows one island, as described by the entry that the map hands over. Building fits the screen to
 * the viewport, writes the name and creates the page whose class the entry names, which then runs
 * as a child group. The icon is loaded separately and added by a callback when it comes.
 */
#include "game/scenes/map/map/groups/IslandPopup.h"

#include "engine/ShellApi.h"
#include "engine/creators/ObjectCreator.h"
#include "game/managers/LanguageManager.h"
#include "game/scenes/map/map/groups/IslandPopupPage.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game::map {

IslandPopup::IslandPopup(Xml islandXML)
    : Popup({.art = "scenes/map/map/groups/islandPopup/islandPopup", .darken = 0.4}), islandXML_(std::move(islandXML)) {
    // Map looks for this id before it opens another popup.
    id = GROUP_ID;
}

void IslandPopup::init(Container* parent) {
    // The popup starts one viewport height above its place. Both transitions are set before
    // Popup::init runs.
    transitionIn = {.startPos = {0, -shellApi->viewportHeight}, .ease = Ease::BounceOut, .duration = 0.9};
    transitionOut = transitionIn->duplicateSwitch(Ease::SineIn);
    transitionOut->duration = 0.3;
    Popup::init(parent);
}

void IslandPopup::build() {
    loadCloseButton({.inset = {40, 35}});
    resizePopup();
    const std::string name = islandXML_.child("name").text();
    field("island")->setText(shellApi->languageManager()->get(name, name));
    setupPage();
    loadFile(islandXML_.child("islandFolder").text() + "icon", {this, &IslandPopup::addIcon}, Url::Absolute);
}

void IslandPopup::resizePopup() {
    const Point view = shellApi->viewport();
    const auto part = [&](const char* name) { return screen->child<Clip>(name); };
    part("header")->setWidth(view.x);
    // The height is scaled from a layout of 640: y = 160 becomes 320 in a viewport 1280 high. It
    // starts from the current y, so a second call would scale it again.
    part("pageContainer")
        ->setPosition({(view.x - IslandPopupPage::PAGE_WIDTH) / 2, part("pageContainer")->y() * view.y / 640});
    part("fadeLeft")->setPosition({0, view.y / 2});
    part("fadeRight")->setPosition({view.x, view.y / 2});
    stretchToDimensions(part("background"));
}

void IslandPopup::setupPage() {
    const Xml element = islandXML_.child("page");
    const std::string className = element.attribute("class");
    const Class* pageClass = classNamed(className, Kind::MapPage);
    // An unknown class costs only the page; build still goes on to load the icon.
    if (!pageClass)
        return warning("IslandPopup :: {} is an invalid Class definition. Not creating the page.", className);

    const Ref<IslandPopupPage> page = static_cast<IslandPopupPage*>(create(*pageClass).get());
    // Must be set before the page loads, since IslandPage::load reads the container's parent.
    page->container = screen->child<Container>("pageContainer");
    page->islandFolder = islandXML_.child("islandFolder").text();
    ObjectCreator::parsePropertiesXML(element, page);
    addChildGroup(page);
}

void IslandPopup::addIcon(const Ref<Clip>& icon) {
    if (icon) screen->child<Container>("iconContainer")->add(icon);
}

} // namespace game::map
