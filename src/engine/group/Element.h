#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Object.h"

namespace engine {

// A display item that is not an entity but is destroyed with its group, such as a plain button.
class Element : public Object {
public:
    virtual void destroy() = 0;
};

} // namespace engine
