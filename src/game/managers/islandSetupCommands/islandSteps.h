#pragma once
// The steps of a scene change, in order. Those that load an island's data do nothing if the island stays the same.

#include "engine/command/CommandStep.h"
#include "game/data/scene/SceneTarget.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

#include <vector>

namespace engine {
class ShellApi;
}

namespace game {

class MoxResponse;
class ProfileData;

// The state that the steps of one scene change share.
struct SceneChange : Object {
    ShellApi* shellApi = nullptr;
    Ref<ProfileData> player;
    std::string island, sceneName; // "family", "ToyFactoryEntrance"
    bool newIsland = true;
    int64_t requested = 0; // milliseconds
    SceneTarget scene;
    Arrival arrival;
};

class SceneChangeStep : public CommandStep {
public:
    explicit SceneChangeStep(Ref<SceneChange> change) : change(std::move(change)), shellApi(this->change->shellApi) {}

protected:
    Ref<SceneChange> change;
    ShellApi* shellApi;
};

// Tracks the time spent in the old scene and its frame rate.
struct TrackSceneExit : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;
};

// Switches to the new island, pauses the old scene and loads the island's files.
struct PreloadIslandData : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;
};

// Loads an island's files without a scene change.
struct LoadFiles : SceneChangeStep {
    LoadFiles(Ref<SceneChange> change, std::vector<std::string> files)
        : SceneChangeStep(std::move(change)), files(std::move(files)) {}
    void execute() override;
    std::vector<std::string> files;
};

// Reads the island's texts, its "island.xml" and its event groups.
struct SetupIslandData : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;

private:
    void setupTexts();
    void read(const Xml& island);
    void readItems(const Xml& itemIdMap);
};

// Joins the profile's progress on the island with the server's. If that is late, the child plays on meanwhile.
struct GetIslandDataFromServer : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;

private:
    void joined(const MoxResponse& response);
    bool answered_ = false;
};

// Evaluates the island's event groups against the stored events.
struct RestoreFromProfile : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;
};

// Hands the `activities` of "island.xml" to the activity manager.
struct SetupActivities : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;
};

struct LoadScene : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;
};

// Stores the scene as the one to return to on its island.
struct StoreCurrentScene : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;
};

struct TrackSceneLoaded : SceneChangeStep {
    using SceneChangeStep::SceneChangeStep;
    void execute() override;
};

} // namespace game
