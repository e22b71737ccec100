#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Object.h"

#include <any>
#include <unordered_map>

namespace engine {

// A service locator for device-specific services. Callers name the interface, never the implementation:
//
//     Ref<IDeviceCheck> check = shellApi->platform->getInstance<IDeviceCheck>();
class IPlatform : public Object {
public:
    // Creates a new instance of the service. Logs a warning and returns null if the platform lacks it.
    template <class Service, class... A> Ref<Service> getInstance(const A&... arguments) const {
        const auto* create = std::any_cast<Creator<Service, A...>>(find(classOf<Service>));
        return create ? (*create)(arguments...) : nullptr;
    }
    template <class Service> bool checkClass() const { return services_.contains(&classOf<Service>); }

protected:
    // Registers `Concrete` as the implementation of `Service`, constructed from arguments of types `A`.
    template <class Service, class Concrete, class... A> void provide() {
        services_[&classOf<Service>] =
            Creator<Service, A...>([](const A&... arguments) -> Ref<Service> { return make<Concrete>(arguments...); });
    }

private:
    template <class Service, class... A> using Creator = Ref<Service> (*)(const A&...);
    const std::any* find(const Class&) const;
    std::unordered_map<const Class*, std::any> services_;
};

class Platform : public IPlatform { // The base platform, which provides only the clip loader.
public:
    Platform();
};

// Phones and tablets: adds files, network monitoring, device rating and analytics.
class QVAndroidPlatform : public Platform {
public:
    QVAndroidPlatform();
};

} // namespace engine
