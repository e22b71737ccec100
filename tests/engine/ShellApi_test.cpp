/*
 * Stores settings, looks and fields through the shell of a test device and reads them back, the
 * settings and looks after a restart.
 */
#include "engine/ShellApi.h"

#include "game/data/character/LookData.h"
#include "support/device.h"

#include <doctest/doctest.h>

using namespace game;

TEST_CASE("the player's settings and looks are there after a restart") {
    Device device;
    device.shellApi->setGeneralSettings(0.3);
    LookData look;
    for (int i = 1; i <= 31; ++i) {
        // Each look differs in its hair. The closet takes thirty, so i = 31 is refused and the
        // earlier ones stay.
        look.setValue("hair", std::to_string(i));
        CHECK(device.shellApi->saveLookToCloset(look) == (i <= 30));
    }
    device.restart();
    CHECK((device.player()->musicVolume == 0.3 && device.player()->effectsVolume == 0.5));
    CHECK(device.player()->closetLooks.size() == 30);
    CHECK(device.player()->closetLooks[0]->hair == "30"); // the last one first
}

TEST_CASE("fields of the player are read together, or not at all") {
    Device device;
    device.shellApi->setUserField("steps", 7, "ice");
    CHECK(device.shellApi->getUserFields({"steps"}, "ice")["steps"] == Value(7));
    device.shellApi->setUserField("x", 1); // of no island
    // "steps" is there, but "x" has no value under "ice", and one gap empties the whole answer.
    CHECK(device.shellApi->getUserFields({"steps", "x"}, "ice").none());
}
