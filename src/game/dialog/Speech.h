#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Done.h"

#include <vector>

namespace engine {
class Sleep;
}
namespace vessa {
class Entity;
}

namespace game {

// A line that a story waits for, with all that follows from it: linked lines, questions and their answer. Each step
// hands this token to the next, and `done` completes when the last reference goes. A line that is dropped, replaced or
// removed with its speaker therefore ends the wait as surely as one that is spoken.
class Speech : public Object {
public:
    Speech();
    ~Speech() override;

    Done done;

    // Keeps a speaker awake until the speech is over, since a sleeping one would never take its turn.
    void keepAwake(const Entity& speaker);

private:
    std::vector<Ref<Sleep>> awake_;
};

} // namespace game
