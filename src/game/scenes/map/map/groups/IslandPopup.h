#pragma once
#include "game/ui/popup/Popup.h"
#include "platform/data/Xml.h"

namespace game::map {

// Presents one island of the map: its name, its icon and the page that its entry names.
class IslandPopup : public Popup {
public:
    static constexpr char GROUP_ID[] = "IslandPopup";

    explicit IslandPopup(Xml islandXML = {}); // Takes the island's map entry.

    void init(Container* parent = nullptr) override;

private:
    void build() override;
    void resizePopup();
    void setupPage();
    void addIcon(const Ref<Clip>& icon);

    Xml islandXML_;
};

} // namespace game::map
