#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Object.h"

namespace engine {

class ShellApi;

// A service of the app. The shell registers it and finds it by class.
class Manager : public Object {
public:
    virtual void construct() {} // it is registered and has its shell
    virtual void destroy() { shellApi = nullptr; }

    Weak<ShellApi> shellApi; // while it is registered
};

} // namespace engine
