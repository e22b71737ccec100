/*
 * Fills and searches a table that maps the class object of an interface to a function that creates
 * its implementation. A derived constructor adds its entries after those of its base, so a
 * QVAndroidPlatform can also create the clip loader.
 */
#include "engine/device/Platform.h"

#include "engine/device/AndroidDeviceCheck.h"
#include "engine/device/GoogleAnalyticsTracker.h"
#include "engine/device/NativeFileMethods.h"
#include "engine/device/NetworkMonitor.h"
#include "org/fetchwell/Loaders.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"

namespace engine {

using fetchwell::ILoader, fetchwell::SWFLoader;

const std::any* IPlatform::find(const Class& service) const {
    const auto found = services_.find(&service);
    if (found != services_.end()) return &found->second;
    trace("WARNING :: Platform :: getInstance : No class found for: {}", readableName(*service.type));
    return nullptr;
}

// HttpRequest and std::string become part of the stored function's type. getInstance() must be
// called with exactly these argument types, or its any_cast gives null, without the warning from
// find().
Platform::Platform() { provide<ILoader, SWFLoader, HttpRequest, std::string>(); }

QVAndroidPlatform::QVAndroidPlatform() {
    provide<INativeFileMethods, NativeFileMethods>();
    provide<INetworkMonitor, NetworkMonitor>();
    provide<IDeviceCheck, AndroidDeviceCheck>();
    provide<IThirdPartyTracker, GoogleAnalyticsTracker>();
    trace("QVAndroidPlatform is in place.");
}

} // namespace engine
