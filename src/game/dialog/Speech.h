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

class DialogData;

// A line with all that follows from it: linked lines, questions and their answer. Each step
// hands this token to the next, and `done` completes when the last reference goes. A line that is dropped, replaced or
// removed with its speaker therefore ends the wait as surely as one that is spoken.
class Speech : public Object {
public:
    enum Awaited : bool { NOT_AWAITED, AWAITED };
    explicit Speech(Awaited awaited = AWAITED);
    ~Speech() override;

    Done done;
    // A speech that a story waits for replaces what its speakers are saying, instead of being dropped.
    const Awaited awaited;
    // The sentence stands, silently, until the speaker's next line: for a question that the player has yet to answer.
    bool stands = false;

    // Notes that a line is said. Returns false if it has been said before, which means that links run in a circle.
    [[nodiscard]] bool addLine(DialogData& line);
    DialogData* lastLine() const { return said_.empty() ? nullptr : said_.back().get(); }
    // Lets lines come again. A circle through a choice of questions is sound, since the player can leave it.
    void playerChose() { said_.clear(); }

    // Keeps a speaker awake until the speech is over, since a sleeping one would never take its turn.
    void keepAwake(const Entity& speaker);

private:
    std::vector<Ref<Sleep>> awake_;
    std::vector<Ref<DialogData>> said_;
};

} // namespace game
