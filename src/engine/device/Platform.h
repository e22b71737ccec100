#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Object.h"

#include <any>
#include <unordered_map>

namespace engine {

// The services of the device. Who needs one asks for its interface, and never names the class behind it:
//
//     Ref<IDeviceCheck> check = shellApi->platform->getInstance<IDeviceCheck>();
class IPlatform : public Object {
public:
    // A new object each time. None, with a trace, when the device has no such service.
    template <class Service, class... A> Ref<Service> getInstance(const A&... arguments) const {
        const auto* create = std::any_cast<Creator<Service, A...>>(find(classOf<Service>));
        return create ? (*create)(arguments...) : nullptr;
    }
    template <class Service> bool checkClass() const { return services_.contains(&classOf<Service>); }

protected:
    // Made with arguments of these types.
    template <class Service, class Concrete, class... A> void provide() {
        services_[&classOf<Service>] =
            Creator<Service, A...>([](const A&... arguments) -> Ref<Service> { return make<Concrete>(arguments...); });
    }

private:
    template <class Service, class... A> using Creator = Ref<Service> (*)(const A&...);
    const std::any* find(const Class&) const;
    std::unordered_map<const Class*, std::any> services_;
};

class Platform : public IPlatform { // any: art clips alone
public:
    Platform();
};

class QVAndroidPlatform : public Platform { // phones and tablets: files, network, screen, analytics
public:
    QVAndroidPlatform();
};

} // namespace engine
