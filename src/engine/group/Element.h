#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Object.h"

namespace engine {

// Something on the screen that is no entity and goes with its group: a plain button, for example.
class Element : public Object {
public:
    virtual void destroy() = 0;
};

} // namespace engine
