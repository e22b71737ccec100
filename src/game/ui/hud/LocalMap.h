#pragma once
// The map of the current island, with one button for each act of its story. Those that the player has visited lead
// there. The art is "scenes/<island>/map", and "scenes/<island>/map.xml" says where its clips lead:
//
//     <map><scenes>
//       <act><id>act1</id><classPath>game.scenes.family.intro.Intro</classPath><x>400</x><y>500</y></act>
//     </scenes></map>

#include "game/ui/popup/Popup.h"

namespace game {

class DoorData;

class LocalMap : public Popup {
public:
    explicit LocalMap(Container* container = nullptr);
    void init(Container* parent = nullptr) override;

private:
    void build() override;
    Ref<DoorData> doorTo(std::string_view act) const; // Returns null if the map's file lacks the act.
    void onActClicked(Entity& button, const Ref<DoorData>& door);
};

} // namespace game
