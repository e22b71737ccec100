#pragma once
#include "engine/data/sound/SoundData.h"
#include "engine/data/sound/SoundNames.h"
#include "game/creators/scene/hitKinds.h"
#include "game/data/scene/hit/HitType.h"

namespace platform {
class Container;
}

namespace game {

// Makes hit entities from clips and from the colours of a hit table.
//
//     const auto data = make<MoverHitData>();
//     data->velocity = Point{0, -1200};
//     HitCreator().createHit(layer->child<Clip>("spring"), HitType::BOUNCE, {.data = data, .group = this});
class HitCreator {
public:
    struct Options {
        Ref<HitDataComponent> data = {};
        Group* group = nullptr; // If given, it receives the entity and the systems that the kind needs.
        bool isStatic = true;
        bool visible = false;
    };
    // The systems that a batch of hits needs, each once, in the order in which their kinds were met.
    using Systems = std::vector<AddHitSystem>;

    bool showHits = false; // Hit clips stay visible.

    // Returns a new entity for the clip, with the components of the kind.
    Ref<Entity> createHit(DisplayObject* clip, std::string_view kind, const Options& options) const;
    // Adds a kind to an entity, beside any that it has. Returns the entity, or null if it has no Display.
    static Ref<Entity> makeHit(const Ref<Entity>& entity, std::string_view kind, HitDataComponent* data = nullptr,
                               Group* group = nullptr);
    static void addHitSystemForType(std::string_view kind, Group* group);

    // Makes a hit of each child clip that the table lists or whose name contains a kind word.
    [[nodiscard]] Systems addHitsFromContainer(const Container& container, const HitTable& hits, Group& group,
                                               const SoundTable* sounds = nullptr) const;
    // Makes a hit of each entry of the table that has a colour.
    [[nodiscard]] static Systems addBitmapHitsFromData(const HitTable& hits, Group& group,
                                                       const SoundTable* sounds = nullptr);

    // Gives the entity the sounds that the table lists under `id`, which defaults to the entity's own.
    static void addHitSoundsToEntity(const Ref<Entity>& entity, const SoundTable* sounds, ShellApi* shellApi,
                                     std::string id = "");
    // Gives the hit sounds that follow the island's events. Without `shellApi` none of them becomes current.
    static void addAudioToHit(const Ref<Entity>& entity, const Ref<EventSounds>& sounds, ShellApi* shellApi);
    // Gives the hit one file of the effects folder for an action.
    static void addAudioToHit(const Ref<Entity>& entity, const std::string& file,
                              std::string_view action = SoundAction::IMPACT);

private:
    Ref<Entity> createClipEntity(DisplayObject& clip) const;
};

} // namespace game
