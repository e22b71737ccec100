#pragma once
// The steps from one scene to the next, in their order. Those that make an island ready have nothing to do while the
// player stays on it.

#include "engine/command/CommandStep.h"
#include "game/gameNamespace.h"
#include "game/scene/SceneTarget.h"
#include "platform/data/Xml.h"

#include <vector>

namespace engine {
class ShellApi;
}

namespace game {

class ProfileData;

// Where the player goes.
struct Journey : Object {
    ShellApi* shellApi = nullptr;
    Ref<ProfileData> player;
    std::string island, sceneName; // "family", "ToyFactoryEntrance"
    bool newIsland = true;
    int64_t requested = 0; // milliseconds
    SceneTarget scene;
    Arrival arrival;
};

class JourneyStep : public CommandStep {
public:
    explicit JourneyStep(Ref<Journey> journey) : journey(std::move(journey)), shellApi(this->journey->shellApi) {}

protected:
    Ref<Journey> journey;
    ShellApi* shellApi;
};

// How long the player was in the scene that he leaves, and how well it ran.
struct TrackSceneExit : JourneyStep {
    using JourneyStep::JourneyStep;
    void execute() override;
};

// From here on he is on the other island, and the old scene stands still.
struct PreloadIslandData : JourneyStep {
    using JourneyStep::JourneyStep;
    void execute() override;
};

// Files of the island, for those who need no scene of it.
struct LoadFiles : JourneyStep {
    LoadFiles(Ref<Journey> journey, std::vector<std::string> files)
        : JourneyStep(std::move(journey)), files(std::move(files)) {}
    void execute() override;
    std::vector<std::string> files;
};

// Its texts, its "island.xml" and its event groups.
struct SetupIslandData : JourneyStep {
    using JourneyStep::JourneyStep;
    void execute() override;

private:
    void setupTexts();
    void read(const Xml& island);
    void readItems(const Xml& itemIdMap);
};

// What follows from the player's events there.
struct RestoreFromProfile : JourneyStep {
    using JourneyStep::JourneyStep;
    void execute() override;
};

struct LoadScene : JourneyStep {
    using JourneyStep::JourneyStep;
    void execute() override;
};

// For the way back to the island.
struct StoreCurrentScene : JourneyStep {
    using JourneyStep::JourneyStep;
    void execute() override;
};

struct TrackSceneLoaded : JourneyStep {
    using JourneyStep::JourneyStep;
    void execute() override;
};

} // namespace game
