/*
 * Records the call stack when an Error is constructed and turns it into text only when asked.
 * turnFailed counts and reports whichever exception is being handled.
 */
#include "platform/base/Error.h"

#include "platform/base/trace.h"

#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <memory>

namespace platform {

namespace {
int failed = 0;

std::string demangled(const char* name) {
    // __cxa_demangle allocates with malloc, hence free. It returns null for a name it can't
    // decode, and the raw name is used instead.
    std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(name, nullptr, nullptr, nullptr), &std::free);
    return text ? text.get() : name;
}

std::string describeCurrentException() {
    try {
        // Rethrowing recovers the exception's type. With no exception being handled, this would
        // terminate the program.
        throw;
    } catch (const Error& error) { return error.what() + error.stackTrace(); } catch (const std::exception& error) {
        return error.what();
    } catch (...) { return "of an unknown kind"; }
}
} // namespace

Error::Error(const std::string& message) : std::runtime_error(message), depth_(backtrace(frames_, maxFrames)) {}

std::string Error::stackTrace() const {
    std::string text;
    for (int i = 1; i < depth_; ++i) { // Frame 0 is the constructor of Error.
        Dl_info symbol;
        // Frames without a known symbol name are left out of the trace.
        if (!dladdr(frames_[i], &symbol) || !symbol.dli_sname) continue;
        text += "\n    at " + demangled(symbol.dli_sname);
    }
    return text;
}

void turnFailed() {
    ++failed;
    reportProblem("Uncaught Error! stackTrace : " + describeCurrentException());
}

int failedTurns() { return failed; }

std::string readableName(const std::type_info& type) { return demangled(type.name()); }

} // namespace platform
