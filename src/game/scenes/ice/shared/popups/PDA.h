#pragma once
#include "game/scene/Character.h"
#include "game/scenes/ice/shared/popups/PdaTalk.h"
#include "game/ui/popup/Popup.h"

namespace game {
class CharacterGroup;
}

namespace game::ice {

// The device on which Al calls. It flies out of the player, and the scene goes on behind it. Al is a character of the
// scene, so that he and the player can speak in turn. Without the art or without his looks, he speaks all the same.
class PDA : public Popup {
public:
    static constexpr char GOOD_WORK[] = "good_work"; // Al's praise, after which he shows the training card.

    explicit PDA(PdaTalk talk = {});

    const PdaTalk talk;
    bool success = false;  // Al has said his last line.
    bool goodWork = false; // Al has praised the player.

    void load() override;
    void destroy() override;

private:
    void arrived();
    void preparePopup() override;
    void build() override { call(); }
    Story call();
    Story castAl();
    Story converse();
    Story showPlayersLine();
    void praised() { goodWork = true; }
    void lastLineSaid();

    Ref<CharacterGroup> cast_;
    Character al_;
    Done lastLine_;
};

} // namespace game::ice
