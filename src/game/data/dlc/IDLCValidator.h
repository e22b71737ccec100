#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Callback.h"

namespace game {

class DLCContentData;

// Validates a package after it has loaded.
class IDLCValidator : public Object {
public:
    // Sets the package's `isValid` and calls back with it.
    virtual void validateContent(DLCContentData&, Callback<DLCContentData&> done) = 0;
};

} // namespace game
