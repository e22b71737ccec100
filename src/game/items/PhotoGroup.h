#pragma once
// Takes the snapshots that "photos.xml" lists, each once per island. A scene gets this group only where a PhotoManager
// is registered.
//
//     <photo id="summit" trigger="location"><param id="proximity">100</param><param id="xpos">500</param>…</photo>
//     <photo id="party" trigger="event"><param id="eventName">found_all</param></photo>
//     <photo id="prize" trigger="item"><param id="itemID">medal</param></photo>

#include "engine/group/Group.h"
#include "game/data/character/LookData.h"
#include "platform/data/Xml.h"

namespace game {

struct PhotoData {
    static constexpr std::string_view TRIGGER_LOCATION = "location", TRIGGER_EVENT = "event", TRIGGER_ITEM = "item";
    explicit PhotoData(const Xml& photo);

    std::string id, trigger;
    Map<std::string> params;
};

class PhotoGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "photoGroup";
    PhotoGroup() { id = GROUP_ID; }

    void setupScene(Group* scene, const Xml& photos);

    // These return whether a photo was taken now. `done` runs after the HUD has told the player, or at once without a
    // photo.
    bool takePhoto(const std::string& photoId, Callback<> done = {}, const LookData* look = nullptr);
    bool takePhotoByEvent(const std::string& event, Callback<> done = {}, const LookData* look = nullptr);

    bool checkValidPhoto(std::string_view photoId) const;
    bool shouldTakePhoto(const std::string& photoId) const;
    bool shouldTakePhotoByEvent(const std::string& event) const { return shouldTakePhoto(photoIDByEvent(event)); }
    // Returns the photo that waits for the event, or "".
    std::string photoIDByEvent(const std::string& event) const { return waiting_[event]; }

    // What is recorded in place of the player's look: this one, or else that of this entity.
    std::optional<LookData> photoLook;
    Weak<Entity> photoEntity;

private:
    void arm(const PhotoData&);
    Story watchPlace(PhotoData);
    void onEventTriggered(const std::string& event) { takePhotoByEvent(event); }
    void entered(Entity&, const std::string& photoId) { takePhoto(photoId); }
    LookData currentLook() const;

    std::vector<PhotoData> photos_;
    Map<std::string> waiting_; // Photo ids by event.
};

} // namespace game
