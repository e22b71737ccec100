#pragma once
#include "game/dialog/dialogRecords.h"
#include "platform/base/geometry.h"

namespace platform {
class Clip;
}
namespace vessa {
class Entity;
}

namespace game::WordBalloonCreator {

struct BalloonOptions {
    Point offset = {};       // From the speaker.
    double speed = notGiven; // The player's dialog speed.
    bool question = false;   // It is one of several to choose from, and stays until it is closed.
    Entity* answerTarget = nullptr;
    DialogData* answer = nullptr;
    std::optional<Rectangle> cameraLimits = {};
};

// Returns the seconds in which a text is said.
double getDialogTime(std::string_view text, double speed = notGiven);
// Returns the seconds in which a child who learns English reads a text aloud.
double getReadingTime(std::string_view text, double speed = notGiven);

// Makes a balloon of a clip with the children "tf", "bg" and "line". The caller adds the entity to a group.
Ref<Entity> createEntity(Clip& art, Entity& speaker, DialogData& line, const BalloonOptions& = {});

} // namespace game::WordBalloonCreator
