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

    // Gives the entity the sounds listed for `id`, which defaults to its own Id.
    void addAudioToEntity(const Ref<Entity>&, std::string id = "");
    void addAudioToAllEntities(); // Does so for every listed entity that exists.

    // Other groups read and extend this table. It is empty if the scene has no sound list.
    std::optional<SoundTable> audioData;
};

} // namespace game
