#pragma once
#include "game/ui/transitions/ITransition.h"

namespace platform {
class Clip;
}

namespace game {

// The letters of the logo drop in, bob, and shy away from the pointer. On a device the art just shows as it is.
class LogoLoadingScreen : public ITransition {
public:
    void initialise() override;
    void load() override;
    void transitionIn() override;
    Done transitionOut() override;

private:
    static constexpr int letters = 16;
    void arrived(const Ref<Clip>& art);
    void setupQuorventiaLogo();
    void show();
    void finish();

    Ref<Clip> logo_;
    Done out_;
    bool shown_ = false; // the letters are there
};

} // namespace game
