#pragma once
#include "game/scene/template/CutScene.h"

namespace game::space {

// The film that begins the story. The player lands in a space cab, and the Mega Trickster comes in the ship of Hip and
// Hop, out of which tricksters rain.
class Intro : public CutScene {
public:
    Intro();
    void init(Container* parentContainer = nullptr) override;
    void loaded() override;

private:
    void setUpCharacters() override;
    void playClip(const std::string& name); // A line tells which.
    void onLabelReached(const std::string& label) override;
    void end() override;
};

} // namespace game::space
