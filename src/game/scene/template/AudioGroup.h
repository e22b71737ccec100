#pragma once
#include "engine/data/sound/SoundData.h"
#include "engine/group/Group.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

#include <optional>

namespace game {

// The sounds of a scene's entities, as its "sounds.xml" lists them.
class AudioGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "audioGroup";
    AudioGroup() { id = GROUP_ID; }

    void setupGroup(Group* parent, const Xml& sounds);

    // An entity gets what is listed for its Id, or for another one.
    void addAudioToEntity(const Ref<Entity>&, std::string id = "");
    void addAudioToAllEntities(); // whoever is there

    std::optional<SoundTable> audioData; // other groups read it and add to it. None without a list
};

} // namespace game
