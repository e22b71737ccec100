/*
 * Reports failed checks by first dispatching message and detail to the listeners and then
 * throwing; the exception carries the message alone.
 */
#include "engine/util/Assert.h"

#include "platform/base/Error.h"

namespace engine::Assert {

platform::Signal<const std::string&, const std::string&>& errorThrown() {
    // Created on first use, so listeners can be added even during static initialisation.
    static platform::Signal<const std::string&, const std::string&> thrown;
    return thrown;
}

void that(bool condition, const std::string& message, const std::string& detail) {
    if (!condition) error(message, detail);
}

void error(const std::string& message, const std::string& detail) {
    errorThrown().dispatch(message, detail);
    throw platform::Error(message);
}

} // namespace engine::Assert
