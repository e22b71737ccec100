#pragma once
#include "game/ui/transitions/ITransition.h"

namespace platform {
class Clip;
}

namespace game {

// The logo's letters drop in, bob, and are repelled by the pointer. On mobile devices the art is static.
class LogoLoadingScreen : public ITransition {
public:
    void initialise() override;
    void load() override;
    void transitionIn() override;
    Done transitionOut() override;

private:
    static constexpr int letters = 16;
    void artLoaded(const Ref<Clip>& art);
    void setupQuorventiaLogo();
    void show();
    void finish();

    Ref<Clip> logo_;
    Done out_;
    bool shown_ = false; // The letters have appeared.
};

} // namespace game
