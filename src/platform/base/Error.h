#pragma once
#include "platform/base/Object.h"

#include <stdexcept>
#include <string>

namespace platform {

// Ends its turn, not the program. Remembers where it was thrown.
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message);
    std::string stackTrace() const;

private:
    static constexpr int deepest = 24;
    void* frames_[deepest];
    int depth_;
};

// Inside a catch: traces the error that ended a turn; the game goes on.
void turnFailed();
int failedTurns(); // since the program started

// One event, callback or frame: errors end here, and what was let go is freed.
template <class F> bool runTurn(F&& deed) {
    Turn turn;
    try {
        deed();
        return true;
    } catch (...) {
        turnFailed();
        return false;
    }
}

// "engine::Door" for what the compiler calls N6engine4DoorE.
std::string readableName(const std::type_info&);

} // namespace platform
