#pragma once
#include "game/scene/template/CutScene.h"

namespace game::tropical {

// The film that begins the story. Above the clouds Bob-a-Job makes a storm, which sinks the player's boat, and Princess
// Emily comes with her balloon.
class Intro : public CutScene {
public:
    Intro();
    void init(Container* parentContainer = nullptr) override;
    void load() override;

private:
    void setUpCharacters() override;
    void onLabelReached(const std::string& label) override;
    void end() override;

    Character bob_;
};

} // namespace game::tropical
