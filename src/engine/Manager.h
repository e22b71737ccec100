#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Object.h"

namespace engine {

class ShellApi;

// The base of the app's services. Managers are registered with ShellApi and looked up by class.
class Manager : public Object {
public:
    virtual void construct() {} // Called on registration, after shellApi is set.
    virtual void destroy() { shellApi = nullptr; }

    Weak<ShellApi> shellApi; // Null unless the manager is registered.
};

} // namespace engine
