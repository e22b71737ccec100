#include "game/scenes/family/FamilyEvents.h"

#include "game/scenes/family/commonRoom/CommonRoom.h"
#include "game/scenes/family/fair/Fair.h"
#include "game/scenes/family/fair/PaintByColor.h"
#include "game/scenes/family/intro/HelpFamily.h"
#include "game/scenes/family/intro/Intro.h"
#include "game/scenes/family/mall/Mall.h"
#include "game/scenes/family/mall/Photosort.h"
#include "game/scenes/family/mallExt/MallExt.h"
#include "game/scenes/family/market/Market.h"
#include "game/scenes/family/myHouse/MyHouse.h"
#include "game/scenes/family/myHouseExt/MyHouseExt.h"
#include "game/scenes/family/myPets/MyPets.h"
#include "game/scenes/family/parkCave/ParkCave.h"
#include "game/scenes/family/parkCaveExt/ParkCaveExt.h"
#include "game/scenes/family/parkEntrance/ParkEntrance.h"
#include "game/scenes/family/schoolClassRoom/SchoolClassRoom.h"
#include "game/scenes/family/schoolExt/SchoolExt.h"
#include "game/scenes/family/schoolHall/SchoolHall.h"
#include "game/scenes/family/schoolMusicRoom/SchoolMusicRoom.h"
#include "game/scenes/family/schoolStationary/SchoolStationary.h"
#include "game/scenes/family/schoolStationary/popups/StationaryPopup.h"
#include "game/scenes/family/shared/popups/AnimalAlbum.h"
#include "game/scenes/family/toyFactoryConveyor/ToyFactoryConveyor.h"
#include "game/scenes/family/toyFactoryEntrance/ToyFactoryEntrance.h"
#include "game/scenes/family/toyFactoryExt/ToyFactoryExt.h"
#include "platform/data/classes.h"

namespace game::family {

FamilyEvents::FamilyEvents() {
    scenes = {&classOf<Intro>,
              &classOf<MyHouse>,
              &classOf<MyPets>,
              &classOf<SchoolExt>,
              &classOf<SchoolHall>,
              &classOf<SchoolClassRoom>,
              &classOf<SchoolMusicRoom>,
              &classOf<SchoolStationary>,
              &classOf<MyHouseExt>,
              &classOf<CommonRoom>,
              &classOf<Fair>,
              &classOf<MallExt>,
              &classOf<Mall>,
              &classOf<Market>,
              &classOf<ToyFactoryExt>,
              &classOf<ToyFactoryEntrance>,
              &classOf<ToyFactoryConveyor>,
              &classOf<ParkCaveExt>,
              &classOf<ParkCave>,
              &classOf<ParkEntrance>};
    popups = {&classOf<HelpFamily>, &classOf<AnimalAlbum>, &classOf<StationaryPopup>, &classOf<Photosort>,
              &classOf<PaintByColor>};
    removeIslandParts = {{"item", "qv_camera"}, {"facial", "clawnnose"}, {"marks", "happyclawn"},  {"item", "icecream"},
                         {"marks", "partyhat"}, {"marks", "rabbitears"}, {"overshirt", "rosette"}, {"marks", "cake"}};
}

} // namespace game::family
