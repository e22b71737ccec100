#pragma once
#include "game/data/profile/ProfileData.h"
#include "game/scene/Character.h"
#include "game/scenes/start/startScreen/groups/SlidingPanel.h"

namespace game::start {

// Shows a portrait of each finished profile, for the player to pick one. With `deleteProfile` it first warns that the
// chosen one will be replaced.
class ProfileGroup : public SlidingPanel {
public:
    explicit ProfileGroup(Container* container = nullptr, bool deleteProfile = false);

    Signal<ProfileData&> clicked;

    void loaded() override;

private:
    Story build();
    void setupWarning();
    void closeWarning();
    Thing addProfileButton(size_t index);
    Story drawPortrait(Character dummy, Ref<ProfileData> profile, Thing button);
    void choose(Entity& button, const Ref<ProfileData>& profile);

    bool deleteProfile_;
    std::vector<Ref<ProfileData>> profiles_;
    Ref<Container> display_;
    Thing warning_, warningButton_;
};

} // namespace game::start
