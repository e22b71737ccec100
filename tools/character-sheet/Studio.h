#pragma once
#include "engine/ShellApi.h"
#include "game/group/CharacterGroup.h"
#include "platform/display/Stage.h"
#include "platform/paint/Surface.h"
#include "vessa/Engine.h"

namespace game {

// Runs the game's own character systems without a window, and photographs characters for a contact sheet.
class Studio {
public:
    // `scale` is that of the characters; a human has 0.36 in the game.
    Studio(const std::string& contentFolder, double scale);
    ~Studio();

    ShellApi& shellApi() const { return *shellApi_; }
    // Returns the character once it has loaded. It replaces the previous one.
    Ref<Entity> load(const Ref<CharacterData>& data);
    // Advances the game by animation steps of 1/32 s.
    void step(int count = 1);
    // Waits, without advancing game time, until the parts that the character is changing have loaded.
    void waitForParts();

    void photograph(const std::string& caption);
    [[nodiscard]] Ref<Surface> sheet(int columns) const;

private:
    template <class F> void runUntil(F condition);

    const double scale_;
    const Ref<Stage> stage_ = make<Stage>();
    const Ref<Engine> engine_ = make<Engine>();
    const Ref<ShellApi> shellApi_ = make<ShellApi>();
    const Ref<Group> group_ = make<Group>();
    const Ref<CharacterGroup> characters_ = make<CharacterGroup>();
    const Ref<Container> floor_ = make<Container>();
    Ref<Entity> character_;
    std::vector<Ref<Surface>> pictures_;
};

} // namespace game
