#pragma once
// A page of an island's popup, built from "page.xml":
//
//     <page>
//         <background><folder>island</folder><name>background.swf</name></background>
//         <displayObjects>…</displayObjects>   objects made by class name; the first lies in front
//         <assets>…</assets>                   art, each with folder, name and properties
//         <slides><slide><pageItems>…</pageItems></slide></slides>
//     </page>

#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

namespace game::map {

class PageItem;
class PageItemSlide;

class IslandPopupPage : public DisplayGroup {
public:
    static constexpr Kind classKind = Kind::MapPage;
    static constexpr double PAGE_WIDTH = 836, PAGE_HEIGHT = 512, PAGE_BUFFER_X = 30;

    std::string islandFolder, pageFolder;
    int page = 1; // Pages lie side by side, and count from 1.

    // Starts building the page. `load` runs when the background and the assets are in.
    void init(Container* parent = nullptr) override;
    void destroy() override;

protected:
    // Returns the path of an art file, given an element whose child "folder" is "map", "shared", "islands", "island"
    // or "page". The name defaults to its child "name".
    std::string artPath(const Xml& element, std::string_view name = "") const;
    // Adds loaded art on top of the page and applies the element's properties. Returns null if the art is missing.
    Ref<Clip> addArt(const Xml& element, std::string_view name = "");

    Xml pageXML;
    Ref<Container> pageContainer;

private:
    Story build();
    void createDisplayObjects();
    Story loadSlide(Xml slide);
    Ref<PageItem> createPageItem(const Xml& element);
    Story showPageItem(Ref<Entity> button, Xml element);
};
void describe(ClassOf<IslandPopupPage>&);

} // namespace game::map
