#pragma once
#include "game/names.h"
#include "platform/base/callback.h"

namespace game {

class DLCContentData;

// Looks over a package that has been loaded.
class IDLCValidator : public Object {
public:
    // Sets the package's `isValid` and calls back with it.
    virtual void validateContent(DLCContentData&, Callback<DLCContentData&> done) = 0;
};

} // namespace game
