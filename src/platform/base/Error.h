#pragma once
#include "platform/base/Object.h"

#include <stdexcept>
#include <string>

namespace platform {

// An exception that records its stack trace. Uncaught, it aborts the current turn but not the program.
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message);
    std::string stackTrace() const;

private:
    static constexpr int maxFrames = 24;
    void* frames_[maxFrames];
    int depth_;
};

// Logs and counts the exception being handled. Call it only inside a catch block.
void turnFailed();
int failedTurns(); // Returns the number of uncaught exceptions since the program started.

// Runs `body` as one turn: exceptions are caught and logged, and released objects are freed afterwards. Returns false
// if it threw.
template <class F> bool runTurn(F&& body) {
    Turn turn;
    try {
        body();
        return true;
    } catch (...) {
        turnFailed();
        return false;
    }
}

// Returns the demangled name of a type, such as "engine::Door".
std::string readableName(const std::type_info&);

} // namespace platform
