#include "game/scenes/family/FamilyEvents.h"

#include "game/util/ProxyUtils.h"

namespace game::family {

FamilyEvents::FamilyEvents() {
    for (const char* name : {"Intro",
                             "MyHouse",
                             "MyPets",
                             "SchoolExt",
                             "SchoolHall",
                             "SchoolClassRoom",
                             "SchoolMusicRoom",
                             "SchoolStationary",
                             "MyHouseExt",
                             "CommonRoom",
                             "Fair",
                             "MallExt",
                             "Mall",
                             "Market",
                             "ToyFactoryExt",
                             "ToyFactoryEntrance",
                             "ToyFactoryConveyor",
                             "ParkCaveExt",
                             "ParkCave",
                             "ParkEntrance"})
        if (Class* scene = classNamed(ProxyUtils::getSceneClassName(name, "family"))) scenes.push_back(scene);

    for (const char* name : {"intro.HelpFamily", "shared.popups.AnimalAlbum", "schoolStationary.StationaryPopup",
                             "mall.Photosort", "fair.PaintByColor"})
        if (Class* popup = classNamed(std::string("game.scenes.family.") + name)) popups.push_back(popup);

    removeIslandParts = {{"item", "qv_camera"}, {"facial", "clawnnose"}, {"marks", "happyclawn"},  {"item", "icecream"},
                         {"marks", "partyhat"}, {"marks", "rabbitears"}, {"overshirt", "rosette"}, {"marks", "cake"}};
}

} // namespace game::family
