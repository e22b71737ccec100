/*
 * Arms each photo that can still be taken, and takes it when its event, item or place comes up.
 * Events and items share waiting_, which maps an event name to a photo id, while places are
 * watched by a Proximity on the player. These routes end in takePhoto, which checks again, records
 * the look and answers through the HUD or a deferred callback.
 */
#include "game/items/PhotoGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "engine/util/DataUtils.h"
#include "game/components/motion/Proximity.h"
#include "game/managers/PhotoManager.h"
#include "game/systems/motion/ProximitySystem.h"
#include "game/util/IHud.h"
#include "game/util/SkinUtils.h"
#include "platform/base/Loop.h"

namespace game {

PhotoData::PhotoData(const Xml& photo) : id(photo.attribute("id")), trigger(photo.attribute("trigger")) {
    for (const Xml& param : photo.children("param")) params[param.attribute("id")] = param.text();
}

void PhotoGroup::setupScene(Group* scene, const Xml& photos) {
    scene->addChildGroup(Ref<PhotoGroup>(this));
    // The photo is stored before shouldTakePhoto is asked, because checkValidPhoto searches
    // photos_.
    for (const Xml& element : photos.children("photo"))
        if (const PhotoData& photo = photos_.emplace_back(element); shouldTakePhoto(photo.id)) arm(photo);
    if (!waiting_.empty()) shellApi->eventTriggered().add(this, &PhotoGroup::onEventTriggered);
}

void PhotoGroup::arm(const PhotoData& photo) {
    // An item photo waits for an event as well: the item medal is stored under "gotItem_medal".
    if (photo.trigger == PhotoData::TRIGGER_EVENT) waiting_[photo.params["eventName"]] = photo.id;
    else if (photo.trigger == PhotoData::TRIGGER_ITEM) waiting_["gotItem_" + photo.params["itemID"]] = photo.id;
    else if (photo.trigger == PhotoData::TRIGGER_LOCATION) watchPlace(photo);
}

Story PhotoGroup::watchPlace(PhotoData photo) {
    while (!shellApi->player) await(Done::nextFrame()); // A scene may create its player late.
    const auto number = [&](std::string_view param) { return DataUtils::getNumber(photo.params[param]); };
    const auto centre = make<Spatial>(number("xpos"), number("ypos"));
    Proximity* proximity = shellApi->player->add<Proximity>(number("proximity"), centre.get());
    proximity->id = "PhotoTrigger" + photo.id;
    proximity->entered.addOnce(this, &PhotoGroup::entered, photo.id);
    addSystem<ProximitySystem>(SystemPriorities::checkCollisions);
}

bool PhotoGroup::takePhoto(const std::string& photoId, Callback<> done, const LookData* look) {
    // Asked anew, since the photo may have been taken in another way after it was armed.
    const bool taken = shouldTakePhoto(photoId) &&
                       shellApi->photoManager()->take(photoId, shellApi->island, look ? *look : currentLook());
    if (IHud* hud = taken ? IHud::find(*this) : nullptr) hud->showPhotoNotification(std::move(done));
    else if (done) later(std::move(done));
    return taken;
}

bool PhotoGroup::takePhotoByEvent(const std::string& event, Callback<> done, const LookData* look) {
    const std::string photoId = photoIDByEvent(event);
    // The entry goes even if no photo is taken, so an event is used once.
    waiting_.erase(event);
    return takePhoto(photoId, std::move(done), look);
}

bool PhotoGroup::checkValidPhoto(std::string_view photoId) const {
    return !photoId.empty() && std::ranges::find(photos_, photoId, &PhotoData::id) != photos_.end();
}

bool PhotoGroup::shouldTakePhoto(const std::string& photoId) const {
    const Ref<PhotoManager> album = shellApi->photoManager();
    // Without a PhotoManager the answer is no, and an empty id from photoIDByEvent fails in
    // checkValidPhoto.
    return album && checkValidPhoto(photoId) && !album->checkIsTaken(photoId, shellApi->island);
}

LookData PhotoGroup::currentLook() const {
    // The first look that exists wins: photoLook, the entity's, the player's, and last an empty
    // one.
    if (photoLook) return *photoLook;
    const std::optional<LookData> own = photoEntity ? SkinUtils::getLook(photoEntity.get(), false) : std::nullopt;
    return own ? *own : SkinUtils::getPlayerLook(*shellApi, false).value_or(LookData());
}

} // namespace game
