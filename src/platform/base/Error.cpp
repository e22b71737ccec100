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
    std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(name, nullptr, nullptr, nullptr), &std::free);
    return text ? text.get() : name;
}
} // namespace

Error::Error(const std::string& message) : std::runtime_error(message), depth_(backtrace(frames_, deepest)) {}

std::string Error::stackTrace() const {
    std::string text;
    for (int i = 1; i < depth_; ++i) { // the first is this constructor
        Dl_info place;
        if (!dladdr(frames_[i], &place) || !place.dli_sname) continue;
        text += "\n    at " + demangled(place.dli_sname);
    }
    return text;
}

void turnFailed() {
    ++failed;
    try {
        throw;
    } catch (const Error& error) {
        trace("Uncaught Error! stackTrace : {}{}", error.what(), error.stackTrace());
    } catch (const std::exception& error) { trace("Uncaught Error! stackTrace : {}", error.what()); } catch (...) {
        trace("Uncaught Error! stackTrace : of an unknown kind");
    }
}

int failedTurns() { return failed; }

std::string readableName(const std::type_info& type) { return demangled(type.name()); }

} // namespace platform
